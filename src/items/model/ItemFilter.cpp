/*
 * Loads, saves and applies the filter of each item list. One row per list binds it to its stored
 * settings, to the test that hides items and to what its window offers, so the methods only look
 * up the row. The constructor reads the settings of the hero who plays; changes to filter and
 * advanced stay in the object until Save writes both back.
 */
#include "items/model/ItemFilter.h"

#include "character/model/Character.h"
#include "character/model/slots/RuneBook.h"
#include "data/VariableBook.h"
#include "device/PersistentPlayerData.h"
#include "items/model/ItemKind.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/goods/ConsumableRef.h"

namespace stelmaran {

namespace {

struct FilteredList {
  int (*load)(PersistentPlayerData& store, int charID, AdvancedFilterSettings& advanced);
  void (*save)(PersistentPlayerData& store, int charID, const ItemFilter& filter);
  bool (*hides)(FilterEntry, int, const AdvancedFilterSettings&, const std::vector<int>&);
  ItemFilter::Offer offer;
};

// Expands to the first three members of FilteredList, so a row has to add just the offer; the
// order must match that struct.
#define STORED_AS(Name)                                                           \
  [](PersistentPlayerData& store, int charID, AdvancedFilterSettings& advanced) { \
    advanced = store.Get##Name##AdvancedFilter(charID);                           \
    return store.Get##Name##Filter(charID);                                       \
  },                                                                              \
      [](PersistentPlayerData& store, int charID, const ItemFilter& filter) {     \
        store.Set##Name##Filter(charID, filter.filter);                           \
        store.Set##Name##AdvancedFilter(charID, filter.advanced);                 \
      },                                                                          \
      &ItemListFilters::GetIs##Name##Filtered

const FilteredList& FilteredListOf(ItemFilter::List list) {
  enum : int {
    ALL = ItemFilter::ALL,
    EQUIPMENT = ItemRef::ITEM_TYPE_EQUIPMENT,
    MATERIAL = ItemRef::ITEM_TYPE_MATERIAL,
    CURRENCY = ItemRef::ITEM_TYPE_CURRENCY,
    CONSUMABLE = ItemRef::ITEM_TYPE_CONSUMABLE,
    RUNE = ItemRef::ITEM_TYPE_RUNE,
    ENCHANT = ItemRef::ITEM_TYPE_ENCHANT,
    FISH = ItemRef::ITEM_TYPE_FISH,
    AUGMENT = ItemRef::ITEM_TYPE_AUGMENT,
  };
  // Types of augments start at 0, which as a filter means ALL, so they are stored one higher: type
  // 0 as 1 and type 3 as 4.
  static const std::vector<int> slots{1, 2, 3, 4, 5, 6, 7, 8}, augments{0, 1, 2, 3},
      rarities{1, 2, 3, 4, 5, 6, 7, 8};
  // Indexed by ItemFilter::List, so the rows must stay in the order of that enum.
  static const FilteredList lists[] = {
      {STORED_AS(Inventory), {{ALL, EQUIPMENT, MATERIAL, CONSUMABLE, FISH}, -1, {}, rarities, slots}},
      {STORED_AS(Exchange), {{ALL, EQUIPMENT, AUGMENT, RUNE, ENCHANT}, -1, {}, {1, 2, 3, 4, 5, 6, 8}, slots}},
      {STORED_AS(Trade), {{ALL, EQUIPMENT, AUGMENT, RUNE, MATERIAL, CONSUMABLE, CURRENCY}, -1, {}, rarities}},
      {STORED_AS(Augment), {{ALL}, AUGMENT, augments, {1, 2, 3, 4, 6}, {}, augments}},
      {STORED_AS(Upgrade), {{ALL}, EQUIPMENT, slots, {1, 2, 3, 4, 5, 6, 7}, slots}},
      {STORED_AS(Reforge), {{ALL}, EQUIPMENT, slots, {3, 4, 5, 6, 7}, slots}},
  };
  return lists[list];
}
#undef STORED_AS

// With no hero playing, the settings are kept under id 0.
int FilteringHero() { return Character::Playing() ? Character::Playing()->id : 0; }

}  // namespace

ItemFilter::ItemFilter(List list) : list(list) {
  // This runs in the body, when advanced is already constructed; in the initializer list filter
  // would come first, and load would write to a member that doesn't exist yet.
  filter = FilteredListOf(list).load(PersistentPlayerData::instance(), FilteringHero(), advanced);
}

void ItemFilter::Save() const {
  FilteredListOf(list).save(PersistentPlayerData::instance(), FilteringHero(), *this);
}

const ItemFilter::Offer& ItemFilter::offer() const { return FilteredListOf(list).offer; }

bool ItemFilter::Hides(const ItemRef& item) const {
  // Lists for one type of item, such as UPGRADE, are narrowed by subtypes, the others by item
  // types.
  const auto& codes = offer().subtypes.empty() ? offer().types : offer().subtypes;
  FilterEntry entry = EntryOf(item);
  // Among recipes a bag counts as what is in it.
  auto* bag = list == TRADE ? dynamic_cast<const ConsumableRef*>(&item) : nullptr;
  if (bag && bag->consumableItemType > 0) entry.type = bag->consumableItemType;
  return FilteredListOf(list).hides(entry, filter, advanced, codes);
}

// An armory item is entered under the type it stands for, so that one filter choice covers both.
FilterEntry ItemFilter::EntryOf(const ItemRef& item) {
  auto* equipment = dynamic_cast<const EquipmentRef*>(&item);
  auto* fishing = VariableBook::Get().fishingEquipmentSubtype;
  return {ItemKind::PlainType(item.itemType()), item.rarity(), item.subtype(),
          equipment && fishing && equipment->hasSubtype(fishing->id)};
}

}  // namespace stelmaran
