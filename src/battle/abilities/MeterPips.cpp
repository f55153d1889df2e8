/*
 * Turns an ability's cost into a number of pips and sizes and colours the images that show them.
 * SetTile stores the count, which SetColor later reads to choose the pips that twinkle.
 */
#include "battle/abilities/MeterPips.h"

#include "battle/model/AbilityRef.h"
#include "data/VariableBook.h"

namespace stelmaran {

int MeterPips::CountFor(const AbilityRef& ability) {
  int full = VariableBook::Get().battleMeterMax;
  // With a full meter of 100, a cost of 50 gives 2 pips and a cost of 150 gives 6.
  return full > 0 ? int(std::nearbyint(float(ability.meterCost()) / float(full) * PIPS_OF_A_METER)) : 0;
}

// The three pictures repeat a single pip over the width of the row.
void MeterPips::SetTile(int count) {
  qty = count;
  notch->object()->SetActive(qty > 0);
  fill->object()->SetActive(qty > 0);
  overFill->object()->SetActive(qty > PIPS_OF_A_METER);
  engine::Vector2 pip = notch->sprite->size;
  // Six pips make the row four wide and the overfill two; zero still keeps the width of one.
  object()->SetSize({pip.x * float(std::clamp(qty, 1, PIPS_OF_A_METER)), pip.y});
  overFill->object()->SetSize({pip.x * float(std::clamp(qty - PIPS_OF_A_METER, 0, PIPS_OF_A_METER)), pip.y});
}

void AbilityTileOverlay::SetTile(int count) {
  MeterPips::SetTile(count);
  SetColor(true);
}

void AbilityTileOverlay::SetColor(bool on) {
  fill->color = on ? fillColor : fillColorDisabled;
  overFill->color = on ? overFillColor : overFillColorDisabled;
  notch->color = on ? engine::Color() : engine::Color{0.5f, 0.5f, 0.5f};
  for (int i = 0; i < std::ssize(notchesAnimation); ++i) notchesAnimation[i]->SetActive(on && i < qty);
}

}  // namespace stelmaran
