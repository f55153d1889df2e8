#pragma once
#include "engine/system/AssetBundle.h"

namespace stelmaran {

// Names of assets by key. A bundle brings its tables as "Sprites.csv" and "Prefabs.csv", two columns without
// a heading. "[[key]]" as a name stands for that of another key.
class KeyTable {
 public:
  // Replaces the former rows, unless the first one already isn't of two columns.
  void LoadCSV(std::string_view text);
  std::string GetName(std::string_view key) const;  // empty, and a log entry, when there is none

 private:
  std::map<std::string, std::string, std::less<>> names;
};

// The assets of the downloaded bundles, which lie over those packed with the game.
class AssetManager {
 public:
  static AssetManager& instance();
  void UpdateAssets(std::vector<std::shared_ptr<const engine::AssetBundle>> bundles);

  KeyTable sprites, prefabs;
};

}  // namespace stelmaran
