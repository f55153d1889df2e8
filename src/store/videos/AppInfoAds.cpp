#include <curl/curl.h>

#include "core/Const.h"
#include "core/D.h"
#include "core/EventNames.h"
#include "core/LogManager.h"
#include "core/Lookups.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/motion/Clock.h"
#include "engine/motion/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/system/Advertising.h"
#include "engine/system/SystemBrowser.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "store/model/AdEvent.h"
#include "store/model/PaymentBook.h"
#include "store/payments/TransactionIAPMobile.h"
#include "ui/framework/WindowGenerator.h"

// Rewarded videos and offerwalls, and purchases for real money.
using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

using engine::Advertising;

constexpr int AD_REWARD_DELAYED_STEPS = 10;
constexpr double AD_REWARD_DELAYED_CHECK = 0.1;  // seconds

const engine::Mortal owner;
bool adsLoaded = false, adCompleted = false, offerwallShown = false;
double adTime = 0;
engine::RoutineHandle adRewardTimer;

const char* PlatformKey() { return AppInfo::platform == AppInfo::PLATFORM_IOS ? "IOS" : "Android"; }

std::string Configured(std::string_view block) {
  return Lookups::Get().configText(fmt::format("{}/{}", block, PlatformKey()));
}

void Raise(const char* type) {
  AppInfo::adEventDispatcher().Raise({type, float(engine::Clock::RealNow() - adTime)});
}

void OnRewarded(const std::string& placement) {
  adCompleted = true;
  LogManager::AddStep("AdRewarded " + placement);
  Raise(AdEvent::AD_REWARDED);
  AppInfo::CheckMediatorAvailable();
}

// The reward of a closed video may come a little later.
engine::Routine AwaitReward() {
  for (int step = 0; step < AD_REWARD_DELAYED_STEPS; ++step) {
    co_await engine::RealSeconds(AD_REWARD_DELAYED_CHECK);
    if (std::exchange(adCompleted, false)) co_return Raise(AdEvent::AD_COMPLETE);
  }
  LogManager::AddStep("RewardedVideoAdClosedEvent ABANDONED");
  Raise(AdEvent::AD_ABANDONED);
}

void OnClosed() {
  adRewardTimer.Stop();
  if (std::exchange(adCompleted, false)) return Raise(AdEvent::AD_COMPLETE);
  adRewardTimer = engine::Routines::Start(&owner, AwaitReward());
}

std::string CreditsSummary(int credits) {
  return ItemData::parseSummary({}, {{CurrencyBook::Lookup(CurrencyRef::CURRENCY_CREDITS), credits}});
}

void OnCheckOfferwallCredits(const ServerObject& reply) {
  auto* hero = Character::Playing();
  if (!hero) return;
  if (reply.Has(ERROR_CODE))
    return D::LogError(
        D::ALL, fmt::format("ADFlow OnCheckOfferwallCredits - Error: {}", reply.GetInt(ERROR_CODE)), true);
  if (int total = reply.GetInt(OFFERWALL_CREDITS); total > 0) {
    offerwallShown = false;
    Current::windows().ShowCreditsPurchased(total, "", Language::GetString(LanguageLink::UI_OFFERWALL),
                                            false);
    for (const auto& part : reply.GetObjects(OFFERWALL_NETWORK_COUNT)) {
      auto network = PembroltAnalytics::getOfferwallMatch(part.GetText("network"));
      int credits = part.GetInt("credits");
      PembroltAnalytics::trackEconomyTransaction(
          {.type = network, .context = PembroltAnalytics::getCurrentEconomyContext()},
          CreditsSummary(credits), credits, 0);
      PembroltAnalytics::trackAdEnd(CreditsSummary(total), network, PembroltAnalytics::AD_TYPE_OFFERWALL);
    }
  }
  hero->checkCurrencyChanges(reply, true);
}

}  // namespace

engine::Event<const AdEvent&>& AppInfo::adEventDispatcher() {
  static engine::Event<const AdEvent&> event;
  return event;
}

void AppInfo::InitAds() {
  if (adsLoaded || !IsMobile()) return;
  auto& ads = Advertising::Get();
  try {
    ads.rewarded.Add(&owner, OnRewarded);
    ads.videoClosed.Add(&owner, OnClosed);
    ads.videoFailed.Add(&owner, [] { Raise(AdEvent::AD_ABANDONED); });
    ads.availabilityChanged.Add(&owner, CheckMediatorAvailable);
    ads.offerwallClosed.Add(&owner, [] { DoCheckOfferwallCredits(false); });
    ads.Start({Configured("Mediator"), Lookups::Get().configText("Mediator/ADQualityKey"), advertisingID()});
    adsLoaded = offerwallAvailable = true;
    CheckMediatorAvailable();
  } catch (const std::exception& error) {
    D::LogError(D::ALL, fmt::format("ADFlow :: {}", error.what()), true);
  }
}

