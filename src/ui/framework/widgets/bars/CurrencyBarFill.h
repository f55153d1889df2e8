#pragma once
#include "engine/text/Text.h"

namespace stelmaran {

// The fill and label of a currency tile. Below its maximum, a currency that comes back by itself shows its
// amount and the time to the next one in turn.
class CurrencyBarFill : public engine::Component {
 public:
  static constexpr float TOGGLE_SECONDS = 4;
  int currencyType = 0;

  void Init();  // follows the hero from here on
  void UpdateInformation();
  void OnFocus() { ShowTime(true); }
  void OnLostFocus() { ShowTime(false); }
  void OnCurrencyChange() { UpdateInformation(); }
  void OnSecondsChange();
  void OnClick() {}  // the tile around it answers
  void UpdateBar(float current, float maximum);
  void StartToogleTimer();  // on phones, where nobody can point at it: the turns begin anew

  bool CanUpdate() const { return GetCurrencyCount() < GetCurrencyMax(); }
  int GetCurrencyCount() const;
  int GetCurrencyMax() const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  int GetCurrencySeconds() const;

 protected:
  void OnEnabled() override { StartRoutine(TakeTurns()); }

 private:
  engine::Routine TakeTurns();
  void ShowTime(bool show);

  engine::Ref<engine::Text> currencyText;
  float totalWidth = 0, height = 0;
  bool initialized = false, showingTime = false;
  COMPONENT(CurrencyBarFill, Component, currencyText, currencyType, OnClick)
};

}  // namespace stelmaran
