/*
 * Leads the hero through rounds of fishing: choice of tackle, cast, bite, fight, result, and over
 * again. A screen calls in here, the step goes out through the instance's extension, and a later
 * call from outside opens the next screen. The bite is a routine of its own, begun once the bobber
 * reports that it is done. The flag mayLeave ties a round together: DoCast clears it and
 * DoFishingStart sets it again, and in between OnClose does nothing while a second routine watches
 * for a round that got stuck.
 */
#include "world/fishing/session/InstanceFishingInterface.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "core/util/Parse.h"
#include "core/util/Random.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/equipment/EquipmentRef.h"
#include "net/Patience.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/effects/Shake.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/fishing/InstanceFishingBobber.h"
#include "world/fishing/session/InstanceFishingCastingScreen.h"
#include "world/fishing/session/InstanceFishingCatchingScreen.h"
#include "world/fishing/session/InstanceFishingStartScreen.h"
#include "world/fishing/windows/FishingCaptureWindow.h"
#include "world/fishing/windows/FishingEventWindow.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

namespace {

// None unless it puts up a fight.
const FishingItemRef* FighterOn(const InstancePlayer* player) {
  // A missing player, missing fishing data, no item or an item without a barRef all end in null,
  // so a caller needs a single test.
  auto* hooked = player && player->fishingData ? player->fishingData->itemRef : nullptr;
  return hooked && hooked->barRef ? hooked : nullptr;
}

}  // namespace

InstanceFishingInterface* InstanceFishingInterface::New(WindowGenerator& windows, Instance& scene,
                                                        const InstanceObject* spot) {
  return windows.OpenWith<InstanceFishingInterface>(windows.INSTANCE_FISHING,
                                                    GameContainer::MENU_LAYER_INSTANCE,
                                                    [&](auto& window) { window.LoadDetails(scene, spot); });
}

void InstanceFishingInterface::LoadDetails(Instance& scene, const InstanceObject* spot) {
  instance = &scene;
  facesLeft = !spot || Util::parseBoolean(spot->objectRef->value, true);
  ListenForForward([this] {
    if (screen) screen->OnForward();
  });
  CreateWindow({.scroll = false});
  Enable();
  DoFishingStart();
  StartRoutine(OutwaitLostCasts());
}

// Asked anew at each step instead of being kept. Null without a scene, a hero or a player for the
// hero.
InstancePlayer* InstanceFishingInterface::GetPlayer() const {
  return instance && Character::Playing() ? instance->GetPlayer(Character::Playing()->id) : nullptr;
}

template <class Screen>
Screen* InstanceFishingInterface::Show() {
  // The old screen goes first, since the reference to it is overwritten below and nothing could
  // close it afterwards.
  CloseScreen();
  // The layout is found by the name of the screen's class, so the two must be renamed together.
  auto layout = fmt::format("{}{}", WindowGenerator::INSTANCE_FISHING, Screen::StaticClass().name);
  auto* shown = engine::Layout::Open(layout, object())->template Get<Screen>();
  screen = shown;
  return shown;
}

void InstanceFishingInterface::CloseScreen() {
  if (screen) screen->object()->Destroy();
}

void InstanceFishingInterface::SetButtons(bool on) {
  mayLeave = on;
  for (Button* button : {closeBtn.get(), eventBtn.get(), inventoryBtn.get()}) Util::SetButton(button, on);
}

void InstanceFishingInterface::OnEventBtn() { windows().NewFishingEventWindow(); }

ItemData::List InstanceFishingInterface::OwnedTackle(int itemType) {
  auto& hero = *Character::Playing();
  ItemData::List owned;
  for (auto& stack : itemType == ItemRef::ITEM_TYPE_EQUIPMENT ? hero.getFishingRods()
                                                              : hero.inventory.GetItemsByType(itemType))
    if (stack->qty() > 0) owned.push_back(*stack);
  return owned;
}

void InstanceFishingInterface::ShowInventory() {
  ItemData::List tackle;
  for (int type : {ItemRef::ITEM_TYPE_EQUIPMENT, ItemRef::ITEM_TYPE_BOBBER, ItemRef::ITEM_TYPE_BAIT})
    std::ranges::copy(OwnedTackle(type), std::back_inserter(tackle));
  windows().ShowItems(
      tackle,
      {.name = Language::GetString(LanguageLink::UI_INVENTORY), .compare = false, .forceNonEquipment = true});
}

// ---- the cast

void InstanceFishingInterface::DoFishingStart() {
  InstancePlayer* player = GetPlayer();
  if (!player) return;
  SetButtons(true);
  // Turned before SendFishingStart, which reports the direction that it reads back from the
  // player.
  player->SetFlipped(facesLeft);
  SendFishingStart();
  Show<InstanceFishingStartScreen>()->LoadDetails(*this);
}

