/*
 * Fills the book of instances from the loaded XML and finds entries by type. The type's name is
 * turned into a number once, while loading, so later searches compare numbers.
 */
#include "world/InstanceRef.h"

#include "core/D.h"
#include "data/InstanceBookData.h"
#include "startup/audio/MusicBook.h"

namespace stelmaran {

// The place in the list is the number: "fishing" gives 3. Reordering the names would change the
// types. An unknown name gives 0, as an empty one does.
int InstanceRef::getInstanceType(std::string_view name) {
  constexpr std::string_view names[] = {"", "town", "guild", "fishing", "armory", "player_armory"};
  auto found = std::ranges::find(names, name);
  return found == std::end(names) ? 0 : int(found - names);
}

engine::Routine InstanceBook::Init(XMLBook::Progress onUpdatedProgress) {
  // Without this a second Init would report its entries as duplicates.
  instances.clear();
  for (const auto& raw : XMLBook::instance().instanceBook->lstInstance) {
    std::string type(raw.type.value_or(""));
    if (!instances.Add(raw.id, raw.id, InstanceRef::getInstanceType(type), type,
                       MusicBook::Lookup(raw.music.value_or(""))))
      D::LogError(fmt::format("InstanceBook - Duplicated instance entry for id {}", raw.id));
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

// Null when no instance has this type.
const InstanceRef* InstanceBook::GetFirstInstanceByType(int type) {
  auto found = std::ranges::find(instances, type, &InstanceRef::type);
  return found == instances.end() ? nullptr : &*found;
}

}  // namespace stelmaran
