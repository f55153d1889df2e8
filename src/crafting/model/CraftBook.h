#pragma once
#include <deque>

#include "crafting/model/CraftRecipeRef.h"
#include "data/XMLBook.h"

namespace stelmaran {

// The recipes, numbered by their places. Items know the trades that use them.
class CraftBook {
 public:
  using Trades = std::vector<const CraftTradeRef*>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const std::deque<CraftUpgradeRef>& upgrades();
  static const std::deque<CraftReforgeRef>& reforges();

  static const CraftUpgradeRef* LookupUpgradeLink(std::string_view link);  // these two in any letter case
  static const CraftReforgeRef* LookupReforgeLink(std::string_view link);
  // For want of one for its kind, any of its rarity.
  static const CraftRerollRef* GetItemRerollRef(const ItemRef& item);
  // The one that the item names for that target, else the first for its rank and rarity.
  static const CraftReforgeRef* getItemReforgeRef(const ItemRef& item, const ItemRef* target);

  // Of the trades that are open to the hero, those that are revealed too…
  static Trades availableCraftRecipes();  // at the smithy
  static Trades GetTradeRefsByType(int type);
  static Trades GetItemTradeRefs(const ItemRef* ingredient);
  static Trades GetItemsRevealedByCrafter(std::string_view crafter);
  // …and revealed or not.
  static Trades GetItemsByCrafter(std::string_view crafter);
  static Trades getItemsByResultType(int itemType);  // that make such items, or a bag of them

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const std::deque<CraftRerollRef>& rerolls();
  static const std::deque<CraftTradeRef>& trades();
  static const CraftTradeRef* LookupTrade(int id);
  static const CraftReforgeRef* LookupReforge(int id);
};

}  // namespace stelmaran
