/*
 * Turns a comparison label into a sprite, then shows the marker at the size of that sprite, or
 * hides it when there is none.
 */
#include "items/icon/ItemCompareWidget.h"

namespace stelmaran {

void ItemCompareWidget::SetCompare(std::string_view newLabel) {
  // Stored even if nothing below matches, so currentLabel returns it.
  label = newLabel;
  if (label == COMPARE_BETTER) marker->sprite = better;
  if (label == COMPARE_WORSE) marker->sprite = worse;
  if (label == COMPARE_EQUIPPED) marker->sprite = equipped;
  if (label == COMPARE_COSMETIC) marker->sprite = cosmetic;
  if (label == COMPARE_EQUAL) marker->sprite = nullptr;
  marker->object()->SetActive(bool(marker->sprite));
  if (marker->sprite) marker->object()->SetSizeDelta(marker->sprite->size);
}

}  // namespace stelmaran
