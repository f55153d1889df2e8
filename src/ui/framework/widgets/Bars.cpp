/*
 * Scales a fill to its value and writes a count with its total.
 */
#include "ui/framework/widgets/Bars.h"

#include "core/Util.h"

namespace stelmaran {

void RegularBarFill::Init() {
  image = Get<engine::Image>();
  // The full size is read from the layout, so this must run before the first update; run again on
  // a shortened bar, it would take the short width as full.
  totalWidth = object()->size().x;
  height = object()->size().y;
}

void RegularBarFill::UpdateBar(double current, double maximum) {
  // In a bar 200 wide, 30 of 120 gives 50, and 150 of 120 stops at 200.
  object()->SetSize({BarWidth(current, maximum, totalWidth), height});
}
void RegularBarFill::UpdateBar(float current, float maximum) {
  object()->SetSize({BarWidth(current, maximum, totalWidth), height});
}
void RegularBarFill::UpdateBarByPerc(float part) { object()->SetSize({totalWidth * part, height}); }

void CountBar::LoadDetails(int current, int total) {
  this->current = current;
  this->total = total;
  DoUpdate();
}
void CountBar::SetCurrent(int current, bool update) {
  this->current = current;
  if (update) DoUpdate();
}
void CountBar::SetTotal(int total, bool update) {
  this->total = total;
  if (update) DoUpdate();
}
void CountBar::DoUpdate() {
  auto text = Util::NumberFormat(current);
  countTxt->SetText(total < 2 ? text : fmt::format("{} / {}", text, Util::NumberFormat(total)));
}

}  // namespace stelmaran
