#pragma once
#include <string>
#include <vector>

#include "data/records/DungeonBookData.h"
#include "engine/core/Math.h"

namespace stelmaran {

class EncounterRef;
class MusicRef;
class SoundPoolRef;

// One kind of enemy in a dungeon. The server names it by its slot.
struct DungeonEnemyRef {
  int id;
  const EncounterRef* encounter;  // none when the book has no such link
};

struct DungeonBossRef {
  const EncounterRef* encounter;
};

// A picture that drifts across the whole map: mist, snow.
struct DungeonOverlayRef {
  std::string asset;
  engine::Vector2 scroll;  // to the right and down
};

// What a dungeon looks and sounds like, and who lives in it. Its rooms are the server's business.
struct DungeonRef {
  enum Type { TYPE_NONE, TYPE_ZONE, TYPE_RAID, TYPE_RIFT, TYPE_GVE };  // to what a run through it belongs

  explicit DungeonRef(int id, const MusicRef* music = nullptr) : id(id), music(music) {}
  DungeonRef(int id, const DungeonBookData::Dungeon& raw);

  const DungeonEnemyRef* getEnemy(int slot) const;

  int id;  // its place in the document
  std::string link, asset, battleBGURL;
  const MusicRef *music, *battleMusic = nullptr, *bossMusic = nullptr;
  std::string color;       // of the fog and of what lies around the rooms, "rrggbb"
  bool playRandom = true;  // what moves in a corner piece starts anywhere in its loop
  float statMult = 0;
  const SoundPoolRef* footstepsDefault = nullptr;
  std::vector<DungeonOverlayRef> overlays;
  std::vector<DungeonEnemyRef> enemies;
  std::optional<DungeonBossRef> boss;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  unsigned colorUint() const;
  bool Equals(const DungeonRef* other) const { return other && other->id == id; }
  int CompareTo(const DungeonRef* other) const;  // by id; -1 for none
};

}  // namespace stelmaran
