/*
 * Turns the times the server sends into running countdowns, events and device reminders. The shop
 * rotation ticks once a second; at its end the server is asked for the next one, and the answer
 * starts the countdown again. The advertisement needs a single timer at most. Refills read their
 * own values from each reply, and changes to energy or tickets also renew their reminders. Timers
 * call back into this object, so ClearTimers stops them along with those of the refills.
 */
#include "character/model/CharacterTimers.h"

#include "character/model/Purse.h"
#include "core/LogManager.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "net/areas/CharacterDALC.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void CharacterTimers::ReadTimers(const ServerObject& params) {
  shopRotationID = params.GetInt(CHARACTER_SHOP_ROTATION_ID);
  // The ID is set before this call, which broadcasts and, with less than a second left, asks the
  // server for the next rotation straight away.
  setShopRotationMilliseconds(params.GetLong(CHARACTER_SHOP_ROTATION_MILLISECONDS));
  setAdMilliseconds(params.GetLong(CHARACTER_AD_MILLISECONDS));
  adItem = ItemData::fromServerObject(params.GetObject(CHARACTER_AD_ITEM));
  updateMilliseconds = params.GetLong(CHARACTER_UPDATE_MILLISECONDS);
  changenameCooldown = params.GetLong(CHARACTER_CHANGENAME_COOLDOWN);
  // Not each purse has a refill; those without one give null and are passed over.
  for (const Purse& purse : Purse::All())
    if (Refill* refill = purse.refill(*this)) refill->Read(params);
}

// ---- what refills

void CharacterTimers::checkTimerChanges(const ServerObject& reply) {
  // A reply without this key leaves the value as it was.
  if (reply.Has(CHARACTER_CHANGENAME)) changename = reply.GetInt(CHARACTER_CHANGENAME);
  for (const Purse& purse : Purse::All()) {
    Refill* refill = purse.refill(*this);
    // Only a refill whose Read returns true goes on to renew a reminder.
    if (!refill || !refill->Read(reply)) continue;
    if (refill == &energy) updateEnergyRefillNotification();
    if (refill == &tickets) updateTicketsRefillNotification();
  }
}

void CharacterTimers::checkCurrencyChanges(const ServerObject& reply, bool update) {
  bool changed = false;
  for (auto [key, money] : {std::pair{CHARACTER_GOLD, &gold}, {CHARACTER_CREDITS, &credits}}) {
    // Skips a missing key or an equal amount, so that neither counts as a change.
    if (!reply.Has(key) || *money == reply.GetInt(key)) continue;
    *money = reply.GetInt(key);
    changed = true;
  }
  // Comes after the loop, so a reply that changes both currencies updates the analytics once.
  if (changed && update) PembroltAnalytics::updateCommonFields();
}

void CharacterTimers::ClearTimers() {
  CoroutineTimer::Stop(adTimer);
  CoroutineTimer::Stop(rotationTimer);
  for (const Purse& purse : Purse::All())
    if (Refill* refill = purse.refill(*this)) refill->ClearTimer();
}

void CharacterTimers::Start(CoroutineTimer::Handle& timer, int64_t milliseconds, int repeat,
                            void (CharacterTimers::*tick)()) {
  // Without a current CoroutineTimer nothing starts and the handle keeps its value.
  if (auto* timers = CoroutineTimer::current())
    timer = timers->AddTimer(
        this, {.delay = float(milliseconds), .repeat = repeat, .onTimer = [this, tick] { (this->*tick)(); }});
}

// ---- the shop

void CharacterTimers::setShopRotationMilliseconds(int64_t untilNext) {
  rotation = untilNext;
  // The old countdown has to stop first, or two would tick side by side.
  CoroutineTimer::Stop(rotationTimer);
  shopRotationSeconds = rotation.secondsLeft();
  if (shopRotationSeconds < 1)
    doUpdateShopRotation();
  else
    Start(rotationTimer, 1000, shopRotationSeconds, &CharacterTimers::onShopRotationTimer);
  Broadcast(CharacterEvent::SHOP_ROTATION_MILLISECONDS_CHANGE);
}

