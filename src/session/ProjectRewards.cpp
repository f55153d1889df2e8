#include "session/ProjectRewards.h"

#include "core/D.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/EventMode.h"
#include "events/model/EventRef.h"
#include "items/ItemScreens.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/ItemAnalytics.h"
#include "items/model/ItemRef.h"
#include "net/ServerConstants.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "store/daily/AchievementsWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "world/fishing/windows/FishingWindow.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using Terms = AnalyticsTerms;

WindowsMain* ProjectRewards::Receive(const ServerObject& reply, Transaction transaction,
                                     const Call& onceAdded) {
  auto items = ItemData::listFromServerObject(reply);
  character->addItems(items);
  if (onceAdded) onceAdded();
  if (transaction.type)
    PembroltAnalytics::checkEconomyTransaction({.type = transaction.type,
                                                .context = transaction.context,
                                                .currencyType = Terms::CURRENCY_TYPE_EARNED},
                                               Traded({}, items), reply);
  return items.empty() ? nullptr : ItemScreens::ShowGift(items);
}

// ---- events

bool ProjectRewards::claimEventLoot() {
  for (const EventMode& mode : EventMode::All())
    if ((*character).*mode.loot.pending >= 0) return DoEventLootItems(mode.eventType), true;
  return false;
}

void ProjectRewards::DoEventLootItems(int eventType) {
  const auto& mode = EventMode::Of(eventType);
  if (mode.requests.area().Awaits(mode.requests.lootItems)) return;
  requestRaw(mode.requests.doEventLootItems((*character).*mode.loot.pending),
             [this, eventType, &mode](auto& reply) {
               mode.loot.Credit(reply);
               if (refused(reply)) return;
               auto next = [this] { project().checkTutorial(); };
               auto items = ItemData::listFromServerObject(reply);
               if (items.empty()) return next();
               auto title = EventRef::getEventTypeNameShort(eventType);
               if (auto* shown = ItemScreens::ShowGift(items, title))
                 shown->DESTROYED.Add(this, [next](WindowsMain*) { next(); });
             });
}

// ---- daily quests and achievements

void ProjectRewards::DoDailyQuestLoot(const DailyQuestData& questData) {
  if (CharacterDALC::instance().Awaits(CharacterDALC::DAILY_QUEST_LOOT)) return;
  request(CharacterDALC::instance().doDailyQuestLoot(questData.id), [this](auto& reply) {
    Receive(reply, {Terms::ECONOMY_TYPE_DAILY_QUEST_REWARD, Terms::ECONOMY_CONTEXT_DAILY_QUEST},
            [&] { character->dailyQuests = DailyQuests::fromServerObject(reply); });
    character->tutorial.SetState(Tutorial::DAILY_QUEST_BUTTON);
    character->tutorial.SetState(Tutorial::DAILY_QUEST_LOOT);
    project().CheckTutorialChanges();
  });
}

void ProjectRewards::DoCharacterAchievementLoot(const CharacterAchievementData& achievement) {
  if (CharacterDALC::instance().Awaits(CharacterDALC::CHARACTER_ACHIEVEMENT_LOOT)) return;
  request(CharacterDALC::instance().doCharacterAchievementLoot(achievement.id),
          [this](auto& reply) { OnAchievementLoot(reply); });
}

void ProjectRewards::DoCharacterAchievementsMultipleLoot(
    const std::vector<CharacterAchievementData>& achievements) {
  std::vector<int> ids;
  for (const auto& achievement : achievements) ids.push_back(achievement.id);
  if (CharacterDALC::instance().Awaits(CharacterDALC::CHARACTER_ACHIEVEMENTS_MULTIPLE_LOOT)) return;
  request(CharacterDALC::instance().doCharacterAchievementsMultipleLoot(ids),
          [this](auto& reply) { OnAchievementLoot(reply); });
}

