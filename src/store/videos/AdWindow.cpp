#include "store/videos/AdWindow.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterInfoData.h"
#include "character/profile/CharacterListWindows.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/ItemScreens.h"
#include "items/model/ItemAnalytics.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/model/AdBook.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// A refusal tells it, too.
void ReadNextAd(const ServerObject& reply) {
  Character& hero = *Character::Playing();
  if (reply.Has(Keys::CHARACTER_AD_MILLISECONDS))
    hero.setAdMilliseconds(reply.GetLong(Keys::CHARACTER_AD_MILLISECONDS));
  if (reply.Has(Keys::CHARACTER_AD_ITEM))
    hero.adItem = ItemData::fromServerObject(reply.GetObject(Keys::CHARACTER_AD_ITEM));
  hero.checkTimerChanges(reply);
}

void TakeAdReward(const ServerObject& reply) {
  auto items = ItemData::listFromServerObject(reply);
  const char* context = PembroltAnalytics::GetCurrentEconomyContextLocation();
  Character::Playing()->addItems(items);
  PembroltAnalytics::checkEconomyTransaction(
      {.type = AnalyticsTerms::ECONOMY_TYPE_INCENTIVIZED_AD, .context = context, .currencyType = 2},
      Traded({}, items), reply);
  ItemScreens::ShowGift(items);
  D::Log(D::ALL, "ADFlow AdWindow:OnAdReward - Reward Complete");
  PembroltAnalytics::trackAdEnd(ItemData::parseSummary({}, items), context,
                                AnalyticsTerms::AD_TYPE_REWARDED_VIDEO);
  ReadNextAd(reply);
}

}  // namespace

AdWindow* AdWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<AdWindow>(windows.AD, place);
}

void AdWindow::LoadDetails() {
  rewardBtn->object()->GetBelow<Text>(true)->SetText(
      Language::GetString(Character::Playing()->nftIsAdFree ? LanguageLink::UI_GET : LanguageLink::UI_WATCH));
  CreateWindow();
}

void AdWindow::OnRewardBtn() {
  if (video.isShowing()) return;
  if (Character::Playing()->nftIsAdFree) return DoAdReward(0, this);
  if (RewardedVideo::IsReady(LanguageLink::AD_INSTANCE_NAME))
    video.Show(AnalyticsTerms::AD_CONTEXT_FREESTUFF,
               [window = Ref(this)](const AdEvent& seen) { DoAdReward(int(seen.duration), window); });
}

// With or without the window.
void AdWindow::DoAdReward(int duration, Ref<AdWindow> window) {
  LogManager::AddStep(fmt::format("DoAdReward - {}", duration));
  Current::project().requestRaw(CharacterDALC::instance().doAdReward(duration), [window](auto& reply) {
    if (reply.Has(Keys::ERROR_CODE)) {
      int error = reply.GetInt(Keys::ERROR_CODE);
      windows().ShowErrorCode(error);
      D::LogError(D::ALL, fmt::format("ADFlow AdWindow:OnAdReward - {}", error), true);
      return ReadNextAd(reply);
    }
    TakeAdReward(reply);
    if (window) window->OnClose();
  });
}

void AdWindow::OnSkipBtn() {
  Prompt(Language::GetString(LanguageLink::UI_SKIP), Language::GetString(LanguageLink::UI_SKIP_DESC), [this] {
    Ask(CharacterDALC::instance().doAdSkip(), [this](auto&) { OnClose(); }, {ReadNextAd, ReadNextAd});
  });
}

void AdWindow::OnProbabilityClick() {
  auto* odds = AdBook::lookupTier(Character::Playing()->tier());
  if (!odds) return;
  CharacterInfoData section{
      .name = Language::GetString(LanguageLink::UI_ODDS), .offset = 60, .colorName = "#FFFFFF"};
  for (const auto& [percent, link] : odds->items)
    section.addValue(Language::GetString(link), Util::NumberFormat(percent) + "%", "#FFFFFF");
  windows().NewCharacterInfoListWindow(std::vector{section},
                                       Language::GetString(LanguageLink::AD_INSTANCE_NAME));
}

}  // namespace stelmaran
