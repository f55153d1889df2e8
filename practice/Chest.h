#pragma once
#include "practice/World.h"

namespace practice {

// What a consumable holds for a hero, by practice/world/chests.xml.
class Chest {
 public:
  Chest(Session& session, int consumable);

  Stacks Contents() const;  // all that may come out; of a gacha box, what was won has the quantity 0
  bool Holds(int times) const;
  Stacks Open(int times);  // equal items are put together

 private:
  Stacks ItemsOfRarity(std::string_view rarity) const;
  Stacks ItemsOfDrawnRarity();
  pugi::xml_node Odds() const;
  std::string WonKey() const { return fmt::format("_won{}", id); }
  std::vector<int> PrizesLeft() const;  // their places

  Session& session;
  int id;
  pugi::xml_document tables;
  pugi::xml_node record, table;
  Stacks prizes;
};

}  // namespace practice
