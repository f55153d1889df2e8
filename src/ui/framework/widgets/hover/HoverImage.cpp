/*
 * Takes a single picture for the hover and disables itself without one.
 */
#include "ui/framework/widgets/hover/HoverImage.h"

namespace stelmaran {

void HoverImage::ForceInit() {
  image = {object()->GetBelow<engine::Image>(!object()->active())};
  if (!image[0]) SetEnabled(false);
}

}  // namespace stelmaran
