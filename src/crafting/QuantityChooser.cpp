/*
 * Keeps a chosen quantity within its range and shows it between four buttons. The buttons and the
 * repeating routine all change it through SetQty, which limits the value, updates the buttons and
 * raises CHANGE, even when the value stays the same.
 */
#include "crafting/QuantityChooser.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"

namespace stelmaran {

void QuantityChooser::SetRange(int most, int first) {
  qtyMax = most;
  minBtn->object()->GetBelow<Text>()->SetText(Util::NumberFormat(1));
  maxBtn->object()->GetBelow<Text>()->SetText(Util::NumberFormat(most));
  SetQty(first);
}

void QuantityChooser::SetQty(int wanted) {
  // The upper limit is applied last, so it wins over the 1 when qtyMax is 0.
  chosen = std::min(std::max(wanted, 1), qtyMax);
  qtyTxt->SetText(Util::NumberFormat(chosen));
  for (auto& button : {minBtn, minusBtn}) Util::SetButton(button.get(), chosen > 1);
  for (auto& button : {maxBtn, plusBtn}) Util::SetButton(button.get(), chosen < qtyMax);
  CHANGE.Raise();
}

void QuantityChooser::OnLimitBtn(Object* button) { SetQty(button == maxBtn->object() ? qtyMax : 1); }

void QuantityChooser::OnPlusMinusBtnDown(Object* button) {
  // A new press ends a repeat that may still be running, so two never step the quantity at once.
  StopRoutines();
  int direction = button == plusBtn->object() ? 1 : -1;
  if (direction > 0 ? chosen >= qtyMax : chosen <= 1) return;
  engine::Pointers::Used().Raise();
  if (!repeats) return SetQty(chosen + direction);
  StartRoutine(Repeat(direction * (engine::Input::IsControlHeld() ? 10 : 1)));
}

engine::Routine QuantityChooser::Repeat(int step) {
  // The first step comes at once, the next after 150 ms, then 145, and so on down to 5.
  for (int delay = REPEAT_DELAY_MAX;; delay = std::max(delay - REPEAT_DELAY_CHANGE, REPEAT_DELAY_MIN)) {
    SetQty(chosen + step);
    // Tested after the step, so that plus can start from 1. A step of 10 from 95 with a most of 99
    // is limited to 99 and ends here.
    if (chosen == 1 || chosen == qtyMax) co_return;
    co_await engine::Seconds(delay / 1000.0);
  }
}

}  // namespace stelmaran
