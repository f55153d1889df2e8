#pragma once
#include "data/GameModifier.h"
#include "data/records/ConsumableBookData.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// Whatever is used up: potions, keys, chests, boosts.
class ConsumableRef : public ItemRef {
 public:
  enum : int {
    CONSUMABLE_TYPE_KEY = 1,
    CONSUMABLE_TYPE_HEALING_POTION,
    CONSUMABLE_TYPE_REVIVE_POTION,
    CONSUMABLE_TYPE_LOOT,
    CONSUMABLE_TYPE_MODIFIERS,
    CONSUMABLE_TYPE_SKIN_COLOR,
    CONSUMABLE_TYPE_STAT_RESET,
    CONSUMABLE_TYPE_SUPER_POTION,
    CONSUMABLE_TYPE_CUSTOMIZE,
    CONSUMABLE_TYPE_CHANGENAME,
    CONSUMABLE_TYPE_CUSTOMCONSUM = 12,
    CONSUMABLE_TYPE_VIPGOR = 15,
  };
  static constexpr const char* TUTORIAL_SCHEMATIC = "tutorial_schematic";  // the box text of its consumable

  ConsumableRef(int id, const ConsumableBookData::Consumable& raw);

  int subtype() const override { return consumableType; }
  bool inventoryUsable() const;
  std::string localizedSummary() const;

  int consumableType;  // -1 for a kind that the game doesn't know
  std::string value;   // of boosts: their length in milliseconds
  int currencyID;      // what it refills
  int requiredZone, eventRequired, consumableItemType;
  bool viewable, displayQty, displayCompare, displayUnlocked, forceConsume, hidden;
  GameModifiers modifiers;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string getConsumableTypeName(int type);
  using ItemRef::CompareTo;
  int CompareTo(const ConsumableRef* other) const;  // by kind, then id

 private:
  std::string summary;
};

}  // namespace stelmaran
