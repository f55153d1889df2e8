/*
 * Sets a shader on the named pictures, passing over those that are gone.
 */
#include "ui/framework/widgets/hover/HoverImgTxtPreset.h"

namespace stelmaran {

void HoverImgTxtPreset::SetShader(std::string_view shader) {
  for (auto& one : image)
    if (one) engine::Material::Own(one->material).SetShader(shader);
}

}  // namespace stelmaran
