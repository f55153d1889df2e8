#pragma once
#include "data/BaseRef.h"
#include "data/CraftBookData.h"
#include "data/XMLBook.h"
#include "items/ItemData.h"

namespace stelmaran {

class GameRequirement;

// What the forge takes for its work.
class CraftRecipeRef : public BaseRef {
 public:
  CraftRecipeRef(int id, const CraftBookData::Recipe& raw);
  bool RequirementsMet() const;  // the hero owns all of it

  std::vector<ItemData> requiredItems;
};

class CraftUpgradeRef : public CraftRecipeRef {
 public:
  using CraftRecipeRef::CraftRecipeRef;
};

class CraftReforgeRef : public CraftRecipeRef {
 public:
  using CraftRecipeRef::CraftRecipeRef;
};

// Makes items of others.
class CraftTradeRef : public CraftRecipeRef {
 public:
  CraftTradeRef(int id, const CraftBookData::Trade& raw);
  ItemData resultItem;
  const GameRequirement* requirement = nullptr;  // the feature that it belongs to
};

// The recipes, numbered by their places. Items know those that use them.
class CraftBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const CraftUpgradeRef* LookupUpgradeLink(std::string_view link);  // in any letter case
  static const CraftReforgeRef* LookupReforgeLink(std::string_view link);
  // The open trades that make such items, or a bag of them.
  static std::vector<const CraftTradeRef*> getItemsByResultType(int itemType);
};

}  // namespace stelmaran