bool AppInfo::adsAvailable() {
  if (!adsLoaded) return false;
  if (Advertising::Get().IsRewardedVideoReady()) return true;
  if (auto& main = GameData::instance().main) main->ReCheckAdsAvailability();
  return false;
}

void AppInfo::CheckMediatorAvailable() {
  bool available = adsAvailable();
  LogManager::AddStep(fmt::format("CheckMediatorAvailable {}", available));
  auto& project = GameData::instance().PROJECT;
  if (available && project && project->character) project->character->SendAdReadyMessage();
}

void AppInfo::ShowAd(const std::string& placement) {
  PembroltAnalytics::trackAdStart(placement, PembroltAnalytics::AD_TYPE_REWARDED_VIDEO);
  LogManager::AddStep("ShowAd " + placement);
  if (!IsMobile()) return;
  adTime = engine::Clock::RealNow();
  adCompleted = false;
  Advertising::Get().ShowRewardedVideo(placement);
}

void AppInfo::ShowOfferwall(std::string_view link) {
  offerwallShown = true;
  if (auto& project = GameData::instance().PROJECT) project->ClearOfferwallChecked();
  if (link == "offerwall_mediator") {
    if (!IsMobile())
      throw std::logic_error(fmt::format(
          "AppInfo.ShowMediatorAdOfferwall() :: Offerwall platform {} not implemented.", platform));
    LogManager::AddStep("ShowOfferwall");
    Advertising::Get().ShowOfferwall();
    PembroltAnalytics::trackAdStart(PembroltAnalytics::getOfferwallMatch("mediator"),
                                    PembroltAnalytics::AD_TYPE_OFFERWALL);
  } else if (link == "offerwall_revu") {
    PembroltAnalytics::trackAdStart(PembroltAnalytics::getOfferwallMatch("RevU"),
                                    PembroltAnalytics::AD_TYPE_OFFERWALL);
    auto url = GetForRevUOfferwallURL(true);
    if (!url) return;
    LogManager::AddStep("ShowRevUOfferwall");
    std::unique_ptr<char, decltype(&curl_free)> player(curl_easy_escape(nullptr, anonID().c_str(), 0),
                                                       curl_free);
    engine::SystemBrowser::Get().Open(*url + player.get());
  } else {
    throw std::logic_error(fmt::format("AppInfo.ShowOfferWall({}) :: Offerwall link not implemented.", link));
  }
}

bool AppInfo::DoCheckOfferwallCredits(bool force) {
  if (!Character::Playing() || !(offerwallShown || force)) return false;
  LogManager::AddStep("DoCheckOfferwallCredits");
  Current::project().requestRaw(CharacterDALC::instance().doCheckOfferwall(), OnCheckOfferwallCredits, false);
  return true;
}

std::optional<std::string> AppInfo::GetForRevUOfferwallURL(bool log) {
  auto none = [log](const std::string& why) {
    std::string text = "AppInfo.ShowRevUAdOfferwall() :: " + why;
    log ? D::LogError(D::ALL, text) : D::LogWarning(D::ALL, text);
    return std::nullopt;
  };
  std::string block = Lookups::Get().configText("RevU"), url = Configured("RevU");
  if (block.empty()) return none("Environment does not have a RevU Node configured.");
  if (!IsMobile()) return none(fmt::format("Platform with ID {} not implemented.", platform));
  if (block.find(fmt::format("\"{}\"", PlatformKey())) == block.npos)
    return none(fmt::format("Platform {} not found.", PlatformKey()));
  if (url.empty()) return none("URL link null or empty.");
  return url;
}

void AppInfo::InitIAP() {
  auto& store = GameData::instance().transactionIAPMobile;
  if (!IsMobile()) return;
  if (!store) store = engine::Scene::FindComponent<TransactionIAPMobile>(true);
  if (!store) {
    store = engine::Object::New("TransactionIAPMobile")->Add<TransactionIAPMobile>();
    engine::Scene::KeepAcrossLoads(store->object());
  }
  store->InitializePurchasing(Const::Values::IAP_ATTEMPS);
}

bool AppInfo::allowNBP() { return PaymentBook::GetFirstPaymentByType(PaymentRef::PAYMENT_TYPE_NBP); }

}  // namespace stelmaran
