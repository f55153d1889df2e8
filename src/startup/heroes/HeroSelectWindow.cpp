/*
 * Lets the player pick, create or link a hero. The window asks the server for the list and hands
 * it to the panel, and the confirm button then either confirms the selected hero or opens the
 * creation window. A confirmed or renamed hero leads to a new login, while a created one enters
 * the town directly if the reply carries it. Requests go through Await, which also shows the
 * loading text.
 */
#include "startup/heroes/HeroSelectWindow.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/profile/CharacterCustomizeWindow.h"
#include "character/profile/CharacterNFTNameChangeWindow.h"
#include "character/profile/CharacterPlatformLinkWindow.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/PlayerDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "startup/Main.h"
#include "startup/login/PembroltLogin.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// For the new hero's session, the client logs in again.
void LogInAgain(const ServerObject& /*reply*/) { ServerExtension::instance().Disconnect({.relog = true}); }

}  // namespace

// Set up after it is on the stack.
HeroSelectWindow* HeroSelectWindow::New(WindowGenerator& windows, std::shared_ptr<CharacterData> heroSelected,
                                        bool showCloseBtn) {
  // A window that is already open is returned as it is, and the arguments of this call are not
  // applied to it.
  if (auto* open = Registered()) return open;
  auto* window = windows.Make<HeroSelectWindow>(windows.HERO);
  if (!window) return nullptr;
  windows.Push(window, {});
  window->LoadDetails(std::move(heroSelected), showCloseBtn);
  return window;
}

void HeroSelectWindow::OnCreated() {
  WindowsMain::OnCreated();
  _instance = this;
}

HeroSelectWindow* HeroSelectWindow::Registered() {
  // One that is scrolling out counts as closed, so New can make another meanwhile.
  return _instance && !_instance->scrollingOut ? _instance.get() : nullptr;
}

void HeroSelectWindow::OpenWindow() {
  auto* hero = Character::Playing();
  windows().NewHeroSelectWindow(hero ? hero->toCharacterData() : nullptr, true);
}

void HeroSelectWindow::RefreshIfWindowExists() {
  if (auto* open = Registered()) open->DoGetCharacterList();
}

void HeroSelectWindow::LoadDetails(std::shared_ptr<CharacterData> heroSelected, bool showCloseBtn) {
  _heroSelected = std::move(heroSelected);
  canClose = showCloseBtn;
  bool hasPembrolt = !AppInfo::pembID().empty();
  refreshBtn->object()->SetActive(hasPembrolt);
  // Linking is offered only without an ID and where the API is available; with an ID there is the
  // refresh button instead.
  pembBtn->object()->SetActive(!hasPembrolt && AppInfo::pembApiAvailable());
  SetConfirmButton(true);
  // Added before the list is requested, since filling the panel selects a tile.
  _heroPanel->SELECTED.Add(this, &HeroSelectWindow::OnHeroSelected);
  CreateWindow({.back = showCloseBtn});
  logoutBtn->object()->SetActive(!canClose && AppInfo::allowLogout());  // the way back to another account
  closeBtn->object()->SetActive(showCloseBtn);
  DoGetCharacterList();
}

void HeroSelectWindow::SetConfirmButton(bool confirm) {
  // The flag and the button's text change together, because OnConfirmBtn goes by the flag.
  confirms = confirm;
  confirmBtn->object()->GetBelow<Text>(true)->SetText(
      Language::GetString(confirm ? LanguageLink::UI_CONFIRM : LanguageLink::UI_CREATE));
}

void HeroSelectWindow::OnConfirmBtn() {
  // Even an account without heroes gets one tile, so an empty panel means that no list has
  // arrived. The button then asks for it again.
  if (_heroPanel->IsEmpty()) return DoGetCharacterList();  // it was refused
  if (confirms) return DoConfirmCharacter();
  auto* customize = windows().NewCharacterCustomizeWindow(nullptr, object());
  if (!customize) return;
  customize->CREATED_CHARACTER.Add(this, &HeroSelectWindow::DoCreateCharacter);
  // Looks from an earlier attempt are put back, so the player needn't choose them again.
  if (tried) customize->Take(*tried);
}

void HeroSelectWindow::OnRefreshBtn() { DoGetCharacterList(); }
void HeroSelectWindow::OnPembBtn() { DoPembLink(); }
void HeroSelectWindow::OnLogoutBtn() { Current::project().doLogoutConfirm(); }
void HeroSelectWindow::DoPembLink() { PembroltLogin::Link(); }

