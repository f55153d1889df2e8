#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

using TextValues = std::vector<std::string>;

// What the shared helpers ask of the game above them. Whoever owns an answer sets it once, beside its code:
//   const bool known = (Lookups::Get().getString = &Language::GetString, true);
struct Lookups {
  // A language text by its link, its placeholders filled; without a dictionary the link itself.
  std::function<std::string(std::string_view link, const TextValues& values, bool color)> getString =
      [](std::string_view link, const TextValues&, bool) { return std::string(link); };
  // The name of an item in the colour of its rarity; none for an unknown item.
  std::function<std::optional<std::string>(int id, int type)> itemName = [](int, int) {
    return std::nullopt;
  };
  // The name of a rarity in its colour, by its lower-case link; none for an unknown one.
  std::function<std::optional<std::string>(std::string_view link)> rarityName = [](auto) {
    return std::nullopt;
  };

  static Lookups& Get();
};

}  // namespace stelmaran
