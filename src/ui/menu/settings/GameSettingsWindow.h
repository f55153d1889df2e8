#pragma once
#include "ui/framework/WindowsMain.h"
#include "ui/menu/settings/GameSettingsGeneralPanel.h"
#include "ui/menu/settings/GameSettingsPanels.h"

namespace stelmaran {

// The settings. What the device keeps is stored at once; what the server keeps is sent when the window
// closes. A dungeon pauses meanwhile.
class GameSettingsWindow : public WindowsMain {
 public:
  enum : int { TAB_GENERAL = 0, TAB_LANGUAGE = 1, TAB_SUPPORT = 3 };

  static GameSettingsWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void SetTab(int tab);
  void SaveChanges();

 private:
  void OnLeaving() override { SaveChanges(); }
  void Logout(bool relog);
  void OnTabBtn(int tab);
  void OnNewsBtn();
  void OnIgnoresBtn();
  void OnForumsBtn();
  void OnLogoutBtn();
  void OnAdminBtn();
  void OnTestBtn();

  Ref<Button> generalBtn, languageBtn, supportBtn, newsBtn, ignoresBtn, logoutBtn, adminBtn, testBtn;
  Ref<GameSettingsGeneralPanel> gameSettingsGeneralPanel;
  Ref<GameSettingsLanguagePanel> gameSettingsLanguagePanel;
  Ref<GameSettingsSupportPanel> gameSettingsSupportPanel;

  COMPONENT(GameSettingsWindow, WindowsMain, generalBtn, languageBtn, supportBtn, newsBtn, ignoresBtn,
            logoutBtn, adminBtn, testBtn, gameSettingsGeneralPanel, gameSettingsLanguagePanel,
            gameSettingsSupportPanel, OnTabBtn, OnNewsBtn, OnIgnoresBtn, OnForumsBtn, OnLogoutBtn, OnAdminBtn,
            OnTestBtn)
};

}  // namespace stelmaran
