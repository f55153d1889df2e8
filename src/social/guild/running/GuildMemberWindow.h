#pragma once
#include "social/guild/GuildScreen.h"

namespace stelmaran {

// One guildmate, and what a higher rank may do about them.
class GuildMemberWindow : public GuildScreen {
 public:
  static GuildMemberWindow* New(WindowGenerator& windows, std::shared_ptr<GuildMemberData> member,
                                WindowPlace place = {});
  void LoadDetails(std::shared_ptr<GuildMemberData> member);

 private:
  void DoUpdate();
  void OnGuildMemberChange();
  void ChangeRank(bool rises);
  void OnViewBtn();
  void OnPromoteBtn();
  void OnDemoteBtn();
  void OnKickBtn();
  std::string name() const;

  Ref<Text> playerNameTxt, playerRankTxt;
  Ref<Button> promoteBtn, demoteBtn, kickBtn;
  Ref<Object> placeholderAsset;
  std::shared_ptr<GuildMemberData> memberData;

  COMPONENT(GuildMemberWindow, GuildScreen, playerNameTxt, playerRankTxt, promoteBtn, demoteBtn, kickBtn,
            placeholderAsset, OnViewBtn, OnPromoteBtn, OnDemoteBtn, OnKickBtn)
};

}  // namespace stelmaran
