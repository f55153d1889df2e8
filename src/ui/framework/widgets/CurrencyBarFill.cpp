/*
 * Shows one currency of the hero as a bar with a number or the remaining time. The currency's type
 * picks a table row, which names the events to hear and the function that reads the amounts. Init
 * measures the full bar and subscribes; from then on, events lead to UpdateInformation, which
 * reads the hero afresh rather than keeping a copy. The showingTime flag chooses between time and
 * number.
 */
#include "ui/framework/widgets/CurrencyBarFill.h"

#include "core/Util.h"
#include "net/Project.h"
#include "startup/GameData.h"
#include "ui/framework/widgets/Bars.h"

namespace stelmaran {

using namespace engine;

namespace {

struct Amounts {
  int count = 0, max = 0, seconds = 0;
};
using Hero = const Character&;

struct Currency {
  int type;
  std::string_view event;       // of the hero, when the amount changes
  std::string_view eachSecond;  // none: it doesn't come back by itself
  Amounts (*of)(Hero hero);
};

// Types 1 and 2 give just a count, so their maximum and seconds stay 0: the bar is empty and the
// text is never a time.
constexpr Currency currencies[] = {
    {1, "CURRENCY_CHANGE", "", [](Hero h) { return Amounts{h.gold}; }},
    {2, "CURRENCY_CHANGE", "", [](Hero h) { return Amounts{h.credits}; }},
    {4, "ENERGY_CHANGE", "ENERGY_SECONDS_CHANGE",
     [](Hero h) {
       return Amounts{h.energy, h.energyMax, h.energySeconds};
     }},
    {5, "TICKETS_CHANGE", "TICKETS_SECONDS_CHANGE",
     [](Hero h) {
       return Amounts{h.tickets, h.ticketsMax, h.ticketsSeconds};
     }},
    {8, "SHARDS_CHANGE", "SHARDS_SECONDS_CHANGE",
     [](Hero h) {
       return Amounts{h.shards, h.shardsMax, h.shardsSeconds};
     }},
    {9, "TOKENS_CHANGE", "TOKENS_SECONDS_CHANGE",
     [](Hero h) {
       return Amounts{h.tokens, h.tokensMax, h.tokensSeconds};
     }},
    {10, "BADGES_CHANGE", "BADGES_SECONDS_CHANGE",
     [](Hero h) {
       return Amounts{h.badges, h.badgesMax, h.badgesSeconds};
     }},
    {13, "SEALS_CHANGE", "SEALS_SECONDS_CHANGE",
     [](Hero h) {
       return Amounts{h.extraInfo.seals, h.extraInfo.sealsMax, h.extraInfo.sealsSeconds};
     }},
};
constexpr int ENERGY = 4;

const Currency* FindCurrency(int type) {
  auto found = std::ranges::find(currencies, type, &Currency::type);
  return found == std::end(currencies) ? nullptr : found;
}

Character* FindHero() {
  auto& project = GameData::instance().PROJECT;
  // Null without a project or a character in it; Read then gives zeros, as it does for a type that
  // has no row.
  return project ? project->character.get() : nullptr;
}

Amounts Read(int type) {
  auto* currency = FindCurrency(type);
  auto* hero = FindHero();
  return currency && hero ? currency->of(*hero) : Amounts();
}

}  // namespace

int CurrencyBarFill::GetCurrencyCount() const { return Read(currencyType).count; }
int CurrencyBarFill::GetCurrencyMax() const { return Read(currencyType).max; }
int CurrencyBarFill::GetCurrencySeconds() const { return Read(currencyType).seconds; }

void CurrencyBarFill::Init() {
  // A second run would add the listeners twice and measure a bar that may already be shortened.
  if (std::exchange(initialized, true)) return;
  totalWidth = object()->size().x;
  height = object()->size().y;
  auto* currency = FindCurrency(currencyType);
  // The hero must exist by now, because later calls return above without subscribing.
  if (auto* hero = FindHero(); hero && currency) {
    hero->AddListener(currency->event, this, &CurrencyBarFill::UpdateInformation);
    if (!currency->eachSecond.empty())
      hero->AddListener(currency->eachSecond, this, &CurrencyBarFill::OnSecondsChange);
  }
  UpdateInformation();
}

void CurrencyBarFill::UpdateInformation() {
  if (!currencyText) return;
  auto [count, max, seconds] = Read(currencyType);
  // A full amount ends the time display. With 7 of 50 energy and 90 seconds left, the text is the
  // time while showingTime is set, else 7/50; at 50 of 50 it is the number again.
  if (count >= max) showingTime = false;
  std::string amount = Util::NumberFormat(count);
  if (currencyType == ENERGY) amount += "/" + Util::NumberFormat(max);
  currencyText->SetText(showingTime && seconds > 0 ? Util::TimeFormat(seconds) : amount);
  UpdateBar(float(count), float(max));
}

void CurrencyBarFill::UpdateBar(float current, float maximum) {
  // Until Init has measured the bar there is no full width to scale, so the size is left alone.
  if (initialized) object()->SetSize({BarWidth(current, maximum, totalWidth), height});
}

void CurrencyBarFill::ShowTime(bool show) {
  if (!CanUpdate()) return;
  showingTime = show;
  UpdateInformation();
}
void CurrencyBarFill::OnSecondsChange() {
  // While the number is shown, a passing second changes nothing on screen.
  if (showingTime) UpdateInformation();
}

void CurrencyBarFill::StartToogleTimer() {
  // Starting again replaces the running timer instead of adding a second one.
  CancelCalls("Toggle");
  CallLater("Toggle", TOGGLE_SECONDS, TOGGLE_SECONDS);
}

}  // namespace stelmaran
