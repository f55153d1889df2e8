#include "session/ProjectReturns.h"

#include "battle/Battle.h"
#include "core/D.h"
#include "core/util/Random.h"
#include "data/GameRequirement.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/Dungeon.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scene.h"
#include "items/ItemScreens.h"
#include "session/Feature.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/model/DialogBook.h"
#include "ui/model/TutorialRef.h"
#include "world/town/Instance.h"
#include "world/zones/map/ZoneCompletedWindow.h"

namespace stelmaran {

// ---- from a battle

void ProjectReturns::onCompleteBattle() {
  if (!battle) return;
  // Another may begin meanwhile, as when a friend accepts a duel. Then the way back is that one's.
  project().ChangeScene(
      "", "Battle",
      [this, ended = battle, type = battle->battleType()] {
        if (!battle || battle == ended) onCompleteBattleTransitionToggle(type);
      },
      [this, run = dungeon] {
        if (!battle && run) run->EndEncounter([this] { GoOnInDungeon(); });
      });
}

void ProjectReturns::onCompleteBattleTransitionToggle(int type) {
  auto follow = [this, type] { OnAdviceDialogWindowClosed(type); };
  if (dungeon) {
    PlayMusic(dungeon->dungeonRef->music, dungeon->musicPosition);
    dungeon->ShowDungeon(true);
    project().clearBattle();
    follow();
  } else {
    project().addInstance();
    if (instance) PlayMusic(instance->instanceRef->musicRef());
    windows()->ShowCurrencies(true);
    windows()->HideBattleUI();
    bool defeated = battle && battle->defeated();
    project().clearBattle();
    if (defeated && Current::device().defeatAdvices)
      ShowAdvice(follow);
    else
      follow();
  }
  project().showMenuContainer();
}

void ProjectReturns::GoOnInDungeon() {
  if (!dungeon) return;
  auto& room = dungeon->extension;
  bool completed = room.QueueContains(DungeonExtension::DUNGEON_COMPLETE);
  room.SetPaused(false);  // what happened meanwhile happens now
  if (!dungeon) return;
  if (dungeon->IsCleared()) return room.ShowCleared();
  if (character && character->autoPilot) return dungeon->CheckAutoPilot();
  if (completed && !dungeon->IsDead()) room.ShowComplete();
}

void ProjectReturns::OnAdviceDialogWindowClosed(int battleType) {
  if (battleType == Battle::TYPE_BRAWL && std::exchange(brawlRejoin, false)) return project().DoBrawlRejoin();
  if (auto* feature = Feature::Find(&Feature::battle, battleType)) project().Open(*feature);
}

// ---- advice for the defeated

void ProjectReturns::ShowAdvice(Call then) {
  auto* dialog = DialogBook::Lookup(randomAdviceLink());
  DialogPopup* popup = dialog ? windows()->NewDialogPopup(*dialog) : nullptr;
  if (!popup) return then();
  popup->CLEAR.Add(this, [this, then = std::move(then)](DialogPopup* told) {
    told->DESTROYED.Add(this, [then](WindowsMain*) { then(); });
  });
}

std::string ProjectReturns::randomAdviceLink() const {
  auto met = [](int type) { return VariableBook::GameRequirementMet(type); };
  auto reached = [](auto... types) {
    auto one = [](std::string_view type) {
      auto* tutorial = VariableBook::LookUpTutorial(type);
      return tutorial && (tutorial->areItemConditionsMet() || tutorial->isMinFlagConditionMet());
    };
    return (one(types) || ...);
  };
  using enum DialogBook::AdviceLink;
  std::vector suiting{advice_1, advice_3, advice_4, advice_5};
  auto add = [&](bool suits, std::initializer_list<DialogBook::AdviceLink> more) {
    if (suits) suiting.insert(suiting.end(), more);
  };
  add(character && character->hasAnySlotEmpty(), {advice_2});
  add(met(GameRequirement::TYPE_CRAFT), {advice_6, advice_8});
  add(met(GameRequirement::TYPE_GUILD) && character && !character->guildData, {advice_7});
  add(reached("runes_shop", "runes_craft"), {advice_9, advice_10, advice_11});
  add(reached("enchants_identify"), {advice_12, advice_13});
  add(met(GameRequirement::TYPE_FAMILIARS), {advice_14});
  add(met(GameRequirement::TYPE_FAMILIAR_STABLE), {advice_15});
  add(reached("augment_craft", "augment_shop"), {advice_16, advice_17});
  return DialogBook::LinkOf(suiting[size_t(Util::randomInt(0, int(suiting.size()) - 1))]);
}

// ---- from a dungeon

void ProjectReturns::OnCompleteDungeon() {
  if (!dungeon) return;
  dungeon->AvoidDestruction();
  project().ChangeScene(
      "", "Dungeon", [this] { OnCompleteDungeonTransitionToggle(); },
      [this] {
        if (dungeon && dungeon->extension.rewards.empty()) OnCompleteDungeonTransitionToggleCheck();
      });
}

void ProjectReturns::OnCompleteDungeonTransitionToggle() {
  if (battle) return OnCompleteDungeonTransitionToggleCheck();  // it began on the way out
  windows()->ShowCurrencies(true);
  windows()->HideBattleUI();
  if (!dungeon) return;
  dungeon->object()->SetActive(false);  // it lives a little longer, but the view is the town's
  if (dungeon->extension.rewards.empty()) return;
  auto* items =
      ItemScreens::ShowGift(dungeon->extension.rewards, Language::GetString(LanguageLink::UI_REWARDS));
  if (!items) return OnCompleteDungeonTransitionToggleCheck();
  bool rerun = dungeon->extension.rerunDungeon;
  if (rerun) HideLoading();  // it covers the way back in, but nobody could collect under it
  items->DESTROYED.Add(this, [this, rerun](WindowsMain*) {
    if (rerun && !battle) ShowLoading();
    OnCompleteDungeonTransitionToggleCheck();
  });
}

void ProjectReturns::OnCompleteDungeonTransitionToggleCheck() {
  if (!dungeon) return;
  int type = dungeon->dungeonType;
  bool defeated = dungeon->extension.defeated,
       rerun = dungeon->extension.rerunDungeon && !battle;  // which he has to finish first
  D::Log(fmt::format("OnCompleteDungeonTransitionToggleCheck dungeonRerun: {}", rerun));
  if (auto* camera = engine::Scene::FindComponent<engine::Camera>()) camera->background = {0, 0, 0, 1};
  if (!defeated && character) character->GetCurrentBoosters();
  if (rerun && character) character->RerunDungeon(*dungeon);
  project().clearDungeon();
  if (rerun) return;

  auto follow = [this, type, defeated] { ShowAfterZoneCompleted(type, defeated); };
  if (battle) return follow();
  if (defeated && Current::device().defeatAdvices) return ShowAdvice(follow);
  int highest = character ? character->zones.getHighestCompletedZoneID() : -1;
  if (type != Dungeon::TYPE_ZONE || character->lastZone == -1 || character->lastZone >= highest)
    return follow();
  WindowsMain* completed = windows()->NewZoneCompletedWindow(*character->zones.getHighestCompletedZoneRef());
  if (!completed) return follow();
  completed->DESTROYED.Add(this, [follow](WindowsMain*) { follow(); });
}

void ProjectReturns::ShowAfterZoneCompleted(int dungeonType, bool defeated) {
  bool prompted = project().busy() || project().checkTutorial();  // over a fight or its room nothing opens
  prompted |= project().CheckCharacter();                         // both run
  auto& root = GameData::instance();
  if (auto& node = root.lastNode(); node && character && character->zones.nodeIsCompleted(node->getNodeRef()))
    root.zoneWindowTween = true;
  if (!root.tutorialManager || TutorialShows() || prompted) return;
  if (dungeonType == Dungeon::TYPE_ZONE) return project().ShowZoneWindow(defeated);
  if (auto* feature = Feature::Find(&Feature::dungeon, dungeonType))
    project().Open(*feature, nullptr, std::exchange(root.recentGvENode, -1));
}

}  // namespace stelmaran
