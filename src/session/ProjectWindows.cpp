/*
 * Opens the features' windows and switches the interface around them. The short Show methods name
 * a window class, OpenWindow finds the Feature it belongs to, and Open puts it through the guild,
 * duplicate and story checks before the feature's own opener runs. The two play modes each flip a
 * flag and share ShowInterface, which hides or restores everything around the scene. The account
 * methods at the end talk to the player or the server and may log the session out.
 */
#include "session/ProjectWindows.h"

#include "character/profile/CharacterPlatformLinkWindow.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/ServerConstants.h"
#include "net/areas/CharacterDALC.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "social/guild/home/GuildWindow.h"
#include "social/guild/joining/GuildlessWindow.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/MenuInterface.h"
#include "world/town/Instance.h"
#include "world/zones/map/ZoneWindow.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void ProjectWindows::Open(const Feature& feature, Parent parent, int detail) {
  // A hero without a guild is led to ShowGuildWindow instead, which then offers him the guildless
  // window.
  if (feature.forGuilds && !(character && character->guildData)) return ShowGuildWindow();
  if (!feature.window.empty() && windows()->HasDialogByClass(feature.window)) return;
  // Runs all the checks again after the dialog. The parent is held as a Ref because it may be
  // destroyed while the dialog is up; the window then opens without one. The feature is held by
  // reference and must outlive the dialog.
  auto again = [this, &feature, from = engine::Ref<engine::Object>(parent)] { Open(feature, from.get()); };
  if (feature.story && project().DoDialogCheck((VariableBook::Get().*feature.story).value_or(""), again))
    return;
  feature.open({project(), *windows(), parent, detail});
}

void ProjectWindows::OpenIfMet(const Feature& feature) {
  if (project().CheckGameRequirement(feature.requirement)) Open(feature);
}

void ProjectWindows::OpenWindow(std::string_view window, Parent parent, int detail) {
  // The result is dereferenced directly, so the name must match the `window` of a Feature exactly.
  Open(*Feature::Find(&Feature::window, window), parent, detail);
}

void ProjectWindows::ShowBrawlWindow(Parent parent) { OpenWindow("BrawlWindow", parent); }
void ProjectWindows::ShowPvPWindow() { OpenWindow("PvPEventWindow"); }
void ProjectWindows::ShowGauntletWindow(Parent parent) { OpenWindow("GauntletEventWindow", parent); }
void ProjectWindows::ShowGvGWindow(Parent parent) { OpenWindow("GvGEventWindow", parent); }
void ProjectWindows::ShowInvasionWindow(Parent parent) { OpenWindow("InvasionEventWindow", parent); }
void ProjectWindows::ShowRaidWindow(Parent parent) { OpenWindow("RaidWindow", parent); }
void ProjectWindows::ShowRiftWindow(Parent parent) { OpenWindow("RiftEventWindow", parent); }
void ProjectWindows::ShowGvEWindow(Parent parent, int nodeID) {
  // The node travels as `detail`, the one extra number that an opener receives; -1 stands for
  // none.
  OpenWindow("GvEEventWindow", parent, nodeID);
}
void ProjectWindows::ShowFusionWindow(Parent parent) { OpenWindow("FusionWindow", parent); }
void ProjectWindows::ShowFishingWindow(Parent parent) { OpenWindow("FishingWindow", parent); }
void ProjectWindows::ShowFishingShop(Parent parent) { OpenWindow("FishingShopWindow", parent); }
void ProjectWindows::ShowEventSalesShop(Parent parent) { OpenWindow("EventSalesShopWindow", parent); }
void ProjectWindows::ShowFamiliarStableWindow(Parent parent) { OpenWindow("FamiliarStableWindow", parent); }
void ProjectWindows::ShowEnchantsWindow(Parent parent) { OpenWindow("EnchantsWindow", parent); }
void ProjectWindows::ShowAugmentsWindow(Parent parent) { OpenWindow("AugmentSelectWindow", parent); }
void ProjectWindows::ShowShopWindow() { OpenWindow("ShopWindow"); }

void ProjectWindows::ShowGuildWindow() {
  // Membership decides both which class is looked for and which window opens, so a guildless
  // window left open doesn't keep a new member from the guild's.
  bool member = character && character->guildData;
  if (windows()->HasDialogByClass(member ? "GuildWindow" : "GuildlessWindow")) return;
  if (member)
    windows()->NewGuildWindow();
  else
    windows()->NewGuildlessWindow();
}

