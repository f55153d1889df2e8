#pragma once
#include "assets/AssetDisplayRef.h"
#include "data/BaseRef.h"
#include "data/records/DungeonBookData.h"

namespace stelmaran {

// Something in a room that has a look of its own. Enemies and bosses have none: they look like their NPCs.
// Each kind is numbered from 0, and compared by that number alone.
class DungeonObjectRef : public BaseRef {
 public:
  DungeonObjectRef(int id, const AssetDisplayData& raw);

  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;  // the picture in its dialog
  bool Equals(const BaseRef* other) const override { return other && other->id == id; }

  AssetDisplayRef displayRef;
  bool collision;  // it blocks its tile
  int spread;      // where it stands: 0 in the middle of its room, 1 next to it too, more anywhere
  int distance;    // above 0 it is reached from the tiles around it too, and flies to the party
  bool instant;    // taken in passing
  bool clickable;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string& displayLink() const { return displayRef.link; }
  int CompareTo(const BaseRef* other) const override;
};

class DungeonTreasureRef : public DungeonObjectRef {
 public:
  DungeonTreasureRef(int id, const DungeonBookData::Treasure& raw);
  bool locked;  // it takes a key
};

class DungeonShrineRef : public DungeonObjectRef {
 public:
  enum : int { TYPE_HEALTH, TYPE_SP };
  DungeonShrineRef(int id, const DungeonBookData::Shrine& raw)
      : DungeonObjectRef(id, raw), shrineType(raw.shrineType) {}
  int shrineType;
};

using DungeonLootableRef = DungeonObjectRef;
using DungeonMerchantRef = DungeonObjectRef;
using DungeonAdRef = DungeonObjectRef;

}  // namespace stelmaran
