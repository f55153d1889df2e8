/*
 * Passes an arrow's click to the list above its row; outside a list nothing happens.
 */
#include "ui/framework/widgets/SwapControl.h"

#include "engine/ui/list/ListView.h"

namespace stelmaran {

void SwapControl::ClickButtonSwap(bool toUp) {
  if (auto* list = object()->GetAbove<engine::ListView>())
    list->object()->Send(toUp ? "SwapUp" : "SwapDown", object());
}

}  // namespace stelmaran
