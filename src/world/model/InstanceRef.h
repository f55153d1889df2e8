#pragma once
#include "data/records/InstanceBookData.h"
#include "world/model/InstanceObjectRef.h"

namespace stelmaran {

class MusicRef;
class SoundPoolRef;

// Whatever stands on these tiles is drawn a little elsewhere.
struct InstanceOffsetRef {
  bool hasTile(int tile) const { return std::ranges::count(tiles, tile) > 0; }

  engine::Vector2 offset;
  std::vector<int> tiles;
};

// A place to walk in: the town, a guild hall, a fishing spot, an armory. Its tiles are counted down the
// columns.
class InstanceRef : public BaseRef {
 public:
  enum Type : int {
    INSTANCE_TYPE_TOWN = 1,
    INSTANCE_TYPE_GUILD,
    INSTANCE_TYPE_FISHING,
    INSTANCE_TYPE_ARMORY,
    INSTANCE_TYPE_PLAYER_ARMORY,
  };
  static int getInstanceType(std::string_view name);  // in any letter case; 0 for no place

  InstanceRef(int id, const InstanceBookData::Instance& raw);

  const MusicRef* musicRef() const;
  bool getWalkable(int tile) const;
  bool getSpawn(int tile) const { return std::ranges::count(spawns, tile) > 0; }
  const SoundPoolRef* getFootstep(int tile) const;
  std::optional<engine::Vector2> getTileOffset(int tile) const;
  const InstanceObjectRef* getObjectByLink(std::string_view link) const;  // in any letter case
  const InstanceObjectRef* GetFirstObjectByType(int type) const;

  int type;
  std::string typeName;              // also of the scene in which it stands
  int players, size, width, height;  // of a tile, and of the whole, in pixels
  std::string asset, music;          // the picture of the ground
  std::vector<bool> walkable;
  std::vector<int> spawns;
  const SoundPoolRef* footstepsDefault;
  std::vector<const SoundPoolRef*> footsteps;
  std::vector<InstanceObjectRef> objects;
  std::vector<InstanceOffsetRef> offsets;
};

}  // namespace stelmaran
