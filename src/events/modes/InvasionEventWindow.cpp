/*
 * Draws the community's progress in an invasion as a bar with a tile at each step, and offers the
 * waves and the level bonuses. A new standing or a changed event leads to ShowStanding, which
 * rebuilds the bar from scratch. An event with levels is drawn by them, otherwise by its reward
 * tiers. The second window starts at the level the points have reached and lets the player look
 * through the rest.
 */
#include "events/modes/InvasionEventWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

std::string LevelTitle(const InvasionEventLevelRef& level) {
  // Level ids start at 1 but are shown from 0, so id 1 reads as level 0 and id 4 as level 3.
  return Language::GetString(LanguageLink::UI_LEVEL_COUNT, {std::to_string(level.id - 1)});
}

}  // namespace

void InvasionEventTierTile::LoadDetails(int number, bool atAnEnd, bool current) {
  notch->SetActive(!atAnEnd);
  tierTxt->SetText(Util::colorString(Util::NumberFormat(number), current ? "#00FF00" : "#999999"));
}

InvasionEventWindow* InvasionEventWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<InvasionEventWindow>(windows.INVASION, place);
}

void InvasionEventWindow::ShowEvent() {
  DifficultyEventWindow::ShowEvent();
  segmentedHelpBtn->SetActive(segmented());
}

void InvasionEventWindow::ShowStanding() {
  DifficultyEventWindow::ShowStanding();
  communityPointsTxt->SetText(standing.communityPoints < 1
                                  ? StandingPlate::BLANK
                                  : Util::NumberFormat(standing.communityPoints, false));
  UpdateTierBar();
}

void InvasionEventWindow::UpdateTierBar() {
  // Tiles from the last call are removed and the bar is emptied before the event is tested, so
  // nothing old remains when there is no event.
  for (Object* tile : tierTiles->childList()) tile->Destroy();
  tierBar->UpdateBarByPerc(0);
  if (!eventRef) return;
  const InvasionEventRef& event = *invasion();
  int64_t reached = standing.communityPoints;
  double full = 0;  // points
  // Captures full by reference, and positions depend on it, so both branches below set it before
  // placing a tile.
  auto place = [&](const auto& step, int number, bool isEnd, bool isCurrent) {
    Object* tile = engine::Layout::Open("ui/invasion/InvasionEventTierTile", tierTiles.get());
    tile->Get<InvasionEventTierTile>()->LoadDetails(number, isEnd, isCurrent);
    tile->SetAnchoredPosition({BarWidth(double(step.points), full, tierTiles->size().x), 0});
  };
  if (auto* last = event.GetLastLevelRef()) {
    full = double(last->points);
    auto *first = event.GetFirstLevelRef(), *current = event.GetLevelRef(reached);
    // The ends and the current level are told apart by address, so the loop variable must stay a
    // reference; a copy would match none of them. The level with id 1 gets no tile, and id 2 is
    // numbered 1.
    for (const auto& level : event.levels)
      if (level.id != 1) place(level, level.id - 1, &level == first || &level == last, &level == current);
  } else if (auto* top = event.GetLastTierRef()) {
    full = top->points;
    auto *first = event.GetFirstTierRef(), *current = event.GetTierRef(reached);
    for (const auto& tier : event.tierRewards)
      place(tier, tier.id, &tier == first || &tier == top, &tier == current);
  }
  // With neither levels nor tiers, or a last step at 0 points, full is 0 and the bar stays empty
  // instead of being measured against zero.
  if (full > 0) tierBar->UpdateBar(double(reached), full);
}

std::string InvasionEventWindow::DifficultyText() const {
  return standing.difficulty < 1 ? StandingPlate::BLANK : Util::NumberFormat(difficultySelected);
}

void InvasionEventWindow::OfferDifficulties() {
  std::vector<MyDropdownItemModel> waves;
  // The highest wave comes first: a difficulty of 3 offers 3, 2, 1. Below 1 the list is empty.
  for (int wave = standing.difficulty; wave >= 1; --wave)
    waves.push_back({.id = wave, .title = Util::NumberFormat(wave)});
  Choose(Language::GetString(LanguageLink::UI_DIFFICULTY), waves, difficultySelected,
         [this](auto& wave) { SelectDifficulty(wave.id); });
}

void InvasionEventWindow::OnSegmentedBtn() {
  // invasion() is null without an event; segmented() tests for that before the levels are read.
  if (segmented()) windows().NewInvasionGameModifierListWindow(invasion()->levels, standing.communityPoints);
}

// ---- its bonuses

InvasionGameModifierListWindow* InvasionGameModifierListWindow::New(WindowGenerator& windows, Levels levels,
                                                                    int64_t communityPoints) {
  return windows.Open<InvasionGameModifierListWindow>(windows.INVASION, {}, levels, communityPoints);
}

void InvasionGameModifierListWindow::LoadDetails(Levels all, int64_t points) {
  levels = all;
  bonusesLabel->SetText(Language::GetString(LanguageLink::UI_BONUSES) + ":");
  levelDropdown->Lock();
  if (!levels.empty()) {
    const InvasionEventLevelRef* reached = &levels.front();
    // The last level that passes wins, which relies on levels in rising order of points. With
    // steps at 0, 100 and 300, 150 points give the second. The other condition keeps the first
    // level when points equal its own, even if a later level asks for the same number. Points
    // below every step leave the first one too.
    for (const auto& level : levels)
      if (points >= level.points && points != levels.front().points) reached = &level;
    Show(*reached);
  }
  CreateWindow();
}

void InvasionGameModifierListWindow::Show(const InvasionEventLevelRef& level) {
  selectedLevel = level.id;
  levelDropdown->Show(LevelTitle(level));
  modifierList->SetModifiers(level.modifiers);
}

void InvasionGameModifierListWindow::OnLevelDropdown() {
  std::vector<MyDropdownItemModel> choices;
  for (const auto& level : levels) choices.push_back({.id = level.id, .title = LevelTitle(level)});
  // The result of find is used unchecked, which holds because the choices were built from the same
  // levels.
  Choose(Language::GetString(LanguageLink::UI_LEVEL), choices, selectedLevel,
         [this](auto& choice) { Show(*std::ranges::find(levels, choice.id, &InvasionEventLevelRef::id)); });
}

}  // namespace stelmaran