void InstanceFishingInterface::SendFishingStart() {
  InstancePlayer* player = GetPlayer();
  if (!player) return;
  auto& hero = *Character::Playing();
  // A piece may be null here: the start is sent all the same, and the start screen keeps the cast
  // locked until the tackle is complete.
  InstanceFishingData tackle{hero.getFishingRod(), hero.getFishingBobber(), hero.getFishingBait()};
  player->SetFishingData(tackle);
  instance->extension->DoFishingStart(player->tile ? player->tile->id : -1, tackle, player->flipped());
}

void InstanceFishingInterface::DoFishingCasting() {
  InstancePlayer* player = GetPlayer();
  if (!player || !player->fishingData) return;
  player->fishingData->state = InstanceFishingData::STATE_CASTING;
  player->UpdateAnimation(true);
  instance->extension->DoFishingCasting();
  Show<InstanceFishingCastingScreen>()->LoadDetails(*this);
}

void InstanceFishingInterface::DoCast(int distance) {
  // From here until the buttons come back the window can't be closed, and AwaitsRoom may count the
  // cast as waiting.
  SetButtons(false);
  instance->extension->DoFishingCast(distance);
}

void InstanceFishingInterface::DoFishingCatching() {
  InstancePlayer* player = GetPlayer();
  player->BOBBER_COMPLETE.Add(this, [this, player](auto) {
    // Taken off at the first call, or the next cast would have two listeners and start two bites.
    player->BOBBER_COMPLETE.RemoveAll(this);
    StartRoutine(WaitForBite());
  });
}

// ---- the catch

engine::Routine InstanceFishingInterface::WaitForBite() {
  co_await engine::Seconds{float(Util::randomInt(3, 4))};
  // Checked after the pause, not before it. Without a fighter no fight screen opens, and the cast
  // ends at once as a miss.
  if (!FighterOn(GetPlayer())) {
    StopCasting();
    co_return DoCatchSend(nullptr);
  }
  if (auto& bobber = GetPlayer()->bobber) {
    if (bobber->asset) Util::Shake(bobber->asset.get());
    bobber->SetExclamation(true);
    PlaySound("encounter");
  }
  co_await engine::Seconds{1};
  instance->extension->DoFishingCatching();
}

void InstanceFishingInterface::StopCasting() {
  CloseScreen();
  if (InstancePlayer* player = GetPlayer()) instance->SetFocus(player);
}

void InstanceFishingInterface::DoFishingCatchStart() {
  // Lets a late or repeated call pass without effect: once the fight is open or the cast was given
  // up, the casting screen is no longer there.
  if (!screen || !screen->Get<InstanceFishingCastingScreen>()) return;
  StopCasting();
  if (auto* hooked = FighterOn(GetPlayer()))
    Show<InstanceFishingCatchingScreen>()->LoadDetails(*this, *hooked);
  else
    DoCatchSend(nullptr);
}

void InstanceFishingInterface::DoCatchSend(const FishingBarChanceRef* band) {
  instance->extension->DoFishingCatch(band ? std::optional(band->id) : std::nullopt);
}

// The next start screen waits behind the result.
void InstanceFishingInterface::DoFishingCatchComplete(const FishingItemRef* caught,
                                                      const ItemData::List& items, int weight, bool success) {
  if (success)
    windows().NewFishingCaptureWindow(caught, items, weight);
  else
    windows().ShowDialogMessage(Language::GetString(LanguageLink::BATTLE_CAPTURE_FAILED),
                                Language::GetString(LanguageLink::FISHING_FAILED_DESC));
  DoFishingStart();
}

// ---- leaving

// A fight lasts as long as the fish wants.
bool InstanceFishingInterface::AwaitsRoom() const {
  auto* fight = screen ? screen->Get<InstanceFishingCatchingScreen>() : nullptr;
  // An undecided fight waits for the player and a tutorial step for the reader, so neither uses up
  // the patience. Once the band is sent, the fight counts as waiting again.
  return !mayLeave && !TutorialManager::IsShowing() && (!fight || fight->isDecided());
}

// If the room never tells how a cast has ended.
engine::Routine InstanceFishingInterface::OutwaitLostCasts() {
  while (true) {
    co_await Patience::RunsOut([this] { return AwaitsRoom(); });
    StopCasting();
    // Needed besides the call in DoFishingStart, which returns before it when there is no player.
    // The window would then stay locked.
    SetButtons(true);
    DoFishingStart();
  }
}

void InstanceFishingInterface::OnClose() {
  if (mayLeave) DoDestroy();
}

// Also when a battle or another place takes the window away: else the menu would never return.
void InstanceFishingInterface::DoDestroy() {
  // A second call must not report the end again or toggle the fishing mode back.
  if (std::exchange(ended, true)) return;
  DoFishingEnd();
  WindowsMain::DoDestroy();
}

void InstanceFishingInterface::DoFishingEnd() {
  if (InstancePlayer* player = GetPlayer()) {
    player->SetFishingData({});
    instance->extension->DoFishingEnd();
  }
  // Toggled only while the project is still at this scene, or the toggle would hit another place.
  // It doesn't depend on the player, who may be gone already.
  if (auto& project = GameData::instance().PROJECT; project && project->instance == instance)
    project->ToggleFishingMode();
}

}  // namespace stelmaran
