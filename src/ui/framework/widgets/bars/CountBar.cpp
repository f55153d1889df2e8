/*
 * Formats a count, with its total when that is 2 or more, into one label.
 */
#include "ui/framework/widgets/bars/CountBar.h"

#include "core/util/Format.h"

namespace stelmaran {

void CountBar::LoadDetails(int current, int total) {
  // No redraw yet: SetTotal draws once both numbers are in.
  SetCurrent(current, false);
  SetTotal(total);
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
