/*
 * Declares the invasion window, the tile for a step on its bar, and the list of level bonuses it
 * opens. The window builds on the difficulty window and overrides what differs: the help text, the
 * wave choice and the community's points. It hands its event's levels to the list as a view.
 */
#pragma once
#include "data/language/LanguageLink.h"
#include "events/modes/DifficultyEventWindows.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

// A tier or a level on the bar of the community's points.
class InvasionEventTierTile : public engine::Component {
 public:
  // At either end of the bar the notch is hidden; current picks the colour of the number.
  void LoadDetails(int number, bool atAnEnd, bool current);

 private:
  Ref<Object> notch;
  Ref<Text> tierTxt;
  COMPONENT(InvasionEventTierTile, Component, notch, tierTxt)
};

// All players fight its waves together, and their points fill one bar.
class InvasionEventWindow : public DifficultyEventWindow {
 public:
  static InvasionEventWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails() { LoadMode(EventRef::EVENT_TYPE_INVASION); }

 private:
  // The cast is unchecked and relies on LoadDetails having loaded the invasion mode. A null
  // eventRef stays null, so callers test it first.
  const InvasionEventRef* invasion() const { return static_cast<const InvasionEventRef*>(eventRef); }
  bool segmented() const { return eventRef && eventRef->hasSegmentedRewards(); }
  std::string helpLink() const override {
    // The help text depends on the event of the moment, so it is asked for at the press and not
    // stored.
    return segmented() ? std::string(LanguageLink::INVASION_SEGMENTED_HELP_DESC)
                       : DifficultyEventWindow::helpLink();
  }
  int lootDifficulty() const override { return mode->difficulty.Get(); }
  void ShowEvent() override;
  void ShowStanding() override;
  std::string DifficultyText() const override;
  void OfferDifficulties() override;
  // Safe to call repeatedly, since it clears its earlier tiles first.
  void UpdateTierBar();
  void OnSegmentedBtn();

  Ref<Text> communityPointsTxt;
  Ref<RegularBarFill> tierBar;
  Ref<Object> tierTiles, segmentedHelpBtn;
  COMPONENT(InvasionEventWindow, DifficultyEventWindow, communityPointsTxt, tierBar, tierTiles,
            segmentedHelpBtn, OnSegmentedBtn)
};

// The bonuses of each level, beginning with the one that the community has reached. Levels are shown from 0.
class InvasionGameModifierListWindow : public WindowsMain {
 public:
  using Levels = std::span<const InvasionEventLevelRef>;
  static InvasionGameModifierListWindow* New(WindowGenerator& windows, Levels levels,
                                             int64_t communityPoints);
  void LoadDetails(Levels all, int64_t points);

 private:
  void Show(const InvasionEventLevelRef& level);
  void OnLevelDropdown();

  Ref<DropdownField> levelDropdown;
  Ref<GameModifierList> modifierList;
  Ref<Text> bonusesLabel;
  // A span owns nothing: the event's array of levels has to outlive this window, because the
  // dropdown reads it again at each press.
  Levels levels;
  // The id of a level, not its index; 0 until Show has run.
  int selectedLevel = 0;
  COMPONENT(InvasionGameModifierListWindow, WindowsMain, levelDropdown, modifierList, bonusesLabel,
            OnLevelDropdown)
};

}  // namespace stelmaran
