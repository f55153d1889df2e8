#pragma once
#include "character/model/CharacterRecord.h"
#include "items/model/ItemData.h"
#include "net/CustomServerEvent.h"

namespace stelmaran {

// The hero's clocks: what refills, the offers of the shop, the next advertisement, and what the device
// reminds its player of.
class CharacterTimers : public virtual CharacterRecord {
 public:
  void checkTimerChanges(const ServerObject& reply);  // whatever it tells of the refills
  void checkCurrencyChanges(const ServerObject& reply, bool update);
  void ClearTimers();

  // The shop's offers change from time to time.
  Property<int> shopRotationID{this, CharacterEvent::SHOP_ROTATION_ID_CHANGE, -1};
  void setShopRotationMilliseconds(int64_t untilNext);
  int shopRotationSeconds = 0;  // until the next ones, as last shown

  // An advertisement may be watched as soon as its milliseconds are 0 or more.
  int64_t adMilliseconds() const { return ad; }
  void setAdMilliseconds(int64_t untilNext);
  void SendAdReadyMessage();
  std::optional<ItemData> adItem;  // what watching it brings

  void updateEnergyRefillNotification();
  void updateTicketsRefillNotification();
  void updateDailyRewardNotification();
  void updateNotifications();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int64_t shopRotationMilliseconds() const { return rotation; }

 protected:
  void ReadTimers(const ServerObject& params);

 private:
  void Start(CoroutineTimer::Handle& timer, int64_t milliseconds, int repeat,
             void (CharacterTimers::*tick)());
  void onShopRotationTimer();
  void doUpdateShopRotation();
  void onUpdateShopRotation(const ServerObject& reply);
  void onAdTimerComplete() { Broadcast(CharacterEvent::AD_READY); }

  ServerOffset rotation, ad;
  CoroutineTimer::Handle rotationTimer = 0, adTimer = 0;
};

}  // namespace stelmaran
