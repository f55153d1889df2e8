#pragma once
#include "ui/framework/widgets/HoverBase.h"

namespace stelmaran {

// One picture, its own or the first below, and a text that a layout may name.
class HoverImage : public HoverBase {
 public:
  void ForceInit();  // again, for another picture

 protected:
  void OnFirstFrame() override { ForceInit(); }

 private:
  COMPONENT(HoverImage, HoverBase, (texts, "textToBright"))
};

// The pictures and texts that a layout names.
class HoverImgTxtPreset : public HoverBase {
 public:
  void AddGrayscale() { SetShader("Shader/Grayscale"); }
  void RemoveGrayscale() { SetShader("UI/Default"); }

 private:
  void SetShader(std::string_view shader);
  COMPONENT(HoverImgTxtPreset, HoverBase, image, (texts, "text"))
};

// A single text that gets paler.
class HoverText : public HoverBase {
 public:
  void OnEnter() override {}
  void OnExit() override {}
  void ForceInit();
  void OnPointerEnter(const engine::PointerEvent&) override;
  void OnPointerExit(const engine::PointerEvent&) override;

 protected:
  void OnFirstFrame() override { ForceInit(); }

 private:
  COMPONENT(HoverText, HoverBase)
};

}  // namespace stelmaran
