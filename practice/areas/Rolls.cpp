/*
 * Holds the arithmetic that items with random bonuses share: which bonuses they may get, what
 * another roll costs and what remains when one is melted down. Nearly all of it rests on RarityOf,
 * which turns a rarity into a number that can be compared. RerollPrice and PayReroll belong
 * together, as an empty price from the first is a refusal in the second.
 */
#include "practice/areas/Rolls.h"

using namespace stelmaran::ServerConstants;

namespace practice::Rolls {

int RarityOf(World& world, pugi::xml_node record) {
  int place = 0;
  for (auto rarity : world.books["RarityBook"].children("rarity")) {
    if (std::string_view(rarity.attribute("link").value()) == record.attribute("rarity").value())
      return place;
    ++place;
  }
  // An unknown rarity counts as the first of the book, the lowest.
  return 0;
}

std::vector<int> Modifiers(World& world, const std::string& book, pugi::xml_node kind,
                           pugi::xml_node limits) {
  // A bonus is left out if the kind itself has a modifier of that type. Only the first modifier of
  // the bonus is looked at.
  auto hasAnyway = [&](pugi::xml_node modifier) {
    const char* type = modifier.child("modifier").attribute("type").value();
    return kind.find_child_by_attribute("modifier", "type", type);
  };
  std::vector<int> pool;
  for (auto modifier : world.books[book].child("modifiers").children())
    if (RarityOf(world, modifier) <= RarityOf(world, kind) && !hasAnyway(modifier))
      pool.push_back(modifier.attribute("id").as_int());
  // Random ones are dropped until this many are left, so the rest keep the order of the book and
  // none is drawn twice. From a pool of 9 with a count of 3, six go; a pool smaller than the count
  // stays whole.
  int count =
      world.random.Between(limits.attribute("modsMin").as_int(), limits.attribute("modsMax").as_int());
  while (std::ssize(pool) > count) pool.erase(pool.begin() + world.random.Below(pool.size()));
  return pool;
}

bool IsOpen(pugi::xml_node slot, const ServerObject& hero) {
  // An empty slot is closed. One without levelReq reads as 0 and is open from the start.
  return slot && slot.attribute("levelReq").as_int() <= hero.GetInt(CHARACTER_LEVEL);
}

Stacks RerollPrice(World& world, std::string_view itemType, pugi::xml_node kind, int rerolls) {
  for (auto recipe : world.books["CraftBook"].child("rerolls").children()) {
    if (recipe.attribute("itemType").value() != itemType || RarityOf(world, recipe) != RarityOf(world, kind))
      continue;
    Stacks price = Documents::StacksIn(recipe.child("requirements"));
    // The price grows by its own amount each time: 5 for the first reroll, 10 for the second, 15
    // for the third.
    for (auto& stack : price) stack.qty *= rerolls + 1;
    return price;
  }
  return {};
}

Reply PayReroll(Session& s, const Stacks& price) {
  // An empty price means that there is no reroll, so it must not pass as a free one.
  return price.empty() ? Refuse(Refusal::NOT_ALLOWED) : Ledger(s).Pay(price);
}

Stacks MeltDown(Session& s, pugi::xml_node kind, int material) {
  // The first rarity has place 0 and would leave nothing, so it is raised to 1; place 3 leaves 3.
  Stacks remains{{material, ItemRef::ITEM_TYPE_MATERIAL, std::max(1, RarityOf(s.world, kind))}};
  Ledger(s).Give(remains);
  return remains;
}

ServerObject WithStack(ServerObject reply, const Stack& stack) {
  return reply.Put(ITEM_ID, stack.id).Put(ITEM_TYPE, stack.type).Put(ITEM_QTY, stack.qty);
}

}  // namespace practice::Rolls
