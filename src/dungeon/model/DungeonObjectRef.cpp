/*
 * Builds the records of room objects from their parsed data, turning text flags into booleans, and
 * orders them by id.
 */
#include "dungeon/model/DungeonObjectRef.h"

#include "assets/AssetLoader.h"
#include "core/Util.h"

namespace stelmaran {

DungeonObjectRef::DungeonObjectRef(int id, const AssetDisplayData& raw)
    : BaseRef(id),
      displayRef(raw, AssetURL::DUNGEON_OBJECT),
      collision(Util::parseBoolean(raw.collision, true)),
      spread(raw.spread),
      distance(raw.distance),
      instant(Util::parseBoolean(raw.instant)),
      clickable(Util::parseBoolean(raw.clickable, true)) {
  LoadDetails(raw);
}

engine::SpriteRef DungeonObjectRef::GetSpriteIcon() const {
  return icon().empty() ? nullptr : AssetLoader::GetSpriteAsset(AssetURL::DUNGEON_OBJECT_ICON, icon());
}

int DungeonObjectRef::CompareTo(const BaseRef* other) const {
  // Id 2 against 5 gives 0 - 1 = -1, and equal ids give 0.
  return other ? (id > other->id) - (id < other->id) : -1;
}

// Case and outer blanks do not matter: " True " locks it, while a missing value or another word
// does not.
DungeonTreasureRef::DungeonTreasureRef(int id, const DungeonBookData::Treasure& raw)
    : DungeonObjectRef(id, raw), locked(Util::ToLower(Util::Trim(raw.locked.value_or(""))) == "true") {}

}  // namespace stelmaran
