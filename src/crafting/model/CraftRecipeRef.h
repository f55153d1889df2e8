#pragma once
#include "data/BaseRef.h"
#include "data/records/CraftBookData.h"
#include "items/model/ItemTradeRef.h"
#include "items/model/ItemUpgradeRef.h"

namespace stelmaran {

class GameRequirement;
class RarityRef;

// What the forge takes for its work on an item.
class CraftRecipeRef : public BaseRef {
 public:
  CraftRecipeRef(int id, const CraftBookData::Recipe& raw);
  bool RequirementsMet() const { return ItemTradeRef::HeroOwns(requiredItems); }

  ItemData::List requiredItems;
};

class CraftUpgradeRef : public CraftRecipeRef {
 public:
  CraftUpgradeRef(int id, const CraftBookData::Recipe& raw);

  std::vector<const ItemRef*> UpgradeRequiredItems;  // as the document lists them, with none for the unknown

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<ItemUpgradeRef> GetItemsReforgeRef(int itemType);  // one for each recipe of the book
};

class CraftReforgeRef : public CraftRecipeRef {
 public:
  CraftReforgeRef(int id, const CraftBookData::Reforge& raw);

  const RarityRef* rarityRef;
  int rank;  // below 0: any

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<ItemReforgeRef> GetItemsReforgeRef(int itemType);  // one for each recipe of the book
};

// New bonuses for a mount, an enchant or an augment. Each time costs as much again more.
class CraftRerollRef : public CraftRecipeRef {
 public:
  CraftRerollRef(int id, const CraftBookData::Reroll& raw);
  bool RequirementsMet(int rerolls) const { return ItemTradeRef::HeroOwns(requiredItems, rerolls + 1); }

  const RarityRef* rarityRef;
  int itemType;
  int itemSubtype;  // below 0: any
};

// Makes items of others.
class CraftTradeRef : public BaseRef {
 public:
  static constexpr std::string_view CRAFTER_NONE = "NONE", CRAFTER_MYTHIC_AUGMENT = "mythic_augment",
                                    CRAFTER_MYTHIC_ENCHANT = "mythic_enchant",
                                    CRAFTER_MYTHIC_RUNE = "mythic_rune", CRAFTER_NPC_SETS = "npc_sets",
                                    CRAFTER_ARMORY_FORGE = "armory_forge",
                                    CRAFTER_EVENT_SHOP_EXCHANGE = "event_shop_exchange";
  static constexpr std::string_view VERSION_OLD = "OLD";
  enum : int { TRADE_TYPE_NONE, TRADE_TYPE_MOUNT };

  CraftTradeRef(int id, const CraftBookData::Trade& raw);
  static int GetTradeType(RawText name);  // in any letter case

  bool isOpen() const;      // it makes something, and its feature is open to the hero
  bool isRevealed() const;  // the hero has had all the items that reveal it

  ItemTradeRef tradeRef;
  const GameRequirement* gameRequirement = nullptr;
  std::vector<const ItemRef*>
      craftingRequiredItems;  // they reveal it; an unknown one is none, and never does
  std::string crafter;        // who in town offers it
  int type;
  bool isOld;  // retired

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::string resultItemName() const;
};

}  // namespace stelmaran
