#include "world/town/InstancePopups.h"

#include "core/util/Saturating.h"
#include "data/AppInfo.h"
#include "data/DailyRewardBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/scene/Layout.h"
#include "items/ItemScreens.h"
#include "items/model/ItemRewardRef.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/use/ConsumableManager.h"
#include "net/ServerExtension.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "store/daily/DailyRewardWindow.h"
#include "store/model/NewsBook.h"
#include "store/promo/NewsWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/DialogBook.h"
#include "world/town/Instance.h"
#include "world/town/InstanceInterface.h"

namespace stelmaran {

namespace {

const ConsumableRef* ForcedConsumable(const ItemData& stack) {
  auto* consumable = dynamic_cast<const ConsumableRef*>(stack.itemRef());
  return consumable && consumable->forceConsume && stack.qty() > 0 ? consumable : nullptr;
}

void UseOne(const ConsumableRef& consumable, ConsumableManager::Callback then = {}) {
  ConsumableManager::instance().SetupConsumable(&consumable, 1);
  ConsumableManager::instance().DoUseConsumable(1, std::move(then));
}

void OnItemReward(const ServerObject& reply) {
  auto items = ItemData::listFromServerObject(reply);
  const ConsumableRef* forced = nullptr;
  for (auto& stack : items)
    if (auto* consumable = ForcedConsumable(stack)) forced = consumable;
  Character::Playing()->addItems(items);
  if (forced) return UseOne(*forced);
  if (!items.empty()) ItemScreens::ShowGift(items);
}

void DoItemReward(const ItemRewardRef& reward) {
  Current::project().request(CharacterDALC::instance().doItemReward(reward.id), OnItemReward);
}

// What sweeps the windows away is there before they go. At the end of a session they are gone, too.
bool IsCalledAway() {
  auto& windows = GameData::instance().windowGenerator;
  return Current::project().battle || (windows && windows->HasDialogByClass("BrawlRoomWindow"));
}

// A player who likes the game is first offered the store's page, one who doesn't the forums.
void DoRatingsFinishPopup(std::string_view link, bool swapped) {
  std::pair<std::string_view, void (*)()> first{LanguageLink::UI_RATE,
                                                [] { Current::windows().ShowPlatform(); }},
      second{LanguageLink::UI_FEEDBACK, [] { Current::windows().ShowForums(); }};
  if (swapped) std::swap(first, second);
  Current::windows().NewPromptMessageWindowBig({.title = Language::GetString(LanguageLink::GAME_NAME),
                                                .description = Language::GetString(link),
                                                .okLabel = Language::GetString(first.first),
                                                .cancelLabel = Language::GetString(second.first),
                                                .onConfirm = first.second,
                                                .onCancel = second.second});
}

void DoRatingsStartPopup() {
  std::string game = Language::GetString(LanguageLink::GAME_NAME);
  Current::windows().NewPromptMessageWindowBig(
      {.title = game,
       .description = Language::GetString(LanguageLink::FEEDBACK_QUESTION, {game}),
       .onConfirm = [] { DoRatingsFinishPopup(LanguageLink::FEEDBACK_QUESTION_YES_CONFIRM, false); },
       .onCancel = [] { DoRatingsFinishPopup(LanguageLink::FEEDBACK_QUESTION_NO_CONFIRM, true); }});
}

}  // namespace

bool InstancePopups::CheckTutorial() {
  auto& project = Current::project();
  if (!TutorialManager::CanShow() || Current::windows().GetDialogCountWithout({"DungeonUI"}) > 0)
    return false;
  if (project.dungeon || project.battle) return false;
  if (postponed && CheckPopups()) return true;
  if (Introduce(Tutorial::DAILY_REWARDS, GameRequirement::TYPE_DAILY_REWARDS) ||
      Introduce(Tutorial::NEWS, GameRequirement::TYPE_NEWS)) {
    project.CheckTutorialChanges();
    return true;
  }
  if ((place.instanceInterface && place.instanceInterface->CheckTutorial()) || CheckRatings()) return true;

  if (!place.offerwallChecked && AppInfo::DoCheckOfferwallCredits(Instance::FORCE_OFFERWALL)) {
    place.offerwallChecked = true;
    Instance::FORCE_OFFERWALL = false;
  }
  return place.instanceRef->type == InstanceRef::INSTANCE_TYPE_FISHING && project.DoDailyFishingRewardCheck();
}

// The flag is set also when there is nothing to show yet.
bool InstancePopups::Introduce(int step, int requirement) {
  auto& tutorial = Character::Playing()->tutorial;
  if (tutorial.GetState(step) || !VariableBook::GameRequirementMet(requirement)) return false;
  tutorial.SetState(step);
  return CheckPopups();
}

// Not for one who is on his way: the windows that are swept away then ask for what follows them.
bool InstancePopups::CheckPopups() {
  postponed = IsCalledAway();
  if (!TutorialManager::CanShow() || postponed || !Current::project().isIn(place.instanceRef->type))
    return false;
  auto& hero = *Character::Playing();
  for (int id : VariableBook::Get().CharacterBaseForceConsumableIds)
    UseIfForced(hero.inventory.getItem(id, ItemRef::ITEM_TYPE_CONSUMABLE, 1));
  if (hero.tutorial.GetState(Tutorial::DAILY_REWARDS) && CheckDailyReward()) return true;
  if (!hero.tutorial.GetState(Tutorial::NEWS)) return false;
  if (CheckNews()) return true;
  for (auto* stack : hero.inventory.GetItemsByType(ItemRef::ITEM_TYPE_CONSUMABLE))
    if (UseIfForced(stack)) return true;
  return DoCheckLoginRewards();
}

std::function<void()> InstancePopups::Again() {
  return [self = engine::Ref(this)] {
    if (self) self->CheckPopups();
  };
}

bool InstancePopups::CheckDailyReward() {
  using std::chrono::days;
  if (refusedGifts.contains(CharacterDALC::DAILY_REWARD)) return false;
  auto& hero = *Character::Playing();
  if (!DailyRewardBook::Lookup(Util::Sum(hero.dailyID, 1), hero.extraInfo.getDailyRewardStep().value_or("")))
    return false;
  auto today = floor<days>(ServerExtension::instance().GetDate());
  if (hero.dailyDate && floor<days>(*hero.dailyDate) >= today) return false;
  Current::windows().NewDailyRewardWindow(Again());
  return true;
}

bool InstancePopups::CheckNews() {
  std::string version = NewsBook::VERSION();
  if (NewsBook::size() == 0 || Current::device().newsVersion.get() == version) return false;
  if (NewsBook::VIEWED() == version) return false;
  NewsBook::SetViewed(version);
  // As it leaves: once it is gone, the tutorial would begin a story below the next.
  if (auto* window = Current::windows().NewNewsWindow())
    window->SCROLL_OUT_START.Add(this, [this](WindowsMain*) { CheckPopups(); });
  return true;
}

// One that the server has refused isn't tried again in this place.
bool InstancePopups::UseIfForced(const ItemData* stack) {
  auto* consumable = stack ? ForcedConsumable(*stack) : nullptr;
  if (!consumable || !beingUsed.insert(consumable->id).second) return false;
  UseOne(*consumable, [self = engine::Ref(this), consumable, had = stack->qty()] {
    if (!self) return;
    if (Character::Playing()->getItemQty(consumable) < had) self->beingUsed.erase(consumable->id);
    self->CheckPopups();
  });
  return true;
}

// ---- gifts

bool InstancePopups::DoCheckLoginRewards() {
  if (refusedGifts.contains(CharacterDALC::ITEM_REWARD)) return false;
  auto rewards = VariableBook::GetItemRewardsByType(ItemRewardRef::REWARD_TYPE_LOGIN);
  auto waiting = std::ranges::find_if(rewards, &ItemRewardRef::isAvailable);
  if (waiting == rewards.end()) return false;
  ExecuteRewardRef(**waiting);
  return true;
}

void InstancePopups::ExecuteRewardRef(const ItemRewardRef& reward) {
  auto* story = DialogBook::Lookup(reward.dialog);
  auto* popup = story ? Current::windows().NewDialogPopup(*story) : nullptr;
  if (!popup) return DoItemReward(reward);
  popup->CLEAR.Add(this, [&reward](DialogPopup*) { DoItemReward(reward); });
  // Swept away, it has cleared nothing, and comes again.
  popup->DESTROYED.Add(this, [this](WindowsMain*) { postponed |= IsCalledAway(); });
}

void InstancePopups::DoNBPDialog() {
  auto* story = DialogBook::Lookup(VariableBook::Get().nbpDialog.value_or(""));
  auto* popup = story ? Current::windows().NewDialogPopup(*story) : nullptr;
  if (!popup) return void(Current::windows().ShowNBP());
  popup->CLEAR.Add(this, [](DialogPopup*) { Current::windows().ShowNBP(); });
}

bool InstancePopups::CheckRatings() {
  auto& asked = Current::device().ratingsSeen;
  if (!AppInfo::allowRatings() || asked) return false;
  if (!VariableBook::GameRequirementMet(GameRequirement::TYPE_RATINGS_UNLOCK, false) ||
      VariableBook::GameRequirementMet(GameRequirement::TYPE_RATINGS_LOCK))
    return false;
  asked = true;
  DoRatingsStartPopup();
  return true;
}

}  // namespace stelmaran
