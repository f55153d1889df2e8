#pragma once
#include "engine/ui/Toggle.h"
#include "social/guild/GuildScreen.h"
#include "social/model/guild/GuildData.h"

namespace stelmaran {

// What concerns the whole guild: who gets in, who may do what, and the end of it all.
class GuildOptionsWindow : public GuildScreen {
 public:
  static GuildOptionsWindow* New(WindowGenerator& windows, std::shared_ptr<GuildData> data,
                                 WindowPlace place = {});
  void LoadDetails(std::shared_ptr<GuildData> data);

 private:
  void DoUpdate();
  void OnOpenChanged(bool open);
  void OnDisbandBtn();
  void OnLeaveBtn();
  void OnPermissionsBtn();
  void OnApplicationsBtn();

  Ref<Button> disbandBtn, leaveBtn, permissionsBtn, applicationsBtn;
  Ref<engine::Toggle> openCheckBox;
  std::shared_ptr<GuildData> guildData;

  COMPONENT(GuildOptionsWindow, GuildScreen, disbandBtn, leaveBtn, permissionsBtn, applicationsBtn,
            openCheckBox, OnOpenChanged, OnDisbandBtn, OnLeaveBtn, OnPermissionsBtn, OnApplicationsBtn)
};

// What each rank may do; the hero edits the ranks below its own. The whole table is saved on closing.
class GuildPermissionsWindow : public GuildScreen {
 public:
  static GuildPermissionsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void OnLeaving() override;
  void DoUpdate();
  void OnRankDropdown();
  void OnToggle(int index);

  Ref<Text> rankTxt;
  std::vector<Ref<engine::Toggle>> toggles;
  std::optional<GuildPermissions> permissions;
  int currentRank = Guild::RANK_OFFICER;

  COMPONENT(GuildPermissionsWindow, GuildScreen, (rankTxt, "dropTxt"), toggles, OnRankDropdown)
};

}  // namespace stelmaran
