#include "ui/menu/settings/GameSettingsWindow.h"

#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "social/chat/ChatIgnoresWindow.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "store/promo/NewsWindow.h"

namespace stelmaran {

GameSettingsWindow* GameSettingsWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GameSettingsWindow>(windows.GAME, place);
}

void GameSettingsWindow::LoadDetails() {
  auto* hero = Character::Playing();
  for (auto& button : {newsBtn, ignoresBtn}) Util::SetButton(button.get(), hero);
  logoutBtn->object()->SetActive(hero && AppInfo::allowLogout());
  for (auto& button : {adminBtn, testBtn}) button->object()->SetActive(hero && hero->admin);
  if (hero) PauseDungeon();

  gameSettingsGeneralPanel->LoadDetails();
  gameSettingsLanguagePanel->LoadDetails();
  gameSettingsLanguagePanel->CHANGE.Add(this, [this] { Logout(true); });
  CheckAsianFont();
  SetTab(TAB_GENERAL);
  CreateWindow();
}

void GameSettingsWindow::SetTab(int tab) {
  const std::tuple<int, Button*, Component*> tabs[] = {
      {TAB_GENERAL, generalBtn.get(), gameSettingsGeneralPanel.get()},
      {TAB_LANGUAGE, languageBtn.get(), gameSettingsLanguagePanel.get()},
      {TAB_SUPPORT, supportBtn.get(), gameSettingsSupportPanel.get()}};
  if (tab != TAB_GENERAL && tab != TAB_LANGUAGE && tab != TAB_SUPPORT) return;
  for (auto [number, button, page] : tabs) {
    Util::SetTab(button, number == tab, true);
    page->object()->SetActive(number == tab);
  }
}

void GameSettingsWindow::SaveChanges() {
  if (gameSettingsGeneralPanel->SaveChanges())
    CharacterDALC::instance().doSaveConfig(*Character::Playing()).Forget();
}

void GameSettingsWindow::Logout(bool relog) {
  if (auto& main = GameData::instance().main) main->Logout({.relog = relog, .reloadXMLfiles = relog});
}

void GameSettingsWindow::OnTabBtn(int tab) { SetTab(tab); }

void GameSettingsWindow::OnNewsBtn() { windows().NewNewsWindow(object()); }

void GameSettingsWindow::OnIgnoresBtn() { windows().NewChatIgnoresWindow(object()); }

void GameSettingsWindow::OnForumsBtn() { windows().ShowForums(); }

void GameSettingsWindow::OnLogoutBtn() {
  Prompt(Language::GetString(LanguageLink::UI_LOGOUT), Language::GetString(LanguageLink::UI_LOGOUT_CONFIRM),
         [this] { Logout(false); });
}

void GameSettingsWindow::OnAdminBtn() { windows().ShowAdminTools(); }

void GameSettingsWindow::OnTestBtn() { Main::ToggleTesting(); }

}  // namespace stelmaran
