/*
 * Tiles for a video, boosters, a timed offer and the zone's offers: each asks the hero's state
 * whether it should show, and puts a number or a clock on itself. Create hooks a tile to the
 * events that can change that answer. The zone's tile keeps the ids already seen and the count
 * last announced with the device's data, not in itself.
 */
#include "ui/menu/tiles/OfferTiles.h"

#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "items/model/goods/BoosterBook.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "store/model/PaymentBook.h"

namespace stelmaran {

void MenuInterfaceAdTile::Create() {
  FeatureTile::Create();
  UpdateOn({CharacterEvent::AD_MILLISECONDS_CHANGE, CharacterEvent::AD_READY});
}

bool MenuInterfaceAdTile::IsWanted() {
  if (auto& main = GameData::instance().main) main->AddBreadcrumb("InstanceInterface:UpdateAdButton");
  // Zero still counts as wanted here; a negative value is what hides the tile.
  return AppInfo::adsAvailable() && hero().adMilliseconds() >= 0;
}

void MenuInterfaceBoostersTile::Create() {
  FeatureTile::Create();
  hero().BOOSTER_CHANGED.Add(this, &FeatureTile::DoUpdate);
}

bool MenuInterfaceBoostersTile::IsWanted() { return !hero().activeBoosters.empty(); }

void MenuInterfaceBoostersTile::UpdateBadges() {
  int items = 0;
  // The items are counted, not the boosters: two boosters with 2 and 3 items show 5.
  for (auto* booster : hero().activeBoosters) items += int(booster->items.size());
  badge->SetCount(items);
}

// ---- for new players

void MenuInterfaceNBPTile::Create() {
  FeatureTile::Create();
  UpdateOn({CharacterEvent::NBP_DATE_CHANGE, CharacterEvent::INVENTORY_CHANGE});
}

bool MenuInterfaceNBPTile::IsWanted() {
  auto* offer = PaymentBook::GetFirstPaymentByType(PaymentRef::PAYMENT_TYPE_NBP);
  if (!offer || !AppInfo::allowNBP() || hero().nbpMilliseconds() < 1) return false;
  const ItemRef* item = offer->itemData ? offer->itemData->itemRef() : nullptr;
  // A unique item that the hero owns already ends the offer, which is why Create also listens to
  // the inventory. An offer without an item, or with one that isn't unique, stays.
  return !(item && item->unique && hero().inventory.hasOwnedItem(item));
}

void MenuInterfaceNBPTile::UpdateBadges() {
  if (available()) timeTxt->SetText(Util::TimeFormat(int(hero().nbpMilliseconds() / 1000)));
  auto& main = GameData::instance().main;
  // The timer is touched only when it and the tile disagree: a tile that shows without one starts
  // it, a hidden tile with one stops it.
  if (!main || available() == bool(timer)) return;
  if (timer) return main->coroutineTimer->StopTimer(timer);
  timer = main->coroutineTimer->AddTimer(this, {.delay = 1000, .repeat = 0, .onTimer = [this] { Timer(); }});
}

void MenuInterfaceNBPTile::Timer() {
  // When the time is up the event goes out in place of a plain update, so other listeners to the
  // date learn of it too.
  hero().nbpMilliseconds() < 1 ? hero().Broadcast(CharacterEvent::NBP_DATE_CHANGE) : DoUpdate();
}

// ---- of the zone

std::vector<std::string> MenuInterfaceNBPZTile::UnseenOffers() const {
  auto seen = Current::device().GetBoosterBadge(hero().id);
  auto offers = PaymentBook::GetBoostersIdInZone();
  // With a, b and c in the zone and b seen, a and c are left, in the zone's order.
  std::erase_if(offers, [&](auto& id) { return std::ranges::count(seen, id) > 0; });
  return offers;
}

void MenuInterfaceNBPZTile::UpdateBadges() {
  if (!available()) return badge->Show(false);
  auto& announced = Current::device().boosterBadgeNotification;
  int unseen = int(UnseenOffers().size());
  badge->SetCount(unseen);
  badge->Show(unseen > 0);
  // Starts over once all are seen, or a single new offer later would not exceed the old count.
  if (unseen == 0) announced = 0;
  // After 2 were announced, a third unseen one is news, but a drop to 1 is not. The pending check
  // keeps repeated updates from queueing a second call.
  if (announced < unseen && hero().tutorial.GetState(Tutorial::BOOSTER) && !IsCallPending("Announce"))
    CallLater("Announce", 1);
}

void MenuInterfaceNBPZTile::Announce() {
  // Counted anew, as the offers may have changed during the delay, and stored first, so that an
  // update during the notification finds nothing new.
  Current::device().boosterBadgeNotification = int(UnseenOffers().size());
  Current::project().NotificationNewBoosters();
}

void MenuInterfaceNBPZTile::DoClick() {
  auto& device = Current::device();
  auto seen = device.GetBoosterBadge(hero().id);
  // Only unseen ids are added, so those stored before are kept and not repeated.
  std::ranges::copy(UnseenOffers(), std::back_inserter(seen));
  device.SetBoosterBadge(hero().id, std::move(seen));
  badge->Show(false);
  FeatureTile::DoClick();
}

}  // namespace stelmaran