void ProjectWindows::ShowZoneWindow(bool defeated) {
  // A window that is still there is used again, and only its defeated state changes.
  if (!zoneWindow) zoneWindow = windows()->NewQuestWindow();
  if (zoneWindow) zoneWindow->SetDefeated(defeated);
}

// ---- play modes

void ProjectWindows::ShowFishingMode() {
  // The test for a busy hero guards this way in only; ToggleFishingMode, which also ends the mode,
  // doesn't ask.
  if (!project().busy()) ToggleFishingMode();
}

void ProjectWindows::ToggleFishingMode() {
  // When the mode starts, `fishes` becomes true, movement stops, the fishing interface appears and
  // ShowInterface(false) hides the rest. That interface is named in the last call, or the clearing
  // of windows would take it along. The second call reverses this.
  fishes = !fishes;
  if (instance) {
    instance->allowMovement = !fishes;
    instance->SetFishingInterface(fishes);
  }
  ShowInterface(!fishes, "InstanceFishingInterface");
}

void ProjectWindows::ToggleGuildHallEditMode() {
  // ClearInstance calls this too when the hero leaves while editing, so the flag doesn't outlast
  // the instance.
  editsGuildHall = !editsGuildHall;
  if (instance) instance->SetGuildHallInterface(editsGuildHall);
  ShowInterface(!editsGuildHall);
}

void ProjectWindows::ShowInterface(bool show, std::string_view spared) {
  if (menuInterface) menuInterface->object()->SetActive(show);
  if (instance) instance->ShowInterface(show);
  if (notification) notification->object()->SetActive(show);
  // Only hiding closes windows. Showing the interface again doesn't reopen them.
  if (!show) windows()->ClearAllWindows({spared});
  windows()->ShowCurrencies(show);
  windows()->SetChatUIVisibility(show);
}

// ---- the main menu

void ProjectWindows::AddMenuInterface() {
  // The old menu goes first, so a repeated call doesn't leave two.
  clearMenuInterface();
  menuInterface = windows()->AddMenuInterface();
  if (menuInterface)
    windows()->CONTAINER->AddToLayer(menuInterface->object(), GameContainer::MENU_LAYER_MENU);
  if (auto& main = GameData::instance().main) main->InitCurrencies();
}

void ProjectWindows::clearMenuInterface() {
  if (menuInterface) menuInterface->Clear();
  menuInterface = nullptr;
}

void ProjectWindows::hideMenuContainer() {
  if (menuInterface) menuInterface->object()->SetActive(false);
}

void ProjectWindows::showMenuContainer() {
  if (menuInterface) {
    menuInterface->object()->SetActive(true);
    // Hiding the menu doesn't touch the restrictions, so they are brought up to date when it
    // returns. The windows get the same even without a menu.
    menuInterface->UpdateRestrictions();
  }
  windows()->UpdateRestrictions();
}

// ---- accounts

void ProjectWindows::doLogoutConfirm() {
  if (!AppInfo::allowLogout()) return;
  windows()->NewPromptMessageWindow({.title = Language::GetString(LanguageLink::UI_LOGOUT),
                                     .description = Language::GetString(LanguageLink::UI_LOGOUT_CONFIRM),
                                     .onConfirm = [] { GameData::instance().main->Logout({}); }});
}

void ProjectWindows::doPlatformLink(const LinkedAccount& account, int selectedCharID) {
  requestRaw(CharacterDALC::instance().doPlatformLink(account, selectedCharID), [this](auto& reply) {
    // Before the refusal is looked at, because a refused reply may carry the list as well.
    if (character && reply.Has(CHARACTER_PLATFORMS))
      character->platforms = reply.GetInts(CHARACTER_PLATFORMS);
    if (refused(reply)) return;
    int platform = reply.GetInt(USER_PLATFORM);
    // If the reply contains a hero, the link window opens with him. If not, a platform other than
    // the running one logs out and in again with its data reloaded, and the running one needs
    // nothing more.
    if (auto linked = CharacterData::fromServerObject(reply))
      windows()->NewCharacterPlatformLinkWindow(linked, platform);
    else if (platform != AppInfo::platform)
      GameData::instance().main->Logout({.relog = true, .reloadXMLfiles = true});
  });
}

}  // namespace stelmaran
