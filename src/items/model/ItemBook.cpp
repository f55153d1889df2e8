#include "items/model/ItemBook.h"

#include "character/model/slots/AugmentBook.h"
#include "character/model/slots/EnchantBook.h"
#include "character/model/slots/RuneBook.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "companions/model/MountBook.h"
#include "core/Lookups.h"
#include "data/ServiceBook.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/CurrencyBook.h"
#include "items/model/goods/MaterialBook.h"
#include "social/model/guild/GuildBook.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"
#include "world/model/fishing/FishBook.h"

namespace stelmaran {

namespace {

using Items = ItemBook::Items;

struct Kind {
  const ItemRef* (*lookup)(int id) = nullptr;
  Items (*list)(int minID, int maxID) = [](int, int) { return Items(); };
};

template <class Book>
const ItemRef* Find(int id) {
  return Book::Lookup(id);
}

template <class Book>
Items Whole(int, int) {
  auto all = Book::GetAll();
  return {all.begin(), all.end()};
}

// By ids up to the number of records: higher ones are never listed.
template <class Book>
Items Counted(int minID, int maxID) {
  Items found;
  for (int id = std::max(minID, 0); id <= std::min(maxID, Book::size()); ++id)
    if (auto* item = Book::Lookup(id)) found.push_back(item);
  return found;
}

constexpr Kind kinds[] = {
    {},
    {Find<EquipmentBook>, Whole<EquipmentBook>},
    {Find<MaterialBook>, Whole<MaterialBook>},
    {Find<CurrencyBook>, Whole<CurrencyBook>},
    {Find<ConsumableBook>, Whole<ConsumableBook>},
    {Find<ServiceBook>, Whole<ServiceBook>},
    {Find<FamiliarBook>, Whole<FamiliarBook>},
    {Find<FusionBook>, Whole<FusionBook>},
    {Find<MountBook>, Whole<MountBook>},
    {Find<RuneBook>, Counted<RuneBook>},
    {Find<GuildBook>, Counted<GuildBook>},
    {Find<EnchantBook>, Counted<EnchantBook>},
    {Find<FishBook>, Counted<FishBook>},
    {Find<BaitBook>, Counted<BaitBook>},
    {Find<BobberBook>, Counted<BobberBook>},
    {Find<AugmentBook>, Counted<AugmentBook>},
    // The armory's types are other views of the same items.
    {Find<EquipmentBook>},
    {Find<MountBook>},
    {Find<EnchantBook>},
    {Find<RuneBook>},
};

Kind KindOf(int type) { return type >= 0 && type < int(std::size(kinds)) ? kinds[type] : Kind(); }

const bool itemsKnown = (
    Lookups::Get().itemName =
        [](int id, int type) {
          auto* item = ItemBook::Lookup(id, type);
          return item ? std::optional(item->coloredName()) : std::nullopt;
        },
    true);

}  // namespace

const ItemRef* ItemBook::Lookup(int id, int type) {
  if (auto lookup = KindOf(type).lookup) return lookup(id);
  D::LogWarning(fmt::format("ItemBook Lookup, Failed to find element for id: {} with type: {}", id, type));
  return nullptr;
}

const ItemRef* ItemBook::Lookup(int id, std::optional<std::string_view> type) {
  return Lookup(id, ItemRef::getItemType(type));
}

Items ItemBook::GetItemsByType(int type, int minID, int maxID) { return KindOf(type).list(minID, maxID); }

Items ItemBook::GetAllItems() {
  Items all;
  for (int type = 1; type < ItemRef::ITEM_TYPE_COUNT; ++type) ItemRef::addItems(all, GetItemsByType(type));
  return all;
}

}  // namespace stelmaran
