#pragma once
#include "character/model/teams/TeammateData.h"
#include "events/modes/EventModeWindow.h"

namespace stelmaran {

// A mode that a team enters at a difficulty.
class DifficultyEventWindow : public EventModeWindow {
 protected:
  void ShowEvent() override;
  void ShowStanding() override;
  virtual std::string DifficultyText() const = 0;
  virtual void OfferDifficulties() = 0;
  virtual int lootDifficulty() const { return difficultySelected; }
  void SelectDifficulty(int difficulty);

  int difficultySelected = 0;

 private:
  void WireButtons() override;
  void Play() override;
  bool DoAllowEnter();  // and only at a difficulty
  void DoEventEnter(const TeammateData::List& team);
  void OnDifficultyDropdown();
  void OnChestBtn();

  Ref<DropdownField> difficultyDropdown;
  Ref<Button> chestBtn;
  COMPONENT(DifficultyEventWindow, EventModeWindow, difficultyDropdown, chestBtn)
};

// Its difficulties lie in tiers, each in the colour of a rarity: the player picks a range, then a number.
class TieredEventWindow : public DifficultyEventWindow {
  std::string DifficultyText() const override;
  void OfferDifficulties() override;
  void OfferRange(EventRange range);

  COMPONENT(TieredEventWindow, DifficultyEventWindow)
};

class RiftEventWindow : public TieredEventWindow {
 public:
  static RiftEventWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails() { LoadMode(EventRef::EVENT_TYPE_RIFT); }
  COMPONENT(RiftEventWindow, TieredEventWindow)
};

class GauntletEventWindow : public TieredEventWindow {
 public:
  static GauntletEventWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails() { LoadMode(EventRef::EVENT_TYPE_GAUNTLET); }
  COMPONENT(GauntletEventWindow, TieredEventWindow)
};

}  // namespace stelmaran
