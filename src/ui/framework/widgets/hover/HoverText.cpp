/*
 * Notes both colours of the text before it gets paler, and writes them back when the pointer
 * leaves, on disabling or before another text is sought.
 */
#include "ui/framework/widgets/hover/HoverText.h"

#include "core/util/Interface.h"

namespace stelmaran {

using namespace engine;

void HoverText::ForceInit() {
  // Before the search, which may find another text and leave this one pale.
  Restore();
  image = object()->GetBelow<Text>(!object()->active());
  if (!image) SetEnabled(false);
}

void HoverText::OnPointerEnter(const PointerEvent&) {
  Log::Info("MOUSE ENTER");
  // A second enter would note the pale colours as the true ones.
  if (!image || before) return;
  before = {image->color, image->outlineColor};
  Util::adjustTextSaturation(image.get(), -0.3f);
}

void HoverText::OnPointerExit(const PointerEvent&) {
  Log::Info("MOUSE EXIT");
  Restore();
}

void HoverText::Restore() {
  auto colors = std::exchange(before, std::nullopt);
  if (!image || !colors) return;
  image->color = colors->letters;
  image->outlineColor = colors->outline;
}

}  // namespace stelmaran
