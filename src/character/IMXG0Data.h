#pragma once
#include <string>

namespace stelmaran {

// What a hero of the NFT collection brings along. An empty text: it has no such part.
struct IMXG0Data {
  struct Puppet {
    std::string skin, outfit, eyes, mask, hair, hat, horn, halo;
  };
  struct Card {
    int gen = 0;
    std::string frame, background;
  };
  std::string name, rarity;
  Puppet puppet;
  Card card;
};

}  // namespace stelmaran
