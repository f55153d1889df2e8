#pragma once
#include "assets/AssetURL.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// Looks for pictures that the game data names and nobody has drawn.
class AssetAudit {
 public:
  // A text with places for the asset and the item's name; each is listed once, and blank names are fine.
  void Check(int assetType, std::string_view asset, std::string_view text, const ItemRef& item);

  std::vector<std::string> missing;
};

}  // namespace stelmaran
