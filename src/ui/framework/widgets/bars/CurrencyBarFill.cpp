/*
 * Reads the playing hero's holding of one currency and shows it as a bar width and a label. Init
 * measures the full size, then listens to the amount and, where there is a refill, to its seconds.
 * Both events lead to UpdateInformation, which reads everything afresh. Focus and the TakeTurns
 * loop switch showingTime, which picks between time and amount.
 */
#include "ui/framework/widgets/bars/CurrencyBarFill.h"

#include "character/model/Purse.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "items/model/goods/CurrencyBook.h"
#include "session/Project.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

using namespace engine;

namespace {

struct Amounts {
  int count = 0, max = 0, seconds = 0;  // no maximum: it doesn't come back by itself
};

Amounts Read(int currency) {
  auto* purse = Purse::Find(&Purse::currency, currency);
  auto* hero = Character::Playing();
  if (!purse || !hero) return {};
  const Refill* refill = purse->refill(*hero);
  // Without a refill, max and seconds stay 0, so CanUpdate refuses any switch to the time.
  return refill ? Amounts{*refill, refill->max(), refill->seconds()} : Amounts{purse->CountOf(*hero)};
}

}  // namespace

int CurrencyBarFill::GetCurrencyCount() const { return Read(currencyType).count; }
int CurrencyBarFill::GetCurrencyMax() const { return Read(currencyType).max; }
int CurrencyBarFill::GetCurrencySeconds() const { return Read(currencyType).seconds; }

void CurrencyBarFill::Init() {
  // A second run would add the listeners again and take an already shortened bar for the full
  // width.
  if (std::exchange(initialized, true)) return;
  totalWidth = object()->size().x;
  height = object()->size().y;
  auto* purse = Purse::Find(&Purse::currency, currencyType);
  if (auto* hero = Character::Playing(); hero && purse) {
    hero->AddListener(purse->amount(*hero).event, this, &CurrencyBarFill::OnCurrencyChange);
    if (auto* refill = purse->refill(*hero))
      hero->AddListener(refill->secondsEvent(), this, &CurrencyBarFill::OnSecondsChange);
  }
  UpdateInformation();
  StartToogleTimer();
}

void CurrencyBarFill::UpdateInformation() {
  if (!currencyText) return;
  auto [count, max, seconds] = Read(currencyType);
  // At the maximum there is nothing to wait for, so the label falls back to the amount.
  if (count >= max) showingTime = false;
  std::string amount = Util::NumberFormat(count);
  if (currencyType == CurrencyRef::CURRENCY_ENERGY) amount += "/" + Util::NumberFormat(max);
  currencyText->SetText(showingTime && seconds > 0 ? Util::TimeFormat(seconds) : amount);
  UpdateBar(float(count), float(max));
}

void CurrencyBarFill::UpdateBar(float current, float maximum) {
  // Before Init the full width is still 0 and the bar would collapse. Afterwards 30 of 120 on a
  // bar 200 wide gives 50.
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
  // Two loops at once would both flip showingTime and spoil the turns.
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
