/*
 * Shows one node of an expedition zone with its rewards, the points gathered and the difficulties
 * on offer, and sends the entry. LoadDetails fills in what the node itself holds and then asks the
 * server for the progress. Until the answer comes the bar stands at 0, no difficulty is listed and
 * the enter button is off. The way in leads from OnEnterBtn through the choice of a team to
 * DoEventEnter, which may run a second time with the player's confirmation.
 */
#include "events/expedition/GvEEventZoneNodeWindow.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/expedition/GvEEventZoneWindow.h"
#include "events/model/GvEZoneRef.h"
#include "events/widgets/StandingPlate.h"
#include "net/areas/EventDALC.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

void GvENodeRewardsList::Bind(ItemIcon& icon, const Row& stack) {
  icon.SetItemData(*stack);
  icon.SetItemActionType(ItemActionBase::TYPE_NONE);
  icon.SetupItemComparision(true);
}

GvEEventZoneNodeWindow* GvEEventZoneNodeWindow::New(WindowGenerator& windows, const EventRef* event,
                                                    const GvEZoneNodeRef* node, WindowPlace place) {
  return windows.Open<GvEEventZoneNodeWindow>(windows.GVE, place, event, node);
}

void GvEEventZoneNodeWindow::LoadDetails(const EventRef* event, const GvEZoneNodeRef* node) {
  // The mode comes first, because the difficulty dropdown reads the saved choice from it.
  SetMode(EventRef::EVENT_TYPE_GVE);
  eventRef = event;
  nodeRef = node;
  topperTxt->SetText(node->name());
  landmark->sprite = AssetLoader::GetSpriteAsset(AssetURL::ZONE_NODE, node->asset);
  GvENodeRewardsList::Rows rewards;
  // The list takes shared pointers, so each reward gets an ItemData of its own.
  for (const auto& stack : node->rewards) rewards.push_back(std::make_shared<ItemData>(stack));
  rewardsList->StartList();
  rewardsList->SetItems(std::move(rewards));
  UpdateBonusDropdown();
  DoEventZoneNodeData();
  ListenForForward([this] { OnEnterBtn(); });
  CreateWindow();
}

// ---- the guild's progress

void GvEEventZoneNodeWindow::DoEventZoneNodeData() {
  // A request under way swallows any further one. Both the answer and the refusal have to clear
  // the flag, or refreshing would do nothing from then on.
  if (std::exchange(checkingData, true)) return;
  enterBtn->SetInteractable(false);
  UpdateProgressBar(0);
  // A highest difficulty of -1 lists nothing, as the loop there stops before its first turn.
  UpdateDifficultyDropdown(-1);
  refreshBtn->RestartRefreshTimer();
  Ask(GvEDALC::instance().doEventZoneNodeData(eventRef->id, nodeRef->nodeID),
      [this](auto& reply) { OnEventZoneNodeData(reply); },
      {.refused = [this](auto&) { checkingData = false; }, .loading = false});
}

void GvEEventZoneNodeWindow::OnEventZoneNodeData(const ServerObject& reply) {
  checkingData = false;
  auto progress = GvEEventZoneData::fromServerObject(reply);
  // The zone window shares in the fresh progress if it is open; otherwise there is no map to
  // update.
  if (auto* map = windows().GetDialogByClass<GvEEventZoneWindow>()) map->SetZoneData(progress);
  UpdateProgressBar(progress.getNodePoints(nodeRef->nodeID));
  UpdateDifficultyDropdown(reply.GetInt(Keys::EVENT_DIFFICULTY));
  enterBtn->SetInteractable(true);
}

void GvEEventZoneNodeWindow::UpdateProgressBar(int points) {
  // The bar stays within its goal: 130 points of 100 show as 100 / 100, and a negative number as
  // 0.
  points = std::max(0, std::min(points, nodeRef->points));
  auto* bar = progressBar->GetBelow<TimeBarColor>();
  bar->totalMaxValue = float(nodeRef->points);
  bar->currentValue = float(points);
  bar->ForceStart(false);
  bar->ShowColorWithoutTimer();
  bar->SetText(Util::NumberFormat(points) + " / " + Util::NumberFormat(nodeRef->points));
}

void GvEEventZoneNodeWindow::OnRefreshBtn() { DoEventZoneNodeData(); }

// ---- the difficulty

void GvEEventZoneNodeWindow::UpdateDifficultyDropdown(int highest) {
  int interval = VariableBook::Get().gveEventDifficultyIntervals;
  // A saved difficulty goes before the highest one. With nothing saved, the highest is preferred.
  int preferred = mode->difficulty.Get() > 0 ? mode->difficulty.Get() : highest;
  difficulties.clear();
  // Only multiples of the interval are offered, from the top down: a highest of 20 with an
  // interval of 5 gives 20, 15, 10 and 5, and a saved 10 is selected. The check for interval > 0
  // also keeps the remainder below from dividing by zero.
  for (int difficulty = highest; difficulty >= 1 && interval > 0; --difficulty) {
    if (difficulty % interval) continue;
    difficulties.push_back(difficulty);
    if (difficulty == preferred) selectedDifficulty = difficulty;
  }
  difficultyDropdown->Show(
      selectedDifficulty ? Util::NumberFormat(*selectedDifficulty) : StandingPlate::BLANK, highest < 1);
}

void GvEEventZoneNodeWindow::OnDifficultyDropdown() {
  std::vector<MyDropdownItemModel> choices;
  for (int difficulty : difficulties)
    choices.push_back({.id = difficulty, .title = Util::NumberFormat(difficulty)});
  Choose(Language::GetString(LanguageLink::UI_DIFFICULTY), choices, mode->difficulty.Get(),
         [this](auto& choice) {
           // The choice is kept twice: here for the next entry, and in the mode, from where
           // UpdateDifficultyDropdown takes it after a refresh.
           selectedDifficulty = choice.id;
           mode->difficulty.Set(choice.id);
           difficultyDropdown->Show(choice.title);
         });
}

// ---- the way in

void GvEEventZoneNodeWindow::OnEnterBtn() {
  if (DoAllowEnter()) ChooseTeam([this](auto& team) { DoEventEnter(team.members(), false); });
}

void GvEEventZoneNodeWindow::DoEventEnter(const TeammateData::List& team, bool confirm) {
  // Asked again although OnEnterBtn has done so, because choosing a team or confirming takes time
  // in which the answer can change.
  if (!DoAllowEnter()) return;
  // The optional is read without a check below, so an empty one has to stop here.
  if (!selectedDifficulty) return windows().ShowErrorCode(ErrorCode::NONE);
  GvEDALC::Entry entry{.nodeID = nodeRef->nodeID,
                       .difficulty = *selectedDifficulty,
                       .bonusID = GetSelectedBonusID(),
                       .confirm = confirm};
  // The callback copies the node's ID and so needs nothing from this window when it runs.
  auto remember = [node = entry.nodeID](auto&) { GameData::instance().recentGvENode = node; };
  // If a confirmation is needed, the last callback repeats the entry with the same team and
  // confirm set to true. It holds a copy of the team, since the reference ends with this call.
  AskToEnter(GvEDALC::instance().doEventEnter(entry, team), {.apply = remember}, {},
             [this, team] { DoEventEnter(team, true); });
}

void GvEEventZoneNodeWindow::OnChestBtn() { ShowPossibleLoot(nodeRef->zoneID, nodeRef->nodeID, 0); }

}  // namespace stelmaran
