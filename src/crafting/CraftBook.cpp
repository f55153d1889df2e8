/*
 * Turns the raw upgrades, reforges and trades of the game data into recipe objects and searches
 * them by link or by result. Init has to run first, as it fills the three deques that the searches
 * read. Results are pointers into those deques, so they hold only until the next Init clears them.
 */
#include "crafting/CraftBook.h"

#include "character/Character.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "items/ConsumableRef.h"
#include "items/ItemBook.h"
#include "items/ItemRef.h"

namespace stelmaran {

namespace {

std::deque<CraftUpgradeRef> upgrades;
std::deque<CraftReforgeRef> reforges;
std::deque<CraftTradeRef> trades;

template <class Recipe>
const Recipe* FindRecipe(const std::deque<Recipe>& recipes, std::string_view link) {
  // Only the link asked for is lowered, so a recipe is found only if its own link is stored in
  // lower case. An empty link finds nothing, even if some recipe has an empty one.
  auto found = link.empty() ? recipes.end() : std::ranges::find(recipes, Util::ToLower(link), &Recipe::link);
  return found == recipes.end() ? nullptr : &*found;
}

}  // namespace

CraftRecipeRef::CraftRecipeRef(int id, const CraftBookData::Recipe& raw)
    : BaseRef(id), requiredItems(ItemData::FromRecords(raw.requirements)) {
  LoadDetails(raw);
}

// Without a hero nothing is met; with one, a recipe that requires no items is met at once.
bool CraftRecipeRef::RequirementsMet() const {
  auto* hero = Character::Playing();
  return hero && std::ranges::all_of(requiredItems, [&](const ItemData& stack) {
           return hero->getItemQty(stack.itemRef()) >= stack.qty();
         });
}

// The result starts as no item with quantity 0 and stays so when the data names none;
// getItemsByResultType passes over such trades.
CraftTradeRef::CraftTradeRef(int id, const CraftBookData::Trade& raw)
    : CraftRecipeRef(id, raw), resultItem(nullptr, 0) {
  if (raw.requirement)
    requirement = VariableBook::GetGameRequirement(GameRequirement::GetType(*raw.requirement));
  if (raw.result)
    resultItem = {ItemBook::Lookup(raw.result->id, raw.result->type),
                  Util::GetIntFromStringProperty(raw.result->qty)};
}

engine::Routine CraftBook::Init(XMLBook::Progress onUpdatedProgress) {
  const auto& book = *XMLBook::instance().craftBook;
  // The ids below are the sizes before each addition, so the deques must start empty for the first
  // recipe to get 0.
  upgrades.clear(), reforges.clear(), trades.clear();
  for (const auto& raw : book.lstUpgrade) upgrades.emplace_back(upgrades.size(), raw);
  for (const auto& raw : book.lstReforge) reforges.emplace_back(reforges.size(), raw);
  for (const auto& raw : book.lstTrade) {
    auto& trade = trades.emplace_back(trades.size(), raw);
    // The item is handed the address of the trade. That works while more trades are added, because
    // a deque does not move its elements when it grows at the end.
    for (const auto& stack : trade.requiredItems) stack.itemRef()->addTrade(&trade);
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const CraftUpgradeRef* CraftBook::LookupUpgradeLink(std::string_view link) {
  return FindRecipe(upgrades, link);
}
const CraftReforgeRef* CraftBook::LookupReforgeLink(std::string_view link) {
  return FindRecipe(reforges, link);
}

std::vector<const CraftTradeRef*> CraftBook::getItemsByResultType(int itemType) {
  std::vector<const CraftTradeRef*> found;
  for (const auto& trade : trades) {
    const ItemRef* result = trade.resultItem.itemRef();
    if (!result || (trade.requirement && !trade.requirement->RequirementsMet())) continue;
    // The cast gives null for a result that is no consumable, and then only the result's own type
    // counts.
    auto* bag = dynamic_cast<const ConsumableRef*>(result);
    if (result->itemType() == itemType || (bag && bag->consumableItemType == itemType))
      found.push_back(&trade);
  }
  return found;
}

}  // namespace stelmaran
