/*
 * Shows a number that pops on appearing or growing, and remembers the count while hidden.
 */
#include "ui/menu/tiles/TileBadge.h"

#include "core/util/Format.h"
#include "engine/motion/Tween.h"

namespace stelmaran {

using namespace engine;

void TileBadge::Show(bool show) {
  if (show && !object()->activeSelf()) Pop();
  object()->SetActive(show);
}

void TileBadge::SetCount(int count) { SetCount(count, Util::NumberFormat(count)); }

void TileBadge::SetCount(int count, const std::string& text) {
  countTxt->SetText(text);
  Vector2 size = object()->size();
  // Never narrower than it is high: at a height of 20, a text 8 wide needs 17 and gets 20, one 30
  // wide gets 39.
  object()->SetSize({std::max(size.y, std::ceil(countTxt->Preferred(Axis::Width)) + 9), size.y});
  if (count > std::exchange(shownCount, count) && object()->activeSelf()) Pop();
}

void TileBadge::Pop() {
  object()->SetLocalScale(0.3f);
  Tween::Scale(object(), {1, 1, 1}, 0.35f).Ease(Easing::OutBack);
}

}  // namespace stelmaran
