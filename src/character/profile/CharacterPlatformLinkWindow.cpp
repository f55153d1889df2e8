/*
 * Lets the player choose between the hero who plays and the one of a linked account, and sends the
 * choice to the server. A tile's SELECT leads to DoConfirmSelect, which may ask first, and then to
 * DoConfirmLinkage. The window owns both heroes through shared pointers, while the choice is
 * passed around as references to them.
 */
#include "character/profile/CharacterPlatformLinkWindow.h"

#include "character/model/others/CharacterData.h"
#include "core/util/Literal.h"
#include "core/util/Markup.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/PlayerDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/LoadingScreen.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

using LinkWindow = Ref<CharacterPlatformLinkWindow>;

// The reply's flag decides: without it the client disconnects and logs in again, with it the
// session goes on to the choice of heroes.
void OnConfirmLinkage(const ServerObject& reply, const LinkWindow& window) {
  if (!reply.GetBool(ServerConstants::PLAYER_SHOW_HERO_SELECT))
    return ServerExtension::instance().Disconnect({.relog = true});
  if (window) return window->OnClose();
  // Reached when New skipped the window or when it is gone by the time of the reply.
  HeroSelectWindow::RefreshIfWindowExists();
}

// The answer counts with or without a window.
void DoConfirmLinkage(const CharacterData& selected, const CharacterData* ignored, LinkWindow window) {
  // With no hero to give up, both of the ignored ids go out as -1: player 7 with hero 31 sends 7,
  // 31, -1, -1.
  Current::project().request(PlayerDALC::instance().doConfirmLinkage(selected.playerID, selected.charID,
                                                                     ignored ? ignored->playerID : -1,
                                                                     ignored ? ignored->charID : -1),
                             [window](auto& reply) { OnConfirmLinkage(reply, window); });
  ShowLoading(Language::GetString(LanguageLink::UI_LOADING_GET_CHARACTER_LIST));
}

}  // namespace

CharacterPlatformLinkWindow* CharacterPlatformLinkWindow::New(WindowGenerator& windows,
                                                              std::shared_ptr<CharacterData> linkedData,
                                                              int platform) {
  // LoadDetails reads the playing hero without a check, so the window may only open while there is
  // one.
  if (Character::Playing())
    return windows.Open<CharacterPlatformLinkWindow>(windows.CHARACTER, {}, linkedData, platform);
  DoConfirmLinkage(*linkedData, nullptr, nullptr);
  return nullptr;
}

void CharacterPlatformLinkWindow::LoadDetails(std::shared_ptr<CharacterData> linkedData, int platform) {
  _currentData = Character::Playing()->toCharacterData();
  _linkedData = std::move(linkedData);
  _platform = platform;
  tiles = {NewTile(_currentData, placeholderCurrent.get()), NewTile(_linkedData, placeholderLinked.get())};
  CreateWindow();
}

CharacterPlatformLinkTile* CharacterPlatformLinkWindow::NewTile(std::shared_ptr<CharacterData> hero,
                                                                Object* place) {
  Object* made = tilePrefab->Copy(place);
  // Switched on here, whatever state the prefab is in.
  made->SetActive(true);
  auto* tile = made->Get<CharacterPlatformLinkTile>();
  tile->LoadDetails(std::move(hero));
  tile->SELECT.Add(this, &CharacterPlatformLinkWindow::OnTileSelect);
  return tile;
}

void CharacterPlatformLinkWindow::Enable() {
  WindowsMain::Enable();
  // The tiles' buttons follow the window, so that no hero can be selected while it is disabled.
  for (auto& tile : tiles) tile->DoEnable();
}
void CharacterPlatformLinkWindow::Disable() {
  WindowsMain::Disable();
  for (auto& tile : tiles) tile->DoDisable();
}

// Right before this window, so that its questions cover the heroes.
void CharacterPlatformLinkWindow::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  // With the window at order 10 both figures get 11, so whatever is to cover them needs 12 or
  // more.
  for (auto& tile : tiles) tile->SetSortingOrder(order + 1);
}

// ---- choosing

const CharacterData& CharacterPlatformLinkWindow::OtherThan(const CharacterData& hero) const {
  // Compares addresses, not ids, so the hero has to be one of the two objects held here. A mere
  // copy of the current hero would give the current hero back as its own opposite.
  return &hero == _currentData.get() ? *_linkedData : *_currentData;
}
const CharacterData* CharacterPlatformLinkWindow::GetSelectedDataFromID(int charID) const {
  // The playing hero is tried first and wins if both have the same id.
  for (auto* hero : {_currentData.get(), _linkedData.get()})
    if (hero->charID == charID) return hero;
  return nullptr;
}
const CharacterData* CharacterPlatformLinkWindow::GetOtherDataFromID(int charID) const {
  auto* selected = GetSelectedDataFromID(charID);
  return selected ? &OtherThan(*selected) : nullptr;
}

// A hero without a name is no loss to ask about.
void CharacterPlatformLinkWindow::DoConfirmSelect(const CharacterData& selected) {
  const CharacterData& ignored = OtherThan(selected);
  // The captured references point into the window's two heroes, so self has to be tested before
  // they are used.
  auto confirm = [self = LinkWindow(this), &selected, &ignored] {
    if (self) DoConfirmLinkage(selected, &ignored, self);
  };
  if (selected.name.empty() || ignored.name.empty()) return confirm();
  // Both texts name the kept hero first and the other second. The one for keeping the current hero
  // takes the platform's name as well.
  std::string question =
      &selected == _linkedData.get()
          ? Language::GetString(LanguageLink::UI_SELECT_ACCOUNT_OTHER_CONFIRM,
                                {Util::Literal(selected.name), Util::Literal(ignored.name)}, true)
          : Language::GetString(LanguageLink::UI_SELECT_ACCOUNT_CURRENT_CONFIRM,
                                {Util::Literal(selected.name), Util::Literal(ignored.name),
                                 AppInfo::GetPlatformName(_platform)},
                                true);
  // No onCancel is needed: nothing was disabled or changed before the question, so after a no
  // either hero can still be selected.
  windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_CONFIRM),
                                    .description = Util::ParseString(question),
                                    .onConfirm = confirm});
}

// ---- leaving

void CharacterPlatformLinkWindow::OnClose() {
  // Only a yes gets to Dispose, and the Ref covers the case that the window has gone in the
  // meantime.
  windows().NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_CONFIRM),
                                    .description = Language::GetString(LanguageLink::UI_CANCEL_CONFIRM),
                                    .onConfirm = [self = LinkWindow(this)] {
                                      if (self) self->Dispose();
                                    }});
}

void CharacterPlatformLinkWindow::Dispose() {
  // Calls the base class by name, since a plain OnClose() would ask the question again.
  WindowsMain::OnClose();
  HeroSelectWindow::RefreshIfWindowExists();
}

}  // namespace stelmaran
