#pragma once
#include <array>

#include "engine/scene/Object.h"

namespace stelmaran {

// What the hero has of the main currencies, above the menu and above those windows that ask for them.
class CurrencyTiles {
 public:
  enum Tile : int { CURRENCY_CREDITS_TILE, CURRENCY_GOLD_TILE, CURRENCY_ENERGY_TILE, CURRENCY_TICKETS_TILE };
  using Tiles = std::vector<int>;
  static inline const Tiles allTiles{0, 1, 2, 3};

  void SetCurrencyTiles(engine::Object* credits, engine::Object* gold, engine::Object* energy,
                        engine::Object* tickets);
  void ShowCurrencies(bool show);
  void RepositionCurrencyTiles();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static void MoveCurrencyTileToFront(engine::Object* tile) { tile->SetLast(); }
  static void MoveCurrencyTileToBack(engine::Object* tile) { tile->SetFirst(); }

 protected:
  std::array<engine::Ref<engine::Object>, 4> currencyTiles;
};

}  // namespace stelmaran
