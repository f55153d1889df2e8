/*
 * Counts the holder's direct children afresh in each frame; without a holder it writes 0.
 */
#include "ui/framework/widgets/EntitiesCount.h"

#include "engine/text/Text.h"

namespace stelmaran {

void EntitiesCount::OnFrame() {
  if (auto* text = Get<engine::Text>()) text->SetText(std::to_string(holder ? holder->childCount() : 0));
}

}  // namespace stelmaran
