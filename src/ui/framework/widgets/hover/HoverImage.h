#pragma once
#include "ui/framework/widgets/hover/HoverBase.h"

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

}  // namespace stelmaran
