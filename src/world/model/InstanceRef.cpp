/*
 * Parses one raw place record into per-tile lists, objects and offsets, and answers lookups
 * against them. The constructor does the parsing; the getters only read. A tile number indexes the
 * walkable and footstep lists directly, so parsing must keep one entry per tile. Music stays a
 * link that is looked up on each call, whereas footstep pools are resolved during construction and
 * need SoundBook to be filled by then.
 */
#include "world/model/InstanceRef.h"

#include "audio/MusicBook.h"
#include "audio/SoundBook.h"
#include "core/Util.h"

namespace stelmaran {

int InstanceRef::getInstanceType(std::string_view name) {
  // The words stand in the order of Type: fishing is at index 2, and adding 1 gives
  // INSTANCE_TYPE_FISHING, 3.
  return engine::FindInList("town guild fishing armory player_armory", Util::ToLower(name)) + 1;
}

InstanceRef::InstanceRef(int id, const InstanceBookData::Instance& raw)
    : BaseRef(id),
      type(getInstanceType(raw.type.value_or(""))),
      typeName(raw.type.value_or("")),
      players(raw.players),
      size(raw.size),
      width(raw.width),
      height(raw.height),
      asset(raw.asset.value_or("")),
      music(raw.music.value_or("")),
      spawns(Util::GetIntListFromStringProperty(raw.spawns)),
      footstepsDefault(
          SoundBook::LookupPool(Util::ToNumber<int>(raw.footstepsDefault.value_or("")).value_or(0))) {
  // Other characters are skipped so that they take up no tile: 0,1,0 gives true, false, true.
  for (char c : raw.walkable.value_or(""))
    if (c == '0' || c == '1') walkable.push_back(c == '0');
  const SoundPoolRef* pools[10];
  for (int digit = 0; digit < 10; ++digit) pools[digit] = SoundBook::LookupPool(digit);
  footsteps.reserve(walkable.size());
  for (char c : raw.footsteps.value_or(""))
    if (c >= '0' && c <= '9') footsteps.push_back(pools[c - '0']);
  objects.reserve(raw.lstObject.size());
  for (const auto& object : raw.lstObject) objects.emplace_back(int(objects.size()), object);
  for (const auto& entry : raw.lstOffset)
    offsets.push_back({{float(entry.x), float(entry.y)}, Util::GetIntListFromStringProperty(entry.tiles)});
  LoadDetails(raw);
}

const MusicRef* InstanceRef::musicRef() const { return MusicBook::Lookup(music); }

bool InstanceRef::getWalkable(int tile) const {
  // Tiles outside the list count as walkable, so a record without the string blocks nothing.
  return tile < 0 || tile >= int(walkable.size()) || walkable[size_t(tile)];
}

const SoundPoolRef* InstanceRef::getFootstep(int tile) const {
  auto* pool = tile < 0 || tile >= int(footsteps.size()) ? nullptr : footsteps[size_t(tile)];
  return pool ? pool : footstepsDefault;
}

std::optional<engine::Vector2> InstanceRef::getTileOffset(int tile) const {
  for (auto& entry : offsets)
    if (entry.hasTile(tile)) return entry.offset;
  return {};
}

const InstanceObjectRef* InstanceRef::getObjectByLink(std::string_view link) const {
  // Only the link asked for is lowered here, so an object is found only if its own link is in
  // lower case.
  auto found = std::ranges::find(objects, Util::ToLower(link), &InstanceObjectRef::link);
  return found == objects.end() || link.empty() ? nullptr : &*found;
}

const InstanceObjectRef* InstanceRef::GetFirstObjectByType(int type) const {
  auto found = std::ranges::find(objects, type, &InstanceObjectRef::type);
  return found == objects.end() ? nullptr : &*found;
}

}  // namespace stelmaran
