/*
 * Draws gear, coins and supplies for chests, merchants, wishes and battles. Gear makes the central
 * choice, weighing the equipment by rarity and strength; chests and battles add smaller finds to
 * it, while wishes follow tables of their own. The random source belongs to the caller, so an
 * added or reordered draw changes whatever is drawn from it afterwards.
 */
#include "practice/dungeon/Spoils.h"

#include "practice/Hero.h"
#include "practice/Ledger.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

constexpr float secondTierFrom = 17;  // of strength

// Gear that some place of the campaign gives for the first win.
std::set<int> Prizes(Documents& books) {
  std::set<int> ids;
  for (auto zone : books["ZoneBook"].child("zones").children()) {
    // The books are kept by bare name, so folder and ending are cut off: "zones/Forest.xml" would
    // become "Forest".
    auto document = std::filesystem::path(zone.attribute("xml").value()).stem();
    for (auto prize : books[document].select_nodes("//rewards/item[@type='equipment']"))
      ids.insert(prize.node().attribute("id").as_int());
  }
  return ids;
}

}  // namespace

// At a strength of 9.5 a roll of 9 gives 85 gold, as the fraction is cut off.
Stack Spoils::Coins() {
  return Money(CurrencyRef::CURRENCY_GOLD, int(strength * float(random.Between(8, 15))));
}

// Never what only the smith makes of something else, nor a fishing rod, nor what every hero begins with.
Stack Spoils::Gear(float luck, const Ledger* buyer) {
  auto book = books["EquipmentBook"];
  std::set<int> unfit(firstGear.begin(), firstGear.end());
  for (auto upgrade : book.select_nodes("equipment/upgrade"))
    unfit.insert(upgrade.node().attribute("id").as_int());
  if (buyer) unfit.merge(Prizes(books));
  std::string_view rod = books.Variable("fishingEquipmentSubtype").text().get();
  std::vector<int> ids;
  std::vector<double> odds;
  for (auto item : book.children("equipment")) {
    int id = item.attribute("id").as_int();
    // The position in the list is the rank, from 0 for common to 3 for legendary. A negative one
    // means another rarity, which is skipped.
    int rank = engine::FindInList("common rare epic legendary", item.attribute("rarity").value());
    bool tooGood = item.attribute("tier").as_int() > 1 && strength < secondTierFrom;
    if (rank < 0 || tooGood || unfit.contains(id) || item.attribute("subtypes").value() == rod) continue;
    if (buyer && (rank == 0 || buyer->Count(id, ItemRef::ITEM_TYPE_EQUIPMENT) > 0)) continue;
    ids.push_back(id);
    // The weight is for each item, not each rarity. At strength 20 with LUCKY the base is 0.5, so
    // the ranks weigh 1, 0.5, 0.25 and 0.125. The cap of 0.8 keeps a rarer item less likely than a
    // commoner one, however strong the enemies are.
    odds.push_back(std::pow(std::min(0.8f, luck * strength / 120), rank));
  }
  // Nothing is left to offer this buyer, so the draw is made as if for nobody. Without a buyer the
  // call can't repeat itself again.
  if (buyer && ids.empty()) return Gear(luck);
  return {ids.at(std::discrete_distribution<size_t>(odds.begin(), odds.end())(random)),
          ItemRef::ITEM_TYPE_EQUIPMENT};
}

Stacks Spoils::Samples() {
  Stacks samples;
  // Gear that was drawn before is passed over, so there are at most 24 samples and often fewer.
  for (int draw = 0; draw < 24; ++draw)
    if (Stack gear = Gear(LUCKY); std::ranges::count(samples, gear.id, &Stack::id) == 0)
      samples.push_back(gear);
  return samples;
}

Stack Spoils::Supplies() {
  constexpr int potion = 2, key = 1, tin = 1, wire = 2, wood = 7;  // in their books
  constexpr Stack supplies[] = {
      {potion, ItemRef::ITEM_TYPE_CONSUMABLE}, {potion, ItemRef::ITEM_TYPE_CONSUMABLE},
      {key, ItemRef::ITEM_TYPE_CONSUMABLE},    {tin, ItemRef::ITEM_TYPE_MATERIAL, 3},
      {wood, ItemRef::ITEM_TYPE_MATERIAL, 2},  {wire, ItemRef::ITEM_TYPE_MATERIAL}};
  return random.OneOf(supplies);
}

Stacks Spoils::Chest(bool precious) {
  // Braces evaluate from left to right, which fixes the order of the three draws for a given seed.
  Stacks held{Gear(precious ? LUCKY : PLAIN), Supplies(), Coins()};
  if (precious) held.push_back(Money(CurrencyRef::CURRENCY_CREDITS, 5));
  return held;
}

Stacks Spoils::Wish(const char* table, const ServerObject& hero) {
  int tier = hero.GetInt(CHARACTER_ZONE_COMPLETED) + 1, luck = random.Below(100);
  for (auto odds : books["AdBook"].children(table)) {
    // Without a maxTier the hero's own tier is the default, so there is no upper limit.
    if (tier < odds.attribute("minTier").as_int() || tier > odds.attribute("maxTier").as_int(tier)) continue;
    // The roll is used up line by line. With shares of 50 and 30, a roll of 65 falls to 15 and
    // then to -15, so the second line wins. What remains carries over to the next fitting table,
    // and if none uses it up the wish yields nothing.
    for (auto line : odds.children("item"))
      if ((luck -= line.attribute("perc").as_int()) < 0) return {Documents::StackOf(line)};
  }
  return {};
}

FightPlan::Rewards Spoils::Battle(const std::vector<Fighter>& enemies, bool boss, const Modifiers& bonuses) {
  float finds = 1, learning = 1;
  // Adds up the plain, raid and brawl bonuses together, whichever kind of battle it was.
  for (std::string mode : {"", "raid", "brawl"}) {
    finds += bonuses[mode + "magicfind"];
    learning += bonuses[mode + "expmult"];
  }
  int64_t points = 0;
  for (const Fighter& enemy : enemies) points += enemy.total();
  Stacks dropped;
  // A boss drops gear without a roll. For the others a bonus of 0.25 makes 25 out of the base of
  // 20.
  if (boss || random.Chance(int(20 * finds))) dropped.push_back(Gear(boss ? LUCKY : PLAIN));
  if (random.Chance(int(30 * finds))) dropped.push_back(Supplies());
  // Enemies worth 200 points give 240 experience without bonuses, and 480 with a boss. The sums
  // are made in 64 bits and limited only at the end.
  return {.exp = Saturated(int64_t(float(40 + points) * learning) * (boss ? 2 : 1)),
          .gold = Saturated(int64_t(float(points + int64_t(random.Below(10))) * (1 + bonuses["goldmult"]))),
          .items = ToList(dropped)};
}

}  // namespace practice
