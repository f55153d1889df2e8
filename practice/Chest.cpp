/*
 * Works out what a consumable can give to a hero, and draws from it. The constructor finds its
 * table in chests.xml; draws come from the prizes listed there or, without any, from the items of
 * a rarity picked by the odds. For a gacha box the places of the prizes won are kept in the hero's
 * record, which PrizesLeft reads. Open doesn't check what is left, so Holds has to be asked first.
 */
#include "practice/Chest.h"

#include "items/model/ItemRef.h"
#include "practice/Hero.h"

using stelmaran::ItemRef;

namespace practice {

Chest::Chest(Session& session, int consumable)
    : session(session), id(consumable), record(session.world.books.Item(id, ItemRef::ITEM_TYPE_CONSUMABLE)) {
  tables.load_file((session.world.root / "chests.xml").c_str());
  table = WithID(tables.document_element(), id);
  prizes = Documents::StacksIn(table, "prize");
}

pugi::xml_node Chest::Odds() const {
  return session.world.books["ProbabilityBook"].find_child_by_attribute(
      "link", record.attribute("probability").value());
}

// Without those that only an upgrade makes, and what every hero begins with.
Stacks Chest::ItemsOfRarity(std::string_view rarity) const {
  constexpr int highestID = 99;
  int type = ItemRef::getItemType(table.attribute("of").value());
  Stacks items;
  for (int item = 1; item <= highestID; ++item) {
    if (type == ItemRef::ITEM_TYPE_EQUIPMENT && std::ranges::count(firstGear, item) > 0) continue;
    auto found = session.world.books.Item(item, type);
    if (found.attribute("rarity").value() != rarity) continue;
    if (!found.parent().select_node(fmt::format("*/upgrade[@id={}]", item).c_str()))
      items.push_back({item, type});
  }
  return items;
}

// The luck, from 0 to 0.9999, is used up share by share: 0.8 with shares of 0.7 and 0.25 falls to
// 0.1, then below 0, so the second rarity is drawn. A rarity without items falls back on the last
// that had some, or else on the next that has.
Stacks Chest::ItemsOfDrawnRarity() {
  double luck = double(session.world.random.Below(10'000)) / 10'000;
  Stacks items;
  for (auto chance : Odds().children("rarity")) {
    if (auto ofRarity = ItemsOfRarity(chance.attribute("link").value()); !ofRarity.empty()) items = ofRarity;
    if ((luck -= chance.attribute("perc").as_double()) < 0 && !items.empty()) break;
  }
  return items;
}

std::vector<int> Chest::PrizesLeft() const {
  auto won = session.hero.GetInts(WonKey());
  std::vector<int> left;
  for (int place = 0; place < std::ssize(prizes); ++place)
    if (!std::ranges::count(won, place)) left.push_back(place);
  return left;
}

Stacks Chest::Contents() const {
  Stacks contents = prizes;
  // This must come before the insertions below, while places still match the prizes.
  for (int place : session.hero.GetInts(WonKey())) contents.at(place).qty = 0;
  if (table.attribute("of"))
    for (auto chance : Odds().children("rarity"))
      for (auto item : ItemsOfRarity(chance.attribute("link").value()))
        contents.insert(contents.begin(), item);
  std::ranges::copy(Documents::StacksIn(table, "always"), std::back_inserter(contents));
  return contents;
}

// With 7 prizes left and 2 draws a time, 3 openings need 6 and pass; 4 need 8 and don't.
bool Chest::Holds(int times) const {
  if (!record.attribute("gacha").as_bool()) return bool(table);
  return std::ssize(PrizesLeft()) >= int64_t(times) * table.attribute("draws").as_int();
}

Stacks Chest::Open(int times) {
  Stacks loot;
  auto add = [&](const Stack& stack) {
    auto same = std::ranges::find_if(
        loot, [&](auto& other) { return other.id == stack.id && other.type == stack.type; });
    if (same == loot.end())
      loot.push_back(stack);
    else
      same->qty += stack.qty;
  };
  // Returns a copy, since the lists passed in are temporaries. With an empty list at() throws.
  auto anyOf = [&](const auto& choices) { return choices.at(session.world.random.Below(choices.size())); };
  while (times-- > 0) {
    for (const auto& stack : Documents::StacksIn(table, "always")) add(stack);
    for (int draw = 0; draw < table.attribute("draws").as_int(); ++draw) {
      if (prizes.empty()) {
        add(anyOf(ItemsOfDrawnRarity()));
        continue;
      }
      // Read anew for each draw, so that a prize just won from a gacha box can't come again. Other
      // boxes note nothing and may repeat one.
      auto won = session.hero.GetInts(WonKey());
      won.push_back(anyOf(PrizesLeft()));
      add(prizes[won.back()]);
      if (record.attribute("gacha").as_bool()) session.hero.Put(WonKey(), won);
    }
  }
  return loot;
}

}  // namespace practice