void ProjectRewards::OnAchievementLoot(const ServerObject& reply) {
  Receive(reply, {}, [&] {
    character->characterAchievements = CharacterAchievements::fromServerObject(reply);
    if (auto* list = windows()->GetDialogByClass<AchievementsWindow>()) list->OnUpdateAchievements();
  });
}

void ProjectRewards::DoCharacterAchievementCheckLoot(const CharacterAchievementData& achievement) {
  if (CharacterDALC::instance().Awaits(CharacterDALC::CHARACTER_ACHIEVEMENT_CHECK_LOOT)) return;
  request(CharacterDALC::instance().doCharacterAchievementCheckLoot(achievement.id), [](auto& reply) {
    windows()->ShowItems(ItemData::listFromServerObject(reply), {.forceNonEquipment = true});
  });
}

// ---- fishing

bool ProjectRewards::DoDailyFishingRewardCheck() {
  if (!character || TutorialShows() || windows()->HasDialogByClass("DialogPopup")) return false;
  if (instance && instance->popups.refusedGifts.contains(CharacterDALC::DAILY_FISHING_REWARD)) return false;
  using std::chrono::days;
  auto today = floor<days>(ServerExtension::instance().GetDate());
  if (character->dailyFishingDate && floor<days>(*character->dailyFishingDate()) >= today) return false;
  DoDailyFishingReward();
  return true;
}

void ProjectRewards::DoDailyFishingReward(engine::Object* parent) {
  if (!character || TutorialShows()) return;
  if (!std::ranges::all_of(windows()->GetDialogsByClass<DialogPopup>(), &DialogPopup::cleared)) return;
  engine::Ref<engine::Object> from = parent;
  if (project().DoDialogCheck(VariableBook::Get().fishingDailyDialog.value_or(""),
                              [this, from] { DoDailyFishingReward(from.get()); }))
    return;
  // The end of the story and the lake's own check both come here; the gift is asked for once.
  if (CharacterDALC::instance().Awaits(CharacterDALC::DAILY_FISHING_REWARD)) return;
  requestRaw(CharacterDALC::instance().doDailyFishingReward(), [this](auto& reply) {
    if (refused(reply)) return;
    character->dailyFishingDate = Util::GetDateFromString(reply.GetText(CHARACTER_DAILY_FISHING_DATE));
    auto* shown =
        Receive(reply, {Terms::ECONOMY_TYPE_DAILY_LOGIN_REWARD, Terms::ECONOMY_CONTEXT_DAILY_LOGIN});
    if (!shown) return OnGiftRefused(reply);  // none for him yet
    shown->DESTROYED.Add(this, [](WindowsMain*) {
      if (auto* fishing = windows()->GetDialogByClass<FishingWindow>()) fishing->CheckTutorial();
    });
  });
}

void ProjectRewards::OnGiftRefused(const ServerObject& reply) {
  if (instance) instance->popups.refusedGifts.insert(reply.GetInt(ACTION_TYPE));
}

// ---- what may come

void ProjectRewards::ShowPossibleDungeonLoot(int battleType, int zoneID, int nodeID, int difficultyID) {
  D::Log("ShowPossibleDungeonLoot");
  requestRaw(CharacterDALC::instance().doGetPossibleBattleLoot(battleType, zoneID, nodeID, difficultyID),
             [](auto& reply) {
               if (reply.Has(ERROR_CODE))
                 return D::LogError(
                     fmt::format("Project::onGetPossibleDungeonLoot Error {}", reply.GetInt(ERROR_CODE)));
               windows()->ShowItems(ItemData::listFromServerObject(reply),
                                    {.name = Language::GetString(LanguageLink::UI_POSSIBLE_ITEMS),
                                     .helpText = Language::GetString(LanguageLink::UI_POSSIBLE_ITEMS_HELP),
                                     .large = true,
                                     .forceNonEquipment = true});
             });
}

}  // namespace stelmaran
