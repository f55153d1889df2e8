#include "dungeon/dialogs/DungeonAdWindow.h"

#include "character/model/others/CharacterData.h"
#include "character/model/others/CharacterInfoData.h"
#include "character/profile/CharacterListWindows.h"
#include "core/Util.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/model/AdBook.h"
#include "store/model/AdEvent.h"
#include "store/videos/RewardedVideo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonAdWindow* DungeonAdWindow::New(WindowGenerator& windows, Dungeon& dungeon, DungeonObject& chest) {
  return windows.OpenWith<DungeonAdWindow>(
      WindowGenerator::DUNGEON, {}, [&](DungeonAdWindow& window) { window.LoadDetails(dungeon, chest); });
}

void DungeonAdWindow::LoadDetails(Dungeon& dungeon, DungeonObject& chest) {
  adFree = Character::Playing()->toCharacterData()->nftIsAdFree();
  useBtn->object()->GetBelow<Text>()->SetText(
      Language::GetString(adFree ? LanguageLink::UI_GET : LanguageLink::UI_WATCH));
  dungeon.extension.resolvingAd = true;
  PauseDungeon();
  LoadObject(dungeon, chest);
}

void DungeonAdWindow::Resume() {
  if (dungeon) dungeon->extension.resolvingAd = false;
  ResumeDungeon();
}

void DungeonAdWindow::OnUseBtn() {
  if (watching) return;
  if (adFree) return DoAdReward(0);
  if (!RewardedVideo::IsReady(LanguageLink::DUNGEON_TREASURE_NAME)) return;
  watching = true;
  AppInfo::adEventDispatcher().Once(this, &DungeonAdWindow::OnAdCompleted);
  AppInfo::ShowAd(PembroltAnalytics::AD_CONTEXT_DUNGEON);
}

void DungeonAdWindow::OnAdCompleted(const AdEvent& event) {
  watching = false;
  if (event.success()) DoAdReward(int(event.duration));
  Resume();
}

void DungeonAdWindow::DoAdReward(int duration) {
  if (!dungeon || dungeon->extension.waiting) return;  // for the first tap's answer
  Activate(true, {-1, duration});
  PembroltAnalytics::trackAdEnd("", PembroltAnalytics::AD_CONTEXT_DUNGEON,
                                PembroltAnalytics::AD_TYPE_REWARDED_VIDEO);
}

void DungeonAdWindow::OnProbabilityClick() {
  constexpr const char* white = "#FFFFFF";
  auto* tier = AdBook::lookupChestTier(Character::Playing()->tier());
  if (!tier) return;
  CharacterInfoData odds{
      .name = Language::GetString(LanguageLink::UI_DUNGEON_AD_TITLE), .offset = 60, .colorName = white};
  for (const auto& line : tier->items)
    odds.addValue(Language::GetString(line.link), Util::NumberFormat(line.perc) + "%", white);
  windows().NewCharacterInfoListWindow(std::vector{odds}, Language::GetString(LanguageLink::UI_DUNGEON_AD));
}

}  // namespace stelmaran
