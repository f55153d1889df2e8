/*
 * Chooses what the hover effects act on and changes its colours; without a picture or text to act
 * on, ForceInit switches the component off.
 */
#include "ui/framework/widgets/HoverImage.h"

#include "core/util/Interface.h"

namespace stelmaran {

using namespace engine;

void HoverImage::ForceInit() {
  image = {object()->GetBelow<Image>()};
  if (!image[0]) SetEnabled(false);
}

void HoverImgTxtPreset::SetShader(std::string_view shader) {
  // Passes the present alpha along with the shader.
  for (auto& one : image)
    if (one) Util::AddGrayscale(one.get(), shader, one->color.a);
}

void HoverText::ForceInit() {
  texts = {object()->GetBelow<Text>()};
  if (!texts[0]) SetEnabled(false);
}
void HoverText::OnPointerEnter(const PointerEvent&) {
  // A relative step that OnPointerExit takes back, so the two must come in pairs.
  if (!texts.empty()) Util::adjustTextSaturation(texts[0].get(), -0.3f);
}
void HoverText::OnPointerExit(const PointerEvent&) {
  if (!texts.empty()) Util::adjustTextSaturation(texts[0].get(), 0.3f);
}

}  // namespace stelmaran