void CharacterTimers::onShopRotationTimer() {
  // Ticks come late, and not at all while the device sleeps.
  shopRotationSeconds = std::max(std::min(shopRotationSeconds - 1, rotation.secondsLeft()), 0);
  Broadcast(CharacterEvent::SHOP_ROTATION_SECONDS_CHANGE);
  // Listeners have been told of the 0 by now; only then is the next rotation requested.
  if (shopRotationSeconds > 0) return;
  CoroutineTimer::Stop(rotationTimer);
  doUpdateShopRotation();
}

void CharacterTimers::doUpdateShopRotation() {
  // The reply may arrive after this object is gone; WhileAlive then keeps the handler from
  // running.
  CharacterDALC::instance().doUpdateShopRotation().AwaitQuietly(
      engine::WhileAlive(this, [this](const ServerObject& reply) { onUpdateShopRotation(reply); }));
}

void CharacterTimers::onUpdateShopRotation(const ServerObject& reply) {
  constexpr int64_t PAUSE = 60'000;
  // A refusal tells no time: taken for one, it would ask again at once, and so on.
  if (!reply.Has(CHARACTER_SHOP_ROTATION_MILLISECONDS))
    return Start(rotationTimer, PAUSE, 1, &CharacterTimers::doUpdateShopRotation);
  // Set before the countdown restarts, so that listeners to its broadcast find the new ID.
  shopRotationID = reply.GetInt(CHARACTER_SHOP_ROTATION_ID);
  setShopRotationMilliseconds(reply.GetLong(CHARACTER_SHOP_ROTATION_MILLISECONDS));
}

// ---- advertisements

void CharacterTimers::setAdMilliseconds(int64_t untilNext) {
  ad = untilNext;
  CoroutineTimer::Stop(adTimer);
  // At 0 or more it is announced at once. Below 0, a single timer announces it after the
  // configured refresh time.
  if (ad >= 0)
    Broadcast(CharacterEvent::AD_READY);
  else
    Start(adTimer, VariableBook::Get().adRefreshMilliseconds, 1, &CharacterTimers::onAdTimerComplete);
  Broadcast(CharacterEvent::AD_MILLISECONDS_CHANGE);
}

void CharacterTimers::SendAdReadyMessage() {
  LogManager::AddStep("SendAdReadyMessage - Ad Ready");
  Broadcast(CharacterEvent::AD_READY);
}

// ---- reminders

namespace {

// Nothing to wait for: no reminder.
void CheckNotificationTime(int id, int64_t seconds, const std::string& link) {
  // Also withdraws a reminder scheduled earlier under the same id, for example once energy is
  // full.
  if (seconds < 1) return AppInfo::doCancelLocalNotification(id);
  // The link is a stem for two texts: "notification_energy_full" leads to
  // "notification_energy_full_name" and "notification_energy_full_desc".
  AppInfo::doScheduleLocalNotification(id, seconds, Language::GetString(link + "_name"),
                                       Language::GetString(link + "_desc"));
}

// In seconds, as CheckNotificationTime expects.
constexpr int DAY = 86'400;

}  // namespace

void CharacterTimers::updateEnergyRefillNotification() {
  CheckNotificationTime(AppInfo::NOTIFICATION_ENERGY_ID, energy.getSecondsUntilRefill(),
                        "notification_energy_full");
}
void CharacterTimers::updateTicketsRefillNotification() {
  CheckNotificationTime(AppInfo::NOTIFICATION_TICKETS_ID, tickets.getSecondsUntilRefill(),
                        "notification_tickets_full");
}
// Half an hour after the server's day has ended.
void CharacterTimers::updateDailyRewardNotification() {
  CheckNotificationTime(AppInfo::NOTIFICATION_DAILY_REWARD,
                        int64_t(ServerExtension::instance().getSecondsTillDayEnds()) + 1800,
                        "notification_daily_reward");
}
void CharacterTimers::updateNotifications() {
  updateEnergyRefillNotification();
  updateTicketsRefillNotification();
  updateDailyRewardNotification();
  // Both spans count from this call: 7 days are 604,800 seconds, 30 days 2,592,000.
  CheckNotificationTime(AppInfo::NOTIFICATION_DAY_SEVEN, 7 * DAY, "notification_day_seven");
  CheckNotificationTime(AppInfo::NOTIFICATION_DAY_THIRTY, 30 * DAY, "notification_day_thirty");
}

}  // namespace stelmaran
