#include "ui/framework/widgets/bars/CurrencyBarFill.h"

#include "core/Util.h"
#include "data/AppInfo.h"
#include "session/Project.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

using namespace engine;

namespace {

struct Amounts {
  int count = 0, max = 0, seconds = 0;  // no maximum: it doesn't come back by itself
};

constexpr int ENERGY = 4;

// What the hero's events begin with.
constexpr std::pair<int, std::string_view> events[] = {{1, "CURRENCY"}, {2, "CURRENCY"}, {ENERGY, "ENERGY"},
                                                       {5, "TICKETS"},  {8, "SHARDS"},   {9, "TOKENS"},
                                                       {10, "BADGES"},  {13, "SEALS"}};

Amounts Of(const Refill& refill) { return {refill, refill.max(), refill.seconds()}; }

Amounts Read(int type) {
  auto* hero = Character::Playing();
  if (!hero) return {};
  switch (type) {
    case 1:
      return {hero->gold};
    case 2:
      return {hero->credits};
    case ENERGY:
      return Of(hero->energy);
    case 5:
      return Of(hero->tickets);
    case 8:
      return Of(hero->shards);
    case 9:
      return Of(hero->tokens);
    case 10:
      return Of(hero->badges);
    case 13:
      return Of(hero->extraInfo.seals);
  }
  return {};
}

}  // namespace

int CurrencyBarFill::GetCurrencyCount() const { return Read(currencyType).count; }
int CurrencyBarFill::GetCurrencyMax() const { return Read(currencyType).max; }
int CurrencyBarFill::GetCurrencySeconds() const { return Read(currencyType).seconds; }

void CurrencyBarFill::Init() {
  if (std::exchange(initialized, true)) return;
  totalWidth = object()->size().x;
  height = object()->size().y;
  auto* hero = Character::Playing();
  for (auto [type, event] : events) {
    if (type != currencyType || !hero) continue;
    hero->AddListener(fmt::format("{}_CHANGE", event), this, &CurrencyBarFill::OnCurrencyChange);
    hero->AddListener(fmt::format("{}_SECONDS_CHANGE", event), this, &CurrencyBarFill::OnSecondsChange);
  }
  UpdateInformation();
  StartToogleTimer();
}

void CurrencyBarFill::UpdateInformation() {
  if (!currencyText) return;
  auto [count, max, seconds] = Read(currencyType);
  if (count >= max) showingTime = false;
  std::string amount = Util::NumberFormat(count);
  if (currencyType == ENERGY) amount += "/" + Util::NumberFormat(max);
  currencyText->SetText(showingTime && seconds > 0 ? Util::TimeFormat(seconds) : amount);
  UpdateBar(float(count), float(max));
}

void CurrencyBarFill::UpdateBar(float current, float maximum) {
  if (initialized) object()->SetSize({BarWidth(current, maximum, totalWidth), height});
}

void CurrencyBarFill::ShowTime(bool show) {
  if (!CanUpdate()) return;
  showingTime = show;
  UpdateInformation();
}
void CurrencyBarFill::OnSecondsChange() {
  if (showingTime) UpdateInformation();
}

void CurrencyBarFill::StartToogleTimer() {
  if (!AppInfo::IsMobile() || !running()) return;
  StopRoutines();
  StartRoutine(TakeTurns());
}

Routine CurrencyBarFill::TakeTurns() {
  for (;;) {
    co_await Seconds(TOGGLE_SECONDS);
    ShowTime(!showingTime);
  }
}

}  // namespace stelmaran
