#include "world/ZoneBook.h"

#include "dungeon/DungeonBook.h"

namespace stelmaran {

const ZoneNodeDifficultyRef* ZoneBook::GetDungeonZoneNodeDifficultyRef(const DungeonRef& dungeon) {
  for (const auto& node : nodeDifficulties)
    if (node.dungeonRef && node.dungeonRef->link == dungeon.link) return &node;
  return nullptr;
}

}  // namespace stelmaran
