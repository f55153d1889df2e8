/*
 * Shows the outcome and the gains of a battle, and refuses to close until Reveal has run.
 */
#include "battle/results/BattleResultsWindowOld.h"

#include "character/model/Character.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/CurrencyBook.h"

namespace stelmaran {

void BattleResultsWindowOld::LoadDetails(bool victory, int64_t exp, int gold, const ItemData::List& items) {
  topperTxt->SetText(
      Language::GetString(victory ? LanguageLink::BATTLE_VICTORY : LanguageLink::BATTLE_DEFEAT));
  results->LoadGains(0, exp, gold, items);
  results->LEVELED_UP.Add(this, [] {  // without asking the server
    Character& hero = *Character::Playing();
    // Fills the energy up to its maximum: at 45 of 60, 15 are added. At or above the maximum
    // nothing is.
    int missing = hero.energy.max() - hero.energy;
    if (missing > 0) hero.addItem({CurrencyBook::Lookup(CurrencyRef::CURRENCY_ENERGY), missing});
  });
  if (victory) PlayVictoryMusic(*this);
  ListenForForward([this] { OnClose(); });
  // Until then a forward press reaches OnClose but has no effect.
  CallLater("Reveal", AppInfo::TESTING ? 1 / 6.f : 0.5f);
  CreateWindow({.closeWord = true});
}

void BattleResultsWindowOld::Reveal() {
  closeable = true;
  results->StartCounting(true);
}

void BattleResultsWindowOld::OnClose() {
  // Clearing the flag here makes a second press do nothing, so COMPLETE is raised once for each
  // Reveal.
  if (!std::exchange(closeable, false)) return;
  COMPLETE.Raise(this);
  WindowsMain::OnClose();
}

}  // namespace stelmaran