// ---- requests

void HeroSelectWindow::Await(Request request, std::string_view waiting,
                             std::function<void(const ServerObject&)> then) {
  Ask(std::move(request), std::move(then));
  ShowLoading(Language::GetString(waiting));
}

void HeroSelectWindow::DoGetCharacterList() {
  Await(PlayerDALC::instance().doGetCharacterList(), LanguageLink::UI_LOADING_GET_CHARACTER_LIST,
        [this](auto& reply) { OnGetCharacterList(reply); });
}

void HeroSelectWindow::OnGetCharacterList(const ServerObject& reply) {
  // In a conflict the reply itself describes the linked hero and isn't a list. The panel stays as
  // it was, and the link window takes over.
  if (reply.GetBool(LINKAGE_PLAYER_CONFLICT)) {
    auto linked = CharacterData::fromServerObject(reply);
    if (!linked) return windows().ShowError(Language::GetString(LanguageLink::UI_GETTING_SERVER_DATA_ERROR));
    windows().NewCharacterPlatformLinkWindow(linked, reply.GetInt(USER_PLATFORM));
    return;
  }
  HeroPanel::Heroes heroes;
  for (auto& hero : reply.GetObjects(PLAYER_CHARACTERS))
    heroes.push_back(CharacterData::fromServerObject(hero));
  // The hero given at opening is passed each time, so a refresh preselects that one again.
  _heroPanel->LoadDetails(std::move(heroes), _heroSelected);
}

// Before the game has begun there is nothing to go back to, even where the login has brought a hero.
void HeroSelectWindow::DoConfirmCharacter() {
  auto* hero = _heroPanel->heroTileSelectedData();
  // The selected tile may be a free place, which has no hero to confirm.
  if (!hero) return;
  Character* current = Character::Playing();
  bool stays = current && current->id == hero->charID;
  // With hero 7 in play, choosing 7 just closes a closable window. In one that can't be closed,
  // the request below is still sent.
  if (stays && canClose) return OnClose();
  // Such an avatar needs a name first. DoNFTNameChange then sends its own request, so none is sent
  // to confirm it here.
  if (hero->nftState == NFTState::dravolumAvatar) {
    auto* naming = windows().NewCharacterNFTNameChangeWindow();
    if (naming) naming->NAME_CHANGE.Add(this, &HeroSelectWindow::DoNFTNameChange);
    return;
  }
  Await(PlayerDALC::instance().doConfirmCharacter(hero->charID), LanguageLink::UI_LOADING_CONFIRM_CHARACTER,
        LogInAgain);
  // Only a change from one hero to another is tracked. It is recorded once the request is made,
  // without waiting for the reply.
  if (!current || stays) return;
  PembroltAnalytics::TrackSwitchHeroes({current->id, current->nameAndHeroTag(), current->heroType()},
                                       {hero->charID, hero->nameAndHeroTag(), hero->heroType()});
}

void HeroSelectWindow::DoNFTNameChange(const std::string& name) {
  // The selection is read again when the name arrives, as it may have changed while the naming
  // window was open.
  auto* avatar = _heroPanel->heroTileSelectedData();
  if (!avatar) return;
  Await(PlayerDALC::instance().doNFTNameChange(avatar->nftToken, name),
        LanguageLink::UI_LOADING_NFT_NAME_CHANGE, LogInAgain);
}

void HeroSelectWindow::DoCreateCharacter(const HeroLooks& looks) {
  // Kept before the request, so that the looks outlast a refusal.
  tried = looks;
  Await(PlayerDALC::instance().doCreateCharacter(looks), LanguageLink::UI_LOADING_CREATE_CHARACTER,
        [this](auto& reply) { OnCreateCharacter(reply); });
}

// The game state takes one hero only: a server that wants the new one played instead answers without it.
void HeroSelectWindow::OnCreateCharacter(const ServerObject& reply) {
  auto hero = Character::fromServerObject(reply);
  // Without a hero in the reply, the new one is reached through another login.
  if (!hero) return LogInAgain(reply);
  // The project gets its hero before the town is entered, and the window closes last.
  Current::project().SetCharacter(std::move(hero));
  GameData::instance().main->ContinueToTown();
  OnClose();
}

}  // namespace stelmaran
