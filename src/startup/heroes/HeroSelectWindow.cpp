#include "startup/heroes/HeroSelectWindow.h"

#include "character/Character.h"
#include "character/CharacterData.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/Language.h"
#include "net/PlayerDALC.h"
#include "net/Project.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "startup/login/PembroltLogin.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/hero/profile/CharacterCustomizeWindow.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

WindowGenerator& HeroWindows() { return *GameData::instance().windowGenerator; }

// For the new hero's session, the client logs in again.
void LogInAgain() { ServerExtension::instance().Disconnect("", true); }

}  // namespace

// Set up after it is on the stack.
HeroSelectWindow* WindowGenerator::NewHeroSelectWindow(std::shared_ptr<CharacterData> heroSelected,
                                                       bool showCloseBtn, int layer) {
  if (auto* open = HeroSelectWindow::Registered()) return open;
  auto* window = Make<HeroSelectWindow>(HERO);
  if (!window) return nullptr;
  Push(window, {nullptr, {}, layer});
  window->LoadDetails(std::move(heroSelected), showCloseBtn);
  return window;
}

void HeroSelectWindow::OnCreated() {
  WindowsMain::OnCreated();
  _instance = this;
}

HeroSelectWindow* HeroSelectWindow::Registered() {
  return _instance && !_instance->scrollingOut ? _instance.get() : nullptr;
}

void HeroSelectWindow::OpenWindow() {
  HeroWindows().NewHeroSelectWindow(Character::Playing()->toCharacterData(), true);
}

void HeroSelectWindow::RefreshIfWindowExists() {
  if (_instance) _instance->DoGetCharacterList();
}

void HeroSelectWindow::LoadDetails(std::shared_ptr<CharacterData> heroSelected, bool showCloseBtn) {
  _heroSelected = std::move(heroSelected);
  bool hasPembrolt = !AppInfo::pembID().empty();
  topperTxt->SetText(Language::GetString("ui_your_heroes"));
  refreshBtn->object()->GetBelow<Text>(true)->SetText(Language::GetString("ui_refresh"));
  refreshBtn->object()->SetActive(hasPembrolt);
  pembBtn->object()->GetBelow<Text>(true)->SetText(Language::GetString("ui_link"));
  pembBtn->object()->SetActive(!hasPembrolt && AppInfo::pembApiAvailable());
  confirmBtn->object()->GetBelow<Text>(true)->SetText(Language::GetString("ui_confirm"));
  _heroPanel->SELECTED.Add(this, &HeroSelectWindow::OnHeroSelected);
  CreateWindow();
  closeBtn->object()->SetActive(showCloseBtn);
  if (showCloseBtn) ListenForBack([this] { OnClose(); });
  ListenForForward([this] { OnConfirmBtn(); });
  DoGetCharacterList();
}

void HeroSelectWindow::OnHeroSelected(HeroTileRenderTexture* tile) {
  confirmBtn->object()->GetBelow<Text>(true)->SetText(
      Language::GetString(tile->characterData() ? "ui_confirm" : "ui_create"));
}

void HeroSelectWindow::OnConfirmBtn() {
  PlaySound("buttonclick");
  if (_heroPanel->IsEmpty()) return DoGetCharacterList();  // it was refused
  if (_heroPanel->heroTileSelectedData()) return DoConfirmCharacter();
  auto* customize = HeroWindows().NewCharacterCustomizeWindow(object());
  if (customize) customize->CREATED_CHARACTER.Add(this, &HeroSelectWindow::DoCreateCharacter);
}

void HeroSelectWindow::OnRefreshBtn() {
  PlaySound("buttonclick");
  DoGetCharacterList();
}
void HeroSelectWindow::OnPembBtn() {
  PlaySound("buttonclick");
  PembroltLogin::Link();
}

// ---- requests

void HeroSelectWindow::Await(int action, const char* waiting, Answer answer) {
  if (auto& main = GameData::instance().main) main->ShowLoading(Language::GetString(waiting));
  PlayerDALC::instance().RemoveEventListener(action, this, answer);
  PlayerDALC::instance().Once(action, this, answer);
}

bool HeroSelectWindow::Succeeded(const DALCEvent& event) {
  if (auto& main = GameData::instance().main) main->HideLoading();
  if (!event.serverObject.Has(ERROR_CODE)) return true;
  HeroWindows().ShowErrorCode(event.serverObject.GetInt(ERROR_CODE));
  return false;
}

void HeroSelectWindow::DoGetCharacterList() {
  Await(PlayerDALC::GET_CHARACTER_LIST, "ui_loading_get_character_list",
        &HeroSelectWindow::OnGetCharacterList);
  PlayerDALC::instance().doGetCharacterList();
}

void HeroSelectWindow::OnGetCharacterList(const DALCEvent& event) {
  if (!Succeeded(event)) return;
  auto& reply = event.serverObject;
  if (reply.GetBool(LINKAGE_PLAYER_CONFLICT)) {
    auto linked = CharacterData::fromServerObject(reply);
    if (!linked) return HeroWindows().ShowError(Language::GetString("ui_getting_server_data_error"));
    HeroWindows().NewCharacterPlatformLinkWindow(linked, reply.GetInt(USER_PLATFORM));
    return;
  }
  HeroPanel::Heroes heroes;
  for (auto& hero : reply.GetObjects(PLAYER_CHARACTERS))
    heroes.push_back(CharacterData::fromServerObject(hero));
  _heroPanel->LoadDetails(heroes, _heroSelected.get());
}

void HeroSelectWindow::DoConfirmCharacter() {
  auto& hero = *_heroPanel->heroTileSelectedData();
  Character* current = Character::Playing();
  if (current && current->id == hero.charID) return OnClose();
  if (hero.nftState == NFTState::dravolumAvatar) {
    HeroWindows().NewCharacterNFTNameChangeWindow();
    return;
  }
  Await(PlayerDALC::SELECT_CHARACTER, "ui_loading_confirm_character", &HeroSelectWindow::OnConfirmCharacter);
  PlayerDALC::instance().doConfirmCharacter(hero.charID);
  if (!current) return;
  PembroltAnalytics::TrackSwitchHeroes(current->id, current->nameAndHeroTag(), current->heroType(),
                                       hero.charID, hero.nameAndHeroTag(), hero.heroType());
}

void HeroSelectWindow::DoNFTNameChange(const std::string& name) {
  Await(PlayerDALC::NAME_CHARACTER, "ui_loading_nft_name_change", &HeroSelectWindow::OnConfirmCharacter);
  PlayerDALC::instance().doNFTNameChange(_heroPanel->heroTileSelectedData()->nftToken, name);
}

void HeroSelectWindow::OnConfirmCharacter(const DALCEvent& event) {
  if (Succeeded(event)) LogInAgain();
}

void HeroSelectWindow::DoCreateCharacter(const std::string& name, bool genderMale, int hairID,
                                         int hairColorID, int skinColorID) {
  Await(PlayerDALC::CREATE_CHARACTER, "ui_loading_create_character", &HeroSelectWindow::OnCreateCharacter);
  PlayerDALC::instance().doCreateCharacter(name, genderMale, hairID, hairColorID, skinColorID);
}

void HeroSelectWindow::OnCreateCharacter(const DALCEvent& event) {
  if (!Succeeded(event)) return;
  auto hero = Character::fromServerObject(event.serverObject);
  if (!hero || Character::Playing()) return LogInAgain();  // the game state takes one hero only
  GameData::instance().PROJECT->SetCharacter(std::move(hero));
  GameData::instance().main->ContinueToTown();
  OnClose();
}

}  // namespace stelmaran
