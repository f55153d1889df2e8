/*
 * Dims a locked image or control to half opacity and stops its input; a null argument is ignored.
 */
#include "ui/framework/widgets/UIUtil.h"

#include "engine/ui/Selectable.h"

namespace stelmaran {

using namespace engine;

void UIUtil::LockImage(Image* image, bool locked) {
  if (!image) return;
  image->color.a = locked ? 0.5f : 1;
  image->catches = !locked;
}

void UIUtil::LockButton(Selectable* button, bool locked) {
  if (!button) return;
  button->SetInteractable(!locked);
  // Unlocking writes full opacity, whatever alpha an image had before.
  for (auto* image : button->object()->GetAllBelow<Image>(true)) image->color.a = locked ? 0.5f : 1;
}

}  // namespace stelmaran
