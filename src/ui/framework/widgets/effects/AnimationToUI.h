#pragma once
#include <string_view>
#include "engine/scene/Object.h"

namespace stelmaran {

// Puts the interface's version of a figure far out of sight, for a camera to film: each beside the last.
class AnimationToUI {
 public:
  static constexpr float SPACE = 1000;
  static constexpr std::string_view UI_PREFIX = "UI_", UI_FOLDER = "/ui/";

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // "fx/ring" is "fx/ui/UI_ring". None when there is no such asset.
  static engine::Object* GetImageForAsset(std::string_view path);

 private:
  static inline int count = 0;
};

}  // namespace stelmaran
