/*
 * Builds the upgrade, reforge, reroll and trade recipes from the game data and answers searches
 * for them. Init fills one shared set of deques, which are empty until then. Searches by link or
 * rarity take the first match in the order of the data, while the filtered lists of trades all
 * pass through OpenTrades, which tests the hero's access afresh on each call. Results point into
 * the deques, so they must not be kept across Clear or another Init.
 */
#include "crafting/model/CraftBook.h"

#include "core/D.h"
#include "core/Util.h"
#include "items/model/RarityRef.h"
#include "items/model/goods/ConsumableRef.h"

namespace stelmaran {

namespace {

struct {
  std::deque<CraftUpgradeRef> upgrades;
  std::deque<CraftReforgeRef> reforges;
  std::deque<CraftRerollRef> rerolls;
  std::deque<CraftTradeRef> trades;
} recipes;

template <class Recipe>
const Recipe* FirstRecipe(const std::deque<Recipe>& list, auto condition) {
  auto found = std::ranges::find_if(list, condition);
  return found == list.end() ? nullptr : &*found;
}

// Works because Init gives each recipe its place as its id. With three recipes, 0 to 2 are found,
// while -1 and 3 give null.
template <class Recipe>
const Recipe* RecipeAt(const std::deque<Recipe>& list, int id) {
  return id >= 0 && id < std::ssize(list) ? &list[id] : nullptr;
}

template <class Recipe>
const Recipe* RecipeOfLink(const std::deque<Recipe>& list, std::string_view link) {
  // Without this, an empty link would match the first recipe whose own link is empty.
  if (link.empty()) return nullptr;
  // The link is lowered once, when the condition is made, and then compared as it is, so the
  // stored links have to be in lower case.
  return FirstRecipe(list,
                     [lower = Util::ToLower(link)](const Recipe& recipe) { return recipe.link == lower; });
}

CraftBook::Trades OpenTrades(auto condition) {
  CraftBook::Trades found;
  for (const auto& trade : recipes.trades)
    if (trade.isOpen() && condition(trade)) found.push_back(&trade);
  return found;
}

CraftBook::Trades OfferedTrades(auto condition) {
  // The caller's condition goes first, so the hero's inventory is searched only for trades that
  // fit it.
  return OpenTrades([&](const CraftTradeRef& trade) { return condition(trade) && trade.isRevealed(); });
}

bool FitsRarity(const auto& recipe, const ItemRef& item) {
  // A recipe without a known rarity fits no item, not even one that has none itself.
  return recipe.rarityRef && recipe.rarityRef->Equals(item.rarityRef());
}

}  // namespace

void CraftBook::Clear() { recipes = {}; }

engine::Routine CraftBook::Init(XMLBook::Progress onUpdatedProgress) {
  auto book = XMLBook::instance().craftBook;  // held: the game data may go while frames pass
  // Comes before the loops, as the ids are taken from the sizes of the deques and must start at 0
  // again.
  Clear();
  for (const auto& raw : book->lstUpgrade) recipes.upgrades.emplace_back(recipes.upgrades.size(), raw);
  for (const auto& raw : book->lstReforge) recipes.reforges.emplace_back(recipes.reforges.size(), raw);
  for (const auto& raw : book->lstReroll) recipes.rerolls.emplace_back(recipes.rerolls.size(), raw);
  for (const auto& raw : book->lstTrade) {
    // Items keep the address of this trade. A deque leaves its elements in place when it grows at
    // the end, which a vector would not.
    auto& trade = recipes.trades.emplace_back(recipes.trades.size(), raw);
    for (const auto& stack : trade.tradeRef.requiredItems) stack.itemRef()->addTrade(&trade);
    // Lets a frame pass now and then during the long list. A search made in such a frame sees only
    // the trades added so far.
    if (XMLBook::instance().UpdateProcessingCount()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const std::deque<CraftUpgradeRef>& CraftBook::upgrades() { return recipes.upgrades; }
const std::deque<CraftReforgeRef>& CraftBook::reforges() { return recipes.reforges; }
const std::deque<CraftRerollRef>& CraftBook::rerolls() { return recipes.rerolls; }
const std::deque<CraftTradeRef>& CraftBook::trades() { return recipes.trades; }

// ---- one recipe

const CraftTradeRef* CraftBook::LookupTrade(int id) { return RecipeAt(recipes.trades, id); }
const CraftReforgeRef* CraftBook::LookupReforge(int id) { return RecipeAt(recipes.reforges, id); }

const CraftUpgradeRef* CraftBook::LookupUpgradeLink(std::string_view link) {
  return RecipeOfLink(recipes.upgrades, link);
}

const CraftReforgeRef* CraftBook::LookupReforgeLink(std::string_view link) {
  // This only logs; the search below still runs and gives null for an empty link.
  if (link.empty()) D::LogWarning(D::DATA, "CraftBook::LookupReforgeLink link is null");
  return RecipeOfLink(recipes.reforges, link);
}

// Tries type, subtype and rarity together first. If no recipe has all three, the first of the same
// rarity is taken, even one meant for another type of item, and null is left only when the rarity
// has no recipe.
const CraftRerollRef* CraftBook::GetItemRerollRef(const ItemRef& item) {
  auto* ofItsKind = FirstRecipe(recipes.rerolls, [&](const CraftRerollRef& recipe) {
    return recipe.itemType == item.itemType() && item.MatchesSubtype(recipe.itemSubtype) &&
           FitsRarity(recipe, item);
  });
  if (ofItsKind) return ofItsKind;
  return FirstRecipe(recipes.rerolls, [&](const CraftRerollRef& recipe) { return FitsRarity(recipe, item); });
}

const CraftReforgeRef* CraftBook::getItemReforgeRef(const ItemRef& item, const ItemRef* target) {
  for (const auto& entry : item.reforges)
    if (target && target->Equals(entry.itemRef())) return entry.reforgeRef();
  return FirstRecipe(recipes.reforges, [&](const CraftReforgeRef& recipe) {
    // A recipe for any rank that stands earlier in the data wins over a later one for exactly this
    // rank.
    return (recipe.rank < 0 || recipe.rank == item.rank) && FitsRarity(recipe, item);
  });
}

// ---- lists of trades

CraftBook::Trades CraftBook::availableCraftRecipes() {
  return OfferedTrades(
      [](auto& trade) { return !trade.isOld && trade.crafter == CraftTradeRef::CRAFTER_NONE; });
}

CraftBook::Trades CraftBook::GetTradeRefsByType(int type) {
  return OfferedTrades([type](auto& trade) { return trade.type == type; });
}

CraftBook::Trades CraftBook::GetItemTradeRefs(const ItemRef* ingredient) {
  return OfferedTrades(
      [&](auto& trade) { return ItemData::listHasItem(trade.tradeRef.requiredItems, ingredient); });
}

CraftBook::Trades CraftBook::GetItemsRevealedByCrafter(std::string_view crafter) {
  return OfferedTrades([crafter](auto& trade) { return trade.crafter == crafter; });
}

CraftBook::Trades CraftBook::GetItemsByCrafter(std::string_view crafter) {
  // Goes to OpenTrades directly, so trades that the hero has yet to reveal are in the list as
  // well.
  return OpenTrades([crafter](auto& trade) { return trade.crafter == crafter; });
}

CraftBook::Trades CraftBook::getItemsByResultType(int itemType) {
  return OpenTrades([itemType](const CraftTradeRef& trade) {
    // Needs no test for null, since isOpen has already turned away trades without a result.
    const ItemRef* result = trade.tradeRef.resultItem.itemRef();
    auto* bag = dynamic_cast<const ConsumableRef*>(result);
    return result->itemType() == itemType || (bag && bag->consumableItemType == itemType);
  });
}

}  // namespace stelmaran
