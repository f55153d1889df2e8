#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace stelmaran {

using TextValues = std::vector<std::string>;

// What the shared helpers ask of the game above them. Whoever owns an answer sets it once, beside its code:
//   const bool languageKnown = (Lookups::Get().getString = &Language::GetString, true);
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

  // A value of the environment configuration by its path, as "logservice/token": a text as it is, anything
  // else as JSON, "" without one.
  std::function<std::string(std::string_view path)> configText = [](auto) { return ""; };

  std::function<std::string(int id)> currencyName = [](int) { return "???"; };
  std::function<int(std::string_view name)> gameVariable = [](auto) { return 0; };
  // The name, in the colour of its rarity, of what the fishing shop takes as money.
  std::function<std::string()> fishingShopItem = [] { return ""; };

  // Of the hero: the total of its modifiers of a type, the size of its guild, and the milliseconds until it
  // may take another name.
  std::function<float(int type)> heroModifierTotal = [](int) { return 0; };
  std::function<int()> guildMemberLimit = [] { return 0; };
  std::function<int64_t()> changenameCooldown = [] { return 0; };

  static Lookups& Get();
};

}  // namespace stelmaran
