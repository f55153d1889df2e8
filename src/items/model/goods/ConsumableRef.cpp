/*
 * Builds consumables from their raw records and tells which kinds can be used from the inventory.
 * One table ties each kind's name to its number and to that permission: the constructor searches
 * it by name, inventoryUsable by number. An unknown kind becomes -1, which the table doesn't hold,
 * so such an item can't be used from there.
 */
#include "items/model/goods/ConsumableRef.h"

#include "core/Util.h"
#include "data/language/Language.h"

namespace stelmaran {

namespace {

struct ConsumableKind {
  std::string_view name;
  int type;
  // False unless the row says otherwise, so a new kind stays unusable from the inventory until it
  // is marked USABLE.
  bool inventoryUsable = false;
};

constexpr bool USABLE = true;
// Rows are found by their fields and not by place, because the numbers have gaps: "changename" is
// 10, "customconsum" 12 and "vipgor" 15.
constexpr ConsumableKind CONSUMABLE_TYPES[] = {
    {"key", ConsumableRef::CONSUMABLE_TYPE_KEY},
    {"healingpotion", ConsumableRef::CONSUMABLE_TYPE_HEALING_POTION},
    {"revivepotion", ConsumableRef::CONSUMABLE_TYPE_REVIVE_POTION},
    {"loot", ConsumableRef::CONSUMABLE_TYPE_LOOT, USABLE},
    {"modifiers", ConsumableRef::CONSUMABLE_TYPE_MODIFIERS, USABLE},
    {"skincolor", ConsumableRef::CONSUMABLE_TYPE_SKIN_COLOR, USABLE},
    {"statreset", ConsumableRef::CONSUMABLE_TYPE_STAT_RESET, USABLE},
    {"superpotion", ConsumableRef::CONSUMABLE_TYPE_SUPER_POTION},
    {"customize", ConsumableRef::CONSUMABLE_TYPE_CUSTOMIZE, USABLE},
    {"changename", ConsumableRef::CONSUMABLE_TYPE_CHANGENAME, USABLE},
    {"customconsum", ConsumableRef::CONSUMABLE_TYPE_CUSTOMCONSUM, USABLE},
    {"vipgor", ConsumableRef::CONSUMABLE_TYPE_VIPGOR},
};

int GetConsumableType(std::string_view name) {
  // Only the name asked for is lowered, so the names in the table must be in lower case.
  auto found = std::ranges::find(CONSUMABLE_TYPES, Util::ToLower(name), &ConsumableKind::name);
  return found == std::end(CONSUMABLE_TYPES) ? -1 : found->type;
}

}  // namespace

// Viewable and the display flags hold unless the record denies them, whereas forceConsume must be
// asked for. A record without an item type gets 0.
ConsumableRef::ConsumableRef(int id, const ConsumableBookData::Consumable& raw)
    : ItemRef(id, ITEM_TYPE_CONSUMABLE),
      consumableType(GetConsumableType(raw.type.value_or(""))),
      value(raw.value.value_or("")),
      currencyID(raw.currencyID),
      requiredZone(Util::GetIntFromStringProperty(raw.requiredZone)),
      eventRequired(Util::GetIntFromStringProperty(raw.eventRequired)),
      consumableItemType(raw.consumableItemType ? getItemType(raw.consumableItemType) : 0),
      viewable(Util::GetBoolFromStringProperty(raw.viewable, true)),
      displayQty(Util::GetBoolFromStringProperty(raw.displayQty, true)),
      displayCompare(Util::GetBoolFromStringProperty(raw.displayCompare, true)),
      displayUnlocked(Util::GetBoolFromStringProperty(raw.displayUnlocked, true)),
      forceConsume(Util::GetBoolFromStringProperty(raw.forceConsume)),
      hidden(Util::parseBoolean(raw.hidden)),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)),
      summary(raw.summary.value_or("")) {
  LoadDetails(raw);
}

bool ConsumableRef::inventoryUsable() const {
  auto found = std::ranges::find(CONSUMABLE_TYPES, consumableType, &ConsumableKind::type);
  return found != std::end(CONSUMABLE_TYPES) && found->inventoryUsable;
}

std::string ConsumableRef::localizedSummary() const { return Language::GetString(summary); }

// The number goes into the key, so type 4 reads "consumable_type_4_name".
std::string ConsumableRef::getConsumableTypeName(int type) {
  return Language::GetString(fmt::format("consumable_type_{}_name", type));
}

// A null sorts last. Kind counts before id: kind 4 with id 9 comes before kind 5 with id 2 and
// gives -1, while equal kind and id give 0.
int ConsumableRef::CompareTo(const ConsumableRef* other) const {
  if (!other) return -1;
  auto order = std::pair(consumableType, id) <=> std::pair(other->consumableType, other->id);
  return order < 0 ? -1 : order > 0;
}

}  // namespace stelmaran
