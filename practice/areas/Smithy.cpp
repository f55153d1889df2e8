/*
 * Trades a hero's items for others at set prices: gear is upgraded or reforged, unwanted pieces
 * are melted into materials, recipes are carried out and familiars fused. Each request is first
 * resolved against the books, and what the books don't offer is refused before the hero's stock is
 * touched. The exchange itself then runs through Barter, which takes the price before it hands out
 * the goods. Turn adds the step that gear needs, putting the new piece where the old one was worn.
 */
#include "items/model/ItemKind.h"
#include "net/areas/MerchantDALC.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/areas/Rolls.h"

using namespace stelmaran::ServerConstants;
using stelmaran::MerchantDALC;
using stelmaran::ServerExtension;

// The smith's work, and the cauldron's.
namespace practice {

namespace {

Stacks CostOf(pugi::xml_node recipe) { return Documents::StacksIn(recipe.child("requirements")); }

// Entries and recipes share a link attribute, and the first recipe in the section with the same
// link is the one meant. An empty entry gives an empty node, which Turn refuses, so callers may
// pass on a failed lookup unchecked.
pugi::xml_node RecipeNamedBy(World& world, const char* section, pugi::xml_node entry) {
  if (!entry) return {};
  return world.books["CraftBook"].child(section).find_child_by_attribute("link",
                                                                         entry.attribute("link").value());
}

// The type is brought to its plain form so that the book lookup, the checks and the payment all
// speak of the same item.
Stack Plain(Stack stack) {
  stack.type = stelmaran::ItemKind::PlainType(stack.type);
  return stack;
}

// Pay must come before Give: a refusal returns at once, and nothing has been handed out by then.
// Callers tell the outcomes apart by ERROR_CODE in the reply.
Reply Barter(Session& s, const Stacks& taken, const Stacks& given) {
  Ledger ledger(s);
  if (auto refusal = ledger.Pay(taken)) return refusal;
  ledger.Give(given);
  return ledger.WithTotals({{ITEM_ADDED, ItemList(given)}, {ITEM_REMOVED, ItemList(taken)}});
}

// ---- one piece of equipment into another

pugi::xml_node GearOf(Session& s, const ServerObject& request) {
  Stack named = Plain({request.GetInt(ITEM_ID), request.GetInt(ITEM_TYPE)});
  return named.type == ItemRef::ITEM_TYPE_EQUIPMENT ? s.world.books.Item(named.id, named.type)
                                                    : pugi::xml_node();
}

// The old piece is part of the price, added to the recipe's requirements, so a hero without it is
// refused like one who lacks materials. An empty gear or recipe is refused here on behalf of the
// callers.
Reply Turn(Session& s, pugi::xml_node gear, pugi::xml_node recipe, int to) {
  if (!gear || !recipe) return Refuse(Refusal::NOT_ALLOWED);
  // Read before Barter takes the old piece, so that the replacement below starts from what was
  // worn before the payment.
  auto worn = s.hero.GetInts(CHARACTER_EQUIPMENT);
  int from = gear.attribute("id").as_int();
  Stacks taken = CostOf(recipe);
  taken.push_back({from, ItemRef::ITEM_TYPE_EQUIPMENT});
  Reply reply = Barter(s, taken, {{to, ItemRef::ITEM_TYPE_EQUIPMENT}});
  if (reply->Has(ERROR_CODE)) return reply;

  // Every place that held the old piece gets the new one: {3, 7, 0} with 7 turned into 9 becomes
  // {3, 9, 0}. If the piece wasn't worn, the list stays as it is.
  std::ranges::replace(worn, from, to);
  s.hero.Put(CHARACTER_EQUIPMENT, worn);
  return reply->Put(CHARACTER_EQUIPMENT, worn).Put(CHARACTER_COSMETICS, s.hero.GetInts(CHARACTER_COSMETICS));
}

// CRAFT_ID picks one of the piece's own upgrade entries. That entry gives both the link to the
// recipe and the id of the result, so the client can't name a result the piece doesn't lead to.
Reply UpgradeGear(Session& s, const ServerObject& request) {
  auto gear = GearOf(s, request), upgrade = ChildAt(gear, "upgrade", request.GetInt(CRAFT_ID));
  return Turn(s, gear, RecipeNamedBy(s.world, "upgrades", upgrade), upgrade.attribute("id").as_int());
}

// What a piece was before all its upgrades, and how many those were.
std::pair<int, int> OriginOf(World& world, int gear) {
  // Holds gear by reference: the loop below changes gear, and the same search then looks one step
  // further back.
  auto isUpgradeToIt = [&](pugi::xml_node node) {
    return node.name() == std::string_view("upgrade") && node.attribute("id").as_int() == gear;
  };
  int rank = 0;
  // Climbs from an upgrade entry to the piece that contains it. If 10 upgrades to 11 and 11 to 12,
  // then 12 gives {10, 2} and 10 gives {10, 0}. The loop ends at a piece no upgrade leads to, so
  // the book's upgrades must not form a circle.
  for (; auto upgrade = world.books["EquipmentBook"].find_node(isUpgradeToIt); ++rank)
    gear = upgrade.parent().attribute("id").as_int();
  return {gear, rank};
}

// Pieces that were upgraded as often from the same one can be turned into each other.
pugi::xml_node RecipeForKin(Session& s, pugi::xml_node gear, int to) {
  int from = gear.attribute("id").as_int();
  auto origin = OriginOf(s.world, from);
  // Both the origin and the rank must agree. If 10 upgrades to either 11 or 21, those two are kin,
  // both being {10, 1}. Pieces of rank 0 have no kin.
  if (from == to || origin.second == 0 || origin != OriginOf(s.world, to)) return {};
  return s.world.books["CraftBook"].child("reforges").find_child([&](pugi::xml_node recipe) {
    // A recipe without a rank takes the piece's own rank as its default and so fits them all. The
    // rarity must match in either case, and the first fitting recipe sets the price.
    return recipe.child("rank").text().as_int(origin.second) == origin.second &&
           Rolls::RarityOf(s.world, recipe) == Rolls::RarityOf(s.world, gear);
  });
}

Reply ReforgeGear(Session& s, const ServerObject& request) {
  auto gear = GearOf(s, request);
  int to = request.GetInt(ITEM_RESULT_ID);
  auto recipe = RecipeNamedBy(s.world, "reforges", WithID(gear, "reforge", to));
  // A reforge that the book lists for the piece comes first, and kinship is only tried without
  // one. If neither yields a recipe, Turn refuses.
  return Turn(s, gear, recipe ? recipe : RecipeForKin(s, gear, to), to);
}

// ---- melting down

bool MustKeep(Session& s, const Stack& stack) {
  // A lock holds whatever the quantity, so even one of many copies can't be melted.
  for (const auto& locked : s.hero.GetObjects(CHARACTER_LOCKED_ITEMS))
    if (locked.GetInt(ITEM_ID) == stack.id && locked.GetInt(ITEM_TYPE) == stack.type) return true;
  bool worn = stack.type == ItemRef::ITEM_TYPE_EQUIPMENT &&
              std::ranges::count(s.hero.GetInts(CHARACTER_EQUIPMENT), stack.id) > 0;
  // A worn piece may be melted as long as a copy is left over: with 3 counted, melting 2 passes
  // and melting 3 doesn't.
  return worn && Ledger(s).Count(stack.id, stack.type) <= stack.qty;
}

// The first four materials are what is left of the first four rarities.
Reply MeltItems(Session& s, const ServerObject& request) {
  Stacks taken, given;
  std::map<int, int64_t> remains;
  for (const auto& named : FromList(request.GetObjects(ITEM_LIST))) {
    Stack stack = taken.emplace_back(Plain(named));
    auto kind = s.world.books.Item(stack.id, stack.type);
    // Items are meltable unless the book says otherwise, as a missing attribute counts as true.
    bool melts = kind && kind.attribute("exchangeable").as_bool(true);
    if (!melts || stack.qty < 1) return Refuse(Refusal::NOT_ALLOWED);
    if (MustKeep(s, stack) || Ledger(s).Count(stack.id, stack.type) < stack.qty)
      return Refuse(Refusal::TOO_FEW_INGREDIENTS);
    // Each item leaves two pieces of its material: 3 items of rarity 2 give 6 of material 2.
    // Rarities outside 1 to 4 go to the nearest end, so rarity 6 gives material 4. The sum is kept
    // in 64 bits and only cut to the range of int when the stacks are made.
    remains[std::clamp(Rolls::RarityOf(s.world, kind), 1, 4)] += 2 * int64_t{stack.qty};
  }
  for (auto [material, qty] : remains)
    given.push_back({material, ItemRef::ITEM_TYPE_MATERIAL, int(std::min<int64_t>(qty, INT_MAX))});
  // Deeds are told after the exchange has gone through, so a refused melt counts for nothing.
  Reply reply = Barter(s, taken, given);
  if (!reply->Has(ERROR_CODE))
    for (const auto& stack : taken) Deed::Tell(s.world, s.hero, "melt", stack.qty);
  return reply;
}

// ---- recipes

Reply CraftTrade(Session& s, const ServerObject& request) {
  // Bounds the multiplication below: with this many trades at once, a recipe quantity of up to
  // 21,474 still fits an int.
  constexpr int mostAtOnce = 100'000;
  auto recipe = ChildAt(s.world.books["CraftBook"].child("trades"), "trade", request.GetInt(CRAFT_ID));
  int times = request.GetInt(ITEM_QTY);
  if (!recipe || times < 1 || times > mostAtOnce) return Refuse(Refusal::NOT_ALLOWED);
  Stacks taken = CostOf(recipe), given = Documents::StacksIn(recipe.child("result"));
  // Price and result are scaled by the same factor, and the whole batch is paid at once or
  // refused.
  for (Stacks* stacks : {&taken, &given})
    for (auto& stack : *stacks) stack.qty *= times;
  return Barter(s, taken, given);
}

Reply Fuse(Session& s, const ServerObject& request) {
  int id = request.GetInt(ITEM_ID);
  // The schematic must be known to the hero but isn't itself added to the price, which is its
  // requirements alone.
  auto schematic = s.world.books.Item(id, ItemRef::ITEM_TYPE_FUSION);
  if (!schematic || schematic.attribute("craftlocked").as_bool() ||
      !Ledger(s).Knows(id, ItemRef::ITEM_TYPE_FUSION))
    return Refuse(Refusal::NOT_ALLOWED);
  Stack fused = Documents::StackOf(schematic.child("result").child("item"));
  // Whatever the reason Barter refuses for, the client is told that familiars are missing.
  if (Barter(s, CostOf(schematic), {fused})->Has(ERROR_CODE))
    return Refuse(ErrorCode::FUSION_FAMILIARS_REQUIRED);
  return Ledger(s).WithTotals(fused.toServerObject());
}

const Answers smithy(ServerExtension::MERCHANT_DALC, {{MerchantDALC::ITEM_UPGRADE, UpgradeGear},
                                                      {MerchantDALC::ITEM_REFORGE, ReforgeGear},
                                                      {MerchantDALC::ITEM_EXCHANGE, MeltItems},
                                                      {MerchantDALC::ITEM_TRADE, CraftTrade},
                                                      {MerchantDALC::ITEM_FUSION, Fuse}});

}  // namespace

}  // namespace practice
