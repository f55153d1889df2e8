#pragma once
#include "data/records/AssetDisplayData.h"

namespace engine {
class Object;
}

namespace stelmaran {

class Equipment;
class ItemRef;
class Mounts;

// How the game data draws a figure: an NPC, an object of a map, the speaker of a dialog. It is an asset, or a
// hero in some equipment, or an item.
class AssetDisplayRef {
 public:
  // The type says in which folder of AssetURL the asset lies; with -1 the record's item type does.
  explicit AssetDisplayRef(const AssetDisplayData& raw, int assetType = -1);

  // A new figure at its own scale times that one; none when there is nothing to draw. An item's icon and a
  // mount come as they are, neither centred nor scaled.
  engine::Object* getAsset(bool center = false, float scale = 1, engine::Object* parent = nullptr) const;
  void loadAssets() const;  // reads its files, so that the first figure comes without a wait
  const ItemRef* getItemRef() const;
  bool IsEmpty() const { return asset.empty() && !equipment && !mounts && (itemID < 0 || itemType < 0); }

  void setLink(std::string key) { link = std::move(key); }
  std::string link;        // where a book keeps it under one
  std::string asset;       // its path, if it has one
  int itemID, itemType;    // -1 without an item
  std::string definition;  // which part of the asset to show; callers hide the others
  float scale;
  engine::Vector2 point;     // how far callers move the figure
  engine::Vector2 position;  // where some callers put it
  bool flipped;              // callers mirror it

  // Of a hero.
  int hair, hairColor, skinColor;
  std::string gender;
  std::shared_ptr<Equipment> equipment;  // none when the record names none
  std::shared_ptr<Mounts> mounts;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool Equals(const AssetDisplayRef* other) const { return other && other->asset == asset; }
  int CompareTo(const AssetDisplayRef* other) const { return other ? link.compare(other->link) : -1; }
  const std::string& assetURL() const { return asset; }

 private:
  engine::Object* getHero(float scale) const;  // in HeroDisplays.cpp
  engine::Object* getItem(bool center, float scale, engine::Object* parent) const;
};

}  // namespace stelmaran
