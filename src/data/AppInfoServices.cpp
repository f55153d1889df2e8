/*
 * Connects the game to the publisher's SDK, the player's account there and the notifications of
 * the device. InitLibraries starts the SDK, whose ready event sets sdkReady; until then the
 * account counts as absent and login checks return false. A notification is sent only when
 * MayNotify agrees, and its id is kept in scheduled so that a later call can replace or cancel it.
 */
#include <set>

#include "core/D.h"
#include "core/LogManager.h"
#include "core/Lookups.h"
#include "core/Util.h"
#include "core/analytics/AnalyticsSources.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "engine/scene/Loop.h"
#include "engine/system/LocalNotifications.h"
#include "engine/system/PlatformAccount.h"
#include "engine/system/PublisherSdk.h"

// The publisher's account and the notifications of the device.
namespace stelmaran {

namespace {

constexpr char CHANNEL[] = "stelmaran-android";

bool sdkReady = false;
std::set<int> scheduled;  // by this run of the game

engine::PublisherSdk& Sdk() { return engine::PublisherSdk::Get(); }

// Rendering is set at each ready event, but exchange lets only the first one submit the statistic.
void OnReady() {
  LogManager::AddStep("PembroltReady");
  Sdk().ButtonSetNativeRendering(false);
  if (std::exchange(sdkReady, true)) return;
  Sdk().Submit("initialize", 1);
  LogManager::AddStep("initialize stats");
}

void StartSdk() {
  if (!Sdk().Exists()) return;
  LogManager::AddStep("DoLoadPembroltAPI");
  static std::unique_ptr<engine::Mortal> session;  // each start comes by here, and replaces the listeners
  session = std::make_unique<engine::Mortal>();
  // The listeners are added before Start, so a ready event raised during Start already finds them.
  Sdk().eventReady.Add(session.get(), OnReady);
  for (auto* changed : {&Sdk().eventGameAuthChanged, &Sdk().eventUserChanged})
    changed->Add(session.get(),
                 [] { LogManager::AddStep(fmt::format("PembroltUser {}", Sdk().GetUserId())); });
  // The player may have logged in through the panel, so closing it tries to link the account.
  Sdk().eventClosePanel.Add(session.get(), [] { AppInfo::DoPembroltLoginCheck(); });
  Sdk().Start(Lookups::Get().configText("pembrolt"));
  Sdk().SetCommonPropsCallback(PembroltAnalytics::CommonPropsCallback);
  Sdk().UpdateCommonProps();
}

// What every error report tells of the player.
engine::HttpFields PlayerFields() {
  auto hero = AnalyticsSources::Get().storedHero();
  // "N/A" tells that the SDK is not ready; a player whose id is 0 gets an empty PembroltUserId
  // instead.
  bool account = AppInfo::pembApiAvailable();
  return {{"UserName", AppInfo::userName},
          {"UserEmail", AppInfo::userEmail},
          {"PembroltUserId", account ? AppInfo::pembID() : "N/A"},
          {"PembroltUserName", account ? AppInfo::pembUsername() : "N/A"},
          {"CharacterID", fmt::to_string(hero.id)},
          {"CharacterName", hero.name},
          {"CharacterHerotag", hero.herotag},
          {"CharacterHeroType", hero.heroType}};
}
// The comma expression stores the function during static initialization; the fields themselves are
// gathered at each call, not here.
const bool playerFieldsKnown = (LogManager::playerFields = PlayerFields, true);

bool MayNotify() { return AppInfo::allowAppNotifications() && !AppInfo::appNotificationsDisabled(); }

}  // namespace

void AppInfo::InitLibraries() {
  D::Log(D::ALL, fmt::format("AppInfo _platform {}", platform));
  StartSdk();
  if (IsMobile() || platform == PLATFORM_PEMBROLT)
    engine::LocalNotifications::Get().RegisterChannel(CHANNEL, "Stelmaran", "Energy Notifications",
                                                      engine::LocalNotifications::Low);
}

bool AppInfo::pembApiAvailable() { return sdkReady && Sdk().Exists(); }

// An id of 0 or less gives the empty text, which DoPembroltLoginCheck takes as not logged in.
std::string AppInfo::pembID() {
  int64_t id = Sdk().GetUserId();
  return id > 0 ? fmt::to_string(id) : "";
}

std::string AppInfo::pembUsername() {
  std::string name = Sdk().GetUsername();
  return Util::ToLower(name) == "guest" ? "" : name;
}

std::string AppInfo::pembToken() { return Sdk().GetGameAuthToken(); }

bool AppInfo::DoPembroltLoginCheck() {
  if (!pembApiAvailable() || pembID().empty() || pembToken().empty()) return false;
  // Passes the name as the SDK gives it, without the blanking of "guest" that pembUsername does.
  return linkAccount(PLATFORM_PEMBROLT, pembID(), Sdk().GetUsername(), pembToken());
}

bool AppInfo::allowAppNotifications() { return !engine::PlatformAccount::Get().GetUserId().empty(); }

void AppInfo::doScheduleLocalNotification(int id, double seconds, const std::string& title,
                                          const std::string& text) {
  // Cancelled first, so that an id already sent in this run is replaced and not doubled.
  doCancelLocalNotification(id);
  if (!MayNotify()) return;
  engine::LocalNotifications::Get().Send({CHANNEL, id, title, text, seconds});
  scheduled.insert(id);
}

void AppInfo::doCancelLocalNotification(int id) {
  if (MayNotify() && scheduled.erase(id)) engine::LocalNotifications::Get().Cancel(id);
}

// Asks neither MayNotify nor the set, unlike the cancel of one id.
void AppInfo::doCancelAllLocalNotification() { engine::LocalNotifications::Get().CancelAll(); }

}  // namespace stelmaran
