#include "session/ProjectWindows.h"

#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "events/brawl/lobby/BrawlWindow.h"
#include "events/modes/GuildEventWindows.h"
#include "events/modes/InvasionEventWindow.h"
#include "events/pvp/PvPEventWindow.h"
#include "events/raid/RaidWindow.h"
#include "net/ServerConstants.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "social/guild/home/GuildWindow.h"
#include "social/guild/joining/GuildlessWindow.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "store/model/EventSalesShopBook.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/MenuInterface.h"
#include "world/fishing/windows/FishingShopWindow.h"
#include "world/fishing/windows/FishingWindow.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;
#include "character/augments/AugmentSelectWindow.h"
#include "companions/familiars/FamiliarStableWindows.h"
#include "companions/fusion/FusionWindow.h"
#include "store/shop/EventSalesShopWindow.h"
#include "store/shop/ShopWindow.h"
#include "world/zones/map/ZoneWindow.h"

namespace stelmaran {

namespace {

enum FeatureName {
  BRAWL,
  PVP,
  GAUNTLET,
  GVG,
  INVASION,
  RAID,
  RIFT,
  GVE,
  FUSION,
  FISHING,
  FISHING_SHOP,
  EVENT_SALES,
  STABLE,
  ENCHANTS,
  AUGMENTS,
  SHOP,
};

using Parent = ProjectWindows::Parent;
using Variables = VariableBookData::Variables;

struct Feature {
  std::string_view window;
  RawText Variables::*intro;  // the link of its story dialog
  void (*open)(WindowGenerator& windows, Parent parent, int detail);
  bool forGuilds = false;
};

void OpenEventSales(WindowGenerator& windows, Parent parent, int) {
  if (EventSalesShopBook::HasEventActive())
    windows.NewEventSalesShopWindow(parent);
  else
    windows.NewMessageWindow(DialogWindow::TYPE_OK,
                             {windows.GetErrorName(), Language::GetString("ui_event_sales_shop_disabled")});
}

// clang-format off
const Feature features[] = {
    {"BrawlWindow", &Variables::tutorialDialogBrawl, [](auto& w, Parent p, int) { w.NewBrawlWindow(p); }},
    {"PvPEventWindow", nullptr, [](auto& w, Parent, int) { w.NewPvPEventWindow(std::vector{0, 3}); }},
    {"GauntletEventWindow", &Variables::tutorialDialogGauntlet, [](auto& w, Parent p, int) { w.NewGauntletEventWindow(p); }},
    {"GvGEventWindow", &Variables::tutorialDialogGvG, [](auto& w, Parent p, int) { w.NewGvGEventWindow(p); }, true},
    {"InvasionEventWindow", &Variables::tutorialDialogInvasion, [](auto& w, Parent p, int) { w.NewInvasionEventWindow(p); }},
    {"RaidWindow", &Variables::tutorialDialogRaid, [](auto& w, Parent p, int) { w.NewRaidWindow(p); }},
    {"RiftEventWindow", &Variables::tutorialDialogRifts, [](auto& w, Parent p, int) { w.NewRiftEventWindow(p); }},
    {"GvEEventWindow", &Variables::tutorialDialogGvE, [](auto& w, Parent p, int node) { w.NewGvEEventWindow(p, node); }, true},
    {"FusionWindow", &Variables::tutorialDialogFusion, [](auto& w, Parent p, int) { w.NewFusionWindow(p); }},
    {"FishingWindow", &Variables::tutorialDialogFishing, [](auto& w, Parent p, int) { w.NewFishingWindow(p); }},
    {"FishingShopWindow", &Variables::fishingShopDialog, [](auto& w, Parent p, int) { w.NewFishingShopWindow(p); }},
    {"EventSalesShopWindow", &Variables::eventSalesShopDialog, OpenEventSales},
    {"FamiliarStableWindow", &Variables::tutorialDialogFamiliarStable, [](auto& w, Parent p, int) { w.NewFamiliarStableWindow(p); }},
    {"EnchantsWindow", &Variables::tutorialDialogEnchants, [](auto& w, Parent p, int) { w.NewEnchantsWindow(Character::Playing()->enchants(), true, p); }},
    {"AugmentSelectWindow", &Variables::tutorialDialogEnchants, [](auto& w, Parent p, int) { w.NewAugmentSelectWindow(p); }},
    {"ShopWindow", nullptr, [](auto& w, Parent, int) { w.NewShopWindow(WindowGenerator::allTiles, 0); }},
};
// clang-format on

}  // namespace

void ProjectWindows::Open(int feature, Parent parent, int detail) {
  const auto& [window, intro, open, forGuilds] = features[feature];
  if (forGuilds && !(character && character->guildData)) return ShowGuildWindow();
  if (windows()->HasDialogByClass(window)) return;
  auto again = [this, feature, from = engine::Ref<engine::Object>(parent)] { Open(feature, from.get()); };
  if (intro && project().DoDialogCheck((VariableBook::Get().*intro).value_or(""), again)) return;
  open(*windows(), parent, detail);
}

void ProjectWindows::ShowBrawlWindow(Parent parent) { Open(BRAWL, parent); }
void ProjectWindows::ShowPvPWindow() { Open(PVP, nullptr); }
void ProjectWindows::ShowGauntletWindow(Parent parent) { Open(GAUNTLET, parent); }
void ProjectWindows::ShowGvGWindow(Parent parent) { Open(GVG, parent); }
void ProjectWindows::ShowInvasionWindow(Parent parent) { Open(INVASION, parent); }
void ProjectWindows::ShowRaidWindow(Parent parent) { Open(RAID, parent); }
void ProjectWindows::ShowRiftWindow(Parent parent) { Open(RIFT, parent); }
void ProjectWindows::ShowGvEWindow(Parent parent, int nodeID) { Open(GVE, parent, nodeID); }
void ProjectWindows::ShowFusionWindow(Parent parent) { Open(FUSION, parent); }
void ProjectWindows::ShowFishingWindow(Parent parent) { Open(FISHING, parent); }
void ProjectWindows::ShowFishingShop(Parent parent) { Open(FISHING_SHOP, parent); }
void ProjectWindows::ShowEventSalesShop(Parent parent) { Open(EVENT_SALES, parent); }
void ProjectWindows::ShowFamiliarStableWindow(Parent parent) { Open(STABLE, parent); }
void ProjectWindows::ShowEnchantsWindow(Parent parent) { Open(ENCHANTS, parent); }
void ProjectWindows::ShowAugmentsWindow(Parent parent) { Open(AUGMENTS, parent); }
void ProjectWindows::ShowShopWindow() { Open(SHOP, nullptr); }

void ProjectWindows::ShowGuildWindow() {
  bool member = character && character->guildData;
  if (windows()->HasDialogByClass(member ? "GuildWindow" : "GuildlessWindow")) return;
  if (member)
    windows()->NewGuildWindow();
  else
    windows()->NewGuildlessWindow();
}

void ProjectWindows::ShowZoneWindow(bool defeated) {
  if (!zoneWindow) zoneWindow = windows()->NewQuestWindow();
  if (zoneWindow) zoneWindow->SetDefeated(defeated);
}

// ---- play modes

void ProjectWindows::ShowFishingMode() {
  if (!project().busy()) ToggleFishingMode();
}

void ProjectWindows::ToggleFishingMode() {
  fishes = !fishes;
  if (instance) {
    instance->allowMovement = !fishes;
    instance->SetFishingInterface(fishes);
  }
  ShowInterface(!fishes, "InstanceFishingInterface");
}

void ProjectWindows::ToggleGuildHallEditMode() {
  editsGuildHall = !editsGuildHall;
  if (instance) instance->SetGuildHallInterface(editsGuildHall);
  ShowInterface(!editsGuildHall);
}

void ProjectWindows::ShowInterface(bool show, std::string_view spared) {
  if (menuInterface) menuInterface->object()->SetActive(show);
  if (instance) instance->ShowInterface(show);
  if (notification) notification->object()->SetActive(show);
  if (!show) windows()->ClearAllWindows(spared);
  windows()->ShowCurrencies(show);
  windows()->SetChatUIVisibility(show);
}

// ---- the main menu

void ProjectWindows::AddMenuInterface() {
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
    menuInterface->UpdateRestrictions();
  }
  windows()->UpdateRestrictions();
}

// ---- accounts

void ProjectWindows::doLogoutConfirm() {
  if (!AppInfo::allowLogout()) return;
  windows()->NewPromptMessageWindow({.title = Language::GetString("ui_logout"),
                                     .description = Language::GetString("ui_logout_confirm"),
                                     .onConfirm = [] { GameData::instance().main->Logout(false, false); }});
}

void ProjectWindows::doPlatformLink(const std::string& userID, const std::string& userName,
                                    const std::string& userToken, int userPlatform, int selectedCharID) {
  requestRaw(
      CharacterDALC::instance().doPlatformLink(userID, userName, userToken, userPlatform, selectedCharID),
      [this](auto& reply) {
        if (character && reply.Has(CHARACTER_PLATFORMS))
          character->platforms = reply.GetInts(CHARACTER_PLATFORMS);
        if (refused(reply)) return;
        int platform = reply.GetInt(USER_PLATFORM);
        if (auto linked = CharacterData::fromServerObject(reply))
          windows()->NewCharacterPlatformLinkWindow(linked, platform);
        else if (platform != AppInfo::platform)
          GameData::instance().main->Logout(true, true);
      });
}

}  // namespace stelmaran
