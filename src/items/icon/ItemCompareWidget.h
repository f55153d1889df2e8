#pragma once
#include "engine/ui/Image.h"

namespace stelmaran {

// The marker on icons and stat lines that tells better from worse.
class ItemCompareWidget : public engine::Component {
 public:
  static constexpr std::string_view COMPARE_BETTER = "+", COMPARE_EQUAL = "=", COMPARE_WORSE = "-",
                                    COMPARE_EQUIPPED = "E", COMPARE_COSMETIC = "cosmetic";
  static std::string_view LabelOf(int64_t difference) {
    return difference == 0 ? COMPARE_EQUAL : difference < 0 ? COMPARE_WORSE : COMPARE_BETTER;
  }

  void SetCompare(int64_t difference) { SetCompare(LabelOf(difference)); }
  void SetCompare(std::string_view label);  // an unknown one keeps the marker
  const std::string& currentLabel() const { return label; }

 private:
  engine::SpriteRef better, worse, equipped, cosmetic;
  engine::Ref<engine::Image> marker;
  std::string label;
  COMPONENT(ItemCompareWidget, engine::Component, better, worse, equipped, cosmetic, marker)
};

}  // namespace stelmaran
