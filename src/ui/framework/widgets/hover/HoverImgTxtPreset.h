#pragma once
#include "ui/framework/widgets/hover/HoverBase.h"

namespace stelmaran {

// Brightens the pictures and texts that a layout names.
class HoverImgTxtPreset : public HoverBase {
 public:
  // ---- The game's own interface names these too, but nobody in the game calls them.
  void AddGrayscale() { SetShader("Shader/Grayscale"); }
  void RemoveGrayscale() { SetShader("UI/Default"); }

 private:
  void SetShader(std::string_view shader);
  COMPONENT(HoverImgTxtPreset, HoverBase, image, (texts, "text"))
};

}  // namespace stelmaran
