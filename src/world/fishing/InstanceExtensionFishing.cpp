// The room's news of fishing. The own hero has shown his first steps already, and waits for the others.
// What they cost and bring him counts also when a battle has taken him from the pier.
#include "character/model/Character.h"
#include "net/ServerConstants.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/FishingBook.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

namespace {

// The state is stored before the animation is updated, because UpdateAnimation chooses the pose
// from it. A player without fishing data is shown as idle.
void ShowState(InstancePlayer& player, int state) {
  if (player.fishingData) player.fishingData->state = state;
  player.UpdateAnimation(true);
}

// Null for other players, and also for the own hero when no fishing interface is open. Callers use
// it to tell whether there is a screen to inform.
InstanceFishingInterface* InterfaceOf(const InstancePlayer& player, const Instance& scene) {
  return player.isMe() ? scene.instanceFishingInterface.get() : nullptr;
}

}  // namespace

void InstanceExtension::OnFishingStart(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  if (!player || player->isMe()) return;
  // Tile and direction come before the fishing data: SetFishingData may put out the bobber at
  // once, and its landing point depends on which way the player faces. Without a tile the player
  // stays where he is.
  if (Tile* pier = instance->getTileOf(news)) player->SetTile(pier, false);
  player->SetFlipped(news.GetBool(ServerConstants::INSTANCE_FLIPPED));
  player->SetFishingData(InstanceFishingData::fromServerObject(news));
}

void InstanceExtension::OnFishingCasting(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  if (player && !player->isMe()) ShowState(*player, InstanceFishingData::STATE_CASTING);
}

void InstanceExtension::OnFishingCast(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  // The bait is taken before the fishing data is checked, so the cast costs one piece even if that
  // data is already gone.
  if (player && player->isMe())
    if (auto* bait = Character::Playing()->getFishingBait()) Character::Playing()->removeItem({bait, 1});
  if (!player || !player->fishingData) return;
  // Distance and item have to be in place before the state changes. The bobber made in ShowState
  // reads the distance for its flight, and the interface is told of the cast just below.
  player->fishingData->distance = news.GetInt(ServerConstants::FISHING_DISTANCE);
  player->fishingData->itemRef = FishingBook::LookupItem(news.GetInt(ServerConstants::FISHING_ITEM_ID));
  if (auto* own = InterfaceOf(*player, *instance)) own->DoFishingCatching();  // first: it may land at once
  ShowState(*player, InstanceFishingData::STATE_CAST);
}

void InstanceExtension::OnFishingCatching(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  if (!player) return;
  // The line is drawn taut and the pose changed before the own hero's catching screen is started.
  ShowState(*player, InstanceFishingData::STATE_CATCHING);
  if (auto* own = InterfaceOf(*player, *instance)) own->DoFishingCatchStart();
}

void InstanceExtension::OnFishingCatch(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  if (!player) return;
  auto* caught = FishingBook::LookupItem(news.GetInt(ServerConstants::FISHING_ITEM_ID));
  bool success = news.GetBool(ServerConstants::FISHING_SUCCESS);
  auto items = ItemData::listFromServerObject(news);
  // Dropping the data returns the player to idle and removes the bobber, before any result is
  // shown.
  player->SetFishingData({});
  // With an open interface the items are handed over to it and this method ends. Adding them below
  // as well would count them twice.
  if (auto* own = InterfaceOf(*player, *instance))
    return own->DoFishingCatchComplete(caught, items, news.GetInt(ServerConstants::FISHING_WEIGHT), success);
  // Reached by the own hero only without an interface, so the items go straight to him.
  if (player->isMe()) Character::Playing()->addItems(items);
  if (success && caught) player->ShowItemObtained(caught->itemRef);
}

// The own hero is left alone here; his data is cleared when the catch arrives.
void InstanceExtension::OnFishingEnd(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  if (player && !player->isMe()) player->SetFishingData({});
}

}  // namespace stelmaran
