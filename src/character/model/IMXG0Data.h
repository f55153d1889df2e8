#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace stelmaran {

// The look of a hero that is an NFT: named parts instead of choices, and the card that frames it.
struct IMXG0Data {
  struct Puppet {
    std::string skin, outfit, eyes, mask, hair, hat, horn, halo;  // empty: it has no such part
    bool operator==(const Puppet&) const = default;
  };
  struct Card {
    int gen = 0;
    std::string frame, background;
    bool operator==(const Card&) const = default;
  };

  // None for a plain hero, and for a text that can't be read.
  static std::optional<IMXG0Data> FromJson(std::string_view text);
  static bool IsAdFree(std::string_view rarity);  // all but the common ones are

  std::string name, rarity;  // the rarity's link
  Puppet puppet;
  Card card;
};

// How far such a hero has come on its chain.
enum class NFTState { basicHero, dravolumAvatar, dravolumHero, dravolumHeroFrozen };
NFTState ToNFTState(int stored);  // a basic hero for any other number

}  // namespace stelmaran
