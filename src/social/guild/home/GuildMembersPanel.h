#pragma once
#include "social/HeroRow.h"
#include "social/InviteByNameWindow.h"
#include "social/guild/GuildScreen.h"

namespace stelmaran {

struct GuildMemberItem {
  std::shared_ptr<GuildMemberData> memberData;
};

struct GuildMemberRow : HeroRow {
  Ref<Text> rankTxt;
  Ref<Object> mutinyBtn;
  MEMBERS_OF(GuildMemberRow, HeroRow, (rankTxt, "RankTxt"), (mutinyBtn, "MutinyBtn"))
};

class GuildMembersList : public engine::List<GuildMemberItem, GuildMemberRow> {
 public:
  Ref<GuildScreen> guildWindow;

 private:
  void UpdateViewsHolder(GuildMemberRow& row) override;
  void OnRowBtn(Object* button);
  void OnMutinyBtn(Object* button);
  COMPONENT(GuildMembersList, List, OnRowBtn, OnMutinyBtn)
};

// The tab of the guildmates, those who are online first. Changes are gathered: it is built anew at most once
// a frame, and only while it shows.
class GuildMembersPanel : public engine::Component {
 public:
  void LoadDetails(GuildScreen& window);

 protected:
  void OnFrame() override;

 private:
  void CreateList();
  void UpdateButtons();
  void OnGuildMemberChange() { refreshPending = true; }
  void OnInviteBtn();
  void OnContributionBtn();

  Ref<GuildScreen> window;
  Ref<GuildMembersList> guildMembersList;
  Ref<Button> inviteBtn;
  bool refreshPending = true;

  COMPONENT(GuildMembersPanel, Component, guildMembersList, inviteBtn, OnInviteBtn, OnContributionBtn)
};

class GuildInviteWindow : public InviteByNameWindow {
 public:
  static GuildInviteWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void Invite(const std::string& name) override;
  COMPONENT(GuildInviteWindow, InviteByNameWindow)
};

}  // namespace stelmaran
