#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// Drawn everywhere but on the ShapeMask above them: that cuts a hole through them.
class CutoutMaskImage : public engine::Image {
 public:
  CutoutMaskImage() { maskMode = engine::MaskMode::Outside; }
  COMPONENT(CutoutMaskImage, Image)
};
class CutoutMaskText : public engine::Text {
 public:
  CutoutMaskText() { maskMode = engine::MaskMode::Outside; }
  COMPONENT(CutoutMaskText, Text)
};

}  // namespace stelmaran
