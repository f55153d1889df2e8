#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "core/Hook.h"

namespace stelmaran {

using TextValues = std::vector<std::string>;

// What the shared helpers ask of the game above them. Whoever owns an answer sets it once, beside its code:
//   const bool languageKnown = (Lookups::Get().getString = &Language::GetString, true);
struct Lookups {
  // A language text by its link, its placeholders filled.
  Hook<std::string(std::string_view link, const TextValues& values, bool color)> getString;
  // The name of an item in the colour of its rarity; none for an unknown item.
  Hook<std::optional<std::string>(int id, int type)> itemName;
  // The name of a rarity in its colour, by its lower-case link; none for an unknown one.
  Hook<std::optional<std::string>(std::string_view link)> rarityName;

  // A value of the environment configuration by its path, as "logservice/token": a text as it is, anything
  // else as JSON, "" without one.
  Hook<std::string(std::string_view path)> configText;

  Hook<std::string(int id)> currencyName;
  Hook<int(std::string_view name)> gameVariable;
  // The name, in the colour of its rarity, of what the fishing shop takes as money.
  Hook<std::string()> fishingShopItem;

  // Of the hero: the total of its modifiers of a type, the size of its guild, and the milliseconds until it
  // may take another name.
  Hook<float(int type)> heroModifierTotal;
  Hook<int()> guildMemberLimit;
  Hook<int64_t()> changenameCooldown;

  static Lookups& Get();
};

}  // namespace stelmaran
