#pragma once
#include "core/Lookups.h"

// A small game above core: texts show their link and values, runes and rarities have coloured names.
struct SampleTexts {
  SampleTexts() {
    auto& lookups = stelmaran::Lookups::Get();
    lookups.getString = [](std::string_view link, const stelmaran::TextValues& values, bool color) {
      return values.empty() ? std::string(link)
                            : fmt::format("{}({}){}", link, fmt::join(values, ","), color ? "+" : "");
    };
    lookups.itemName = [](int id, int type) {
      return type == 9 && id == 12 ? std::optional<std::string>("<color=#a0f>Ember</color>") : std::nullopt;
    };
    lookups.rarityName = [](std::string_view link) {
      return link == "legendary" ? std::optional<std::string>("<color=#f80>Legendary</color>") : std::nullopt;
    };
  }
  ~SampleTexts() { stelmaran::Lookups::Get() = before; }

 private:
  stelmaran::Lookups before = stelmaran::Lookups::Get();
};
