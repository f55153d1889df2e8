// Words for walks that leave the game and come back:
//   remember          # what the hero is and has
//   as-remembered     # nothing of that has changed
#include "engine/system/Walk.h"
#include "items/equipment/Equipment.h"
#include "world/zones/ZoneBook.h"

using namespace stelmaran;

namespace driver {

namespace {

// What isn't named is 0.
using Facts = std::map<std::string, int64_t>;

// Flattens the hero into named numbers, so that two states can be compared without knowing what
// each fact means. A new fact needs just a name of its own here.
Facts FactsOf(const Character& hero) {
  Facts facts{{"level", hero.level}, {"experience", hero.exp},  {"points", hero.points},
              {"power", hero.power}, {"stamina", hero.stamina}, {"agility", hero.agility},
              {"gold", hero.gold},   {"gems", hero.credits},    {"day of the calendar", hero.dailyID}};
  for (const ItemData& stack : hero.inventory.items)
    facts[fmt::format("item {} of type {}", stack.id(), stack.type())] = stack.qty();
  // A hero without equipment simply has no slot facts.
  for (int slot = 0; hero.equipment && slot < Equipment::SLOTS; ++slot)
    if (auto* worn = hero.equipment->getEquipmentSlot(slot)) facts[fmt::format("slot {}", slot)] = worn->id;
  for (const ZoneData& zone : hero.zones.zones)
    for (size_t node = 0; node < zone.nodeCompletes.size(); ++node)
      facts[fmt::format("victories in node {} of zone {}", node, zone.zoneRef->id)] +=
          zone.nodeCompletes[node];
  for (auto [step, seen] : hero.tutorial.states) facts[fmt::format("tutorial step {}", step)] = seen;
  facts["friends"] = std::ssize(hero.friends());
  // Zeros are dropped so that a stack with quantity 0 and a stack that is gone count as the same.
  std::erase_if(facts, [](const auto& fact) { return fact.second == 0; });
  return facts;
}

// Kept between the two words of a walk and replaced by each "remember". Before the first one it is
// empty, so all that the hero has would be reported as a change from 0.
Facts remembered;

std::string Remember(const std::vector<std::string>&) {
  if (!Character::Playing()) return "no hero plays";
  remembered = FactsOf(*Character::Playing());
  return "";
}

std::string IsAsRemembered(const std::vector<std::string>&) {
  if (!Character::Playing()) return "no hero plays";
  // Works on copies, because looking up a missing name below adds it with 0. The names of both
  // states are joined, so that losses show too: gold that went from 50 to 0 is missing from now,
  // but is still reported as "gold was 50 and is 0".
  Facts then = remembered, now = FactsOf(*Character::Playing()), all = now;
  all.insert(then.begin(), then.end());
  std::string changes;
  for (const auto& [name, _] : all)
    if (then[name] != now[name]) changes += fmt::format("{} was {} and is {}; ", name, then[name], now[name]);
  return changes;
}

const engine::Walk::Word memoryWords[] = {{"remember", Remember}, {"as-remembered", IsAsRemembered}};

}  // namespace

}  // namespace driver
