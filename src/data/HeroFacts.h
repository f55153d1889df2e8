#pragma once
#include <functional>
#include <optional>
#include <string>

namespace stelmaran {

// What the rules of the game data ask of the logged-in hero. Whoever owns an answer sets it once, beside its
// code.
struct HeroFacts {
  struct Place {
    std::string name;
    bool unlocked, completed;
  };

  std::function<bool()> exists = [] { return false; };
  std::function<int()> level = [] { return 0; };
  std::function<bool()> isNFT = [] { return false; };
  std::function<int(int itemType)> itemQty = [](int) { return 0; };
  std::function<std::optional<Place>(int zone)> zone = [](int) { return std::nullopt; };
  std::function<std::optional<Place>(int zone, int node)> node = [](int, int) { return std::nullopt; };

  static HeroFacts& Get() {
    static HeroFacts facts;
    return facts;
  }
};

}  // namespace stelmaran
