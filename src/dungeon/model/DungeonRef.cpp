/*
 * Converts one dungeon's parsed data into a record whose links to music, sounds and encounters are
 * already resolved to pointers, so the books behind them must be filled before the constructor
 * runs.
 */
#include "dungeon/model/DungeonRef.h"

#include "audio/MusicBook.h"
#include "audio/SoundBook.h"
#include "core/Util.h"
#include "data/records/RecordValues.h"
#include "dungeon/model/EncounterBook.h"

namespace stelmaran {

DungeonRef::DungeonRef(int id, const DungeonBookData::Dungeon& raw)
    : id(id),
      link(raw.link.value_or("")),
      asset(raw.asset.value_or("")),
      battleBGURL(raw.battleBG.value_or("")),
      music(MusicBook::Lookup(raw.music.value_or("dungeon"))),
      battleMusic(MusicBook::Lookup(raw.battleMusic.value_or("battle"))),
      bossMusic(MusicBook::Lookup(raw.bossMusic.value_or("boss"))),
      color(raw.color.value_or("")),
      playRandom(Util::GetBoolFromStringProperty(raw.playRandom, true)),
      statMult(raw.statMult),
      footstepsDefault(SoundBook::LookupPoolLink(raw.footstepsDefault.value_or(""))) {
  for (const auto& overlay : raw.lstOverlay)
    if (overlay.asset)
      overlays.push_back({std::string(*overlay.asset), RecordValues::WholeOffset(overlay.scrollString)});
  enemies.reserve(raw.lstEnemy.size());
  // The size before each push is the slot: 0, 1, 2. An enemy with an unknown encounter still takes
  // its slot, else those after it would answer to the wrong number.
  for (const auto& enemy : raw.lstEnemy)
    enemies.push_back({int(enemies.size()), EncounterBook::LookupLink(enemy.encounter.value_or(""))});
  if (raw.boss) boss = {EncounterBook::LookupLink(raw.boss->encounter.value_or(""))};
}

const DungeonEnemyRef* DungeonRef::getEnemy(int slot) const {
  // The pointer leads into the vector, so it holds only as long as enemies is not changed.
  return slot >= 0 && slot < int(enemies.size()) ? &enemies[size_t(slot)] : nullptr;
}

unsigned DungeonRef::colorUint() const { return Util::colorUint(color); }

int DungeonRef::CompareTo(const DungeonRef* other) const {
  return other ? (id > other->id) - (id < other->id) : -1;
}

}  // namespace stelmaran
