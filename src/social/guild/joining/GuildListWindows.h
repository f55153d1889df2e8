#pragma once
#include "engine/text/InputField.h"
#include "engine/ui/list/List.h"
#include "social/guild/GuildScreen.h"
#include "social/model/guild/GuildData.h"

namespace stelmaran {

struct GuildListItem {
  GuildInfo guildInfo;
  bool selected = false;  // the hero has asked to be taken
};

struct GuildRow : engine::ViewsHolder {
  Ref<Text> nameTxt, membersTxt, levelTxt;
  Ref<Image> pennant;
  Ref<Button> joinBtn, applyBtn;  // in a search
  MEMBERS(GuildRow, (nameTxt, "NameTxt"), (membersTxt, "MembersTxt"), (levelTxt, "LevelTxt"), pennant,
          (joinBtn, "JoinBtn?"), (applyBtn, "ApplyBtn?"))
};

// Guilds that the hero may join. Which buttons its rows have is a matter of the layout.
class GuildList : public engine::List<GuildListItem, GuildRow> {
 public:
  void SetGuilds(const std::vector<GuildInfo>& guilds);
  void RemoveGuild(int guildID);
  void Celebrate(int guildID);

 private:
  int RowOf(int guildID) const;  // none: -1
  void UpdateViewsHolder(GuildRow& row) override;
  int Clicked(Object* button);  // the id of its guild
  void OnApplyBtn(Object* button);
  void OnAcceptBtn(Object* button);
  void OnDeclineBtn(Object* button);

  COMPONENT(GuildList, List, OnApplyBtn, OnAcceptBtn, OnDeclineBtn)
};

// A window around such a list, which it fills with the server's answer.
class GuildListWindow : public GuildScreen {
 public:
  void RemoveGuild(int guildID);

 protected:
  void AwaitGuilds(Request request);
  virtual void OnGuilds(const std::vector<GuildInfo>& /*guilds*/) {}
  Ref<GuildList> guildList;

 private:
  void SetLoading(bool loading);

  std::vector<Ref<Button>> buttons;  // which rest while it loads
  Ref<Object> loadingIcon, emptyTxt;
  COMPONENT(GuildListWindow, GuildScreen, guildList, buttons, loadingIcon, emptyTxt)
};

// Finds guilds by their names: an open one is joined at once, any other applied to.
class GuildApplicationWindow : public GuildListWindow {
 public:
  static GuildApplicationWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void OnApplied(int guildID) { guildList->Celebrate(guildID); }

 private:
  void DoList();
  void OnSearchBtn();
  void OnSelected() { searchTxt->placeholder->Get<Text>()->SetText(""); }
  void OnValueChanged();

  Ref<engine::InputField> searchTxt;
  COMPONENT(GuildApplicationWindow, GuildListWindow, searchTxt, OnSearchBtn, OnSelected, OnValueChanged)
};

// The guilds that have invited the hero.
class GuildInvitesWindow : public GuildListWindow {
 public:
  static GuildInvitesWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnGuilds(const std::vector<GuildInfo>& guilds) override;
  void OnDeclineAll();
  void OnInviteDeclineAllYes();

  COMPONENT(GuildInvitesWindow, GuildListWindow, OnDeclineAll)
};

}  // namespace stelmaran
