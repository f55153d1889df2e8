#pragma once
#include "core/Util.h"

namespace stelmaran {

// The booster that rewarded videos fill, and its paid sister, the VIP booster.
struct AdGor {
  static constexpr std::string_view VIPGOR_NAMEPLATE_COLOR = "f7b614";
  static std::string GetNameplateColorString(std::string_view text) {
    return Util::colorString(text, VIPGOR_NAMEPLATE_COLOR);
  }
};

}  // namespace stelmaran
