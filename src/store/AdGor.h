#pragma once
#include "core/Util.h"

namespace stelmaran {

// The booster that rewarded videos fill, and its paid sister, the VIP booster.
struct AdGor {
  static constexpr std::string_view VIPGOR_NAMEPLATE_COLOR = "f7b614";
  static std::string GetNameplateColorString(std::string_view text) {
    return Util::colorString(text, VIPGOR_NAMEPLATE_COLOR);
  }
  // The server still colours names in the markup of the former client.
  static std::string ConvertNameplateAS3ToLocal(std::string text) {
    for (auto [old, now] : {std::pair<std::string_view, std::string_view>{"<font color='", "<color="},
                            {"'>", ">"},
                            {"</font>", "</color>"}})
      for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += now.size())
        text.replace(at, old.size(), now);
    return text;
  }
};

}  // namespace stelmaran
