/*
 * Holds the table with one row per item type and the functions that search it. Rows with a book
 * point to instances of small templates, which give books of different classes one common
 * signature. Numbers and names are found by walking through the rows, so only the place of the
 * first row matters, as it stands in for unknown types. The rows of the armory share the books of
 * the plain types and name those in standsFor.
 */
#include "items/model/ItemKind.h"

#include "assets/AssetURL.h"
#include "character/model/slots/AugmentBook.h"
#include "character/model/slots/EnchantBook.h"
#include "character/model/slots/RuneBook.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "companions/model/MountBook.h"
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

using Items = std::vector<const ItemRef*>;
using Asset = AssetURL;

// Gives the lookup of a book the signature that ItemKind::lookup needs: the pointer to the derived
// definition becomes one to ItemRef.
template <class Book>
const ItemRef* Find(int id) {
  return Book::Lookup(id);
}

// The bounds are ignored. A vector of derived pointers doesn't convert to Items as a whole, so it
// is rebuilt pointer by pointer.
template <class Book>
Items Whole(int, int) {
  auto all = Book::GetAll();
  return {all.begin(), all.end()};
}

// By ids up to the number of records: higher ones are never listed.
template <class Book>
Items Counted(int minID, int maxID) {
  Items found;
  // The end is included, so ids that run from 1 to n are all reached. With the default bounds and
  // 3 records the ids 0 to 3 are tried, and gaps are skipped.
  for (int id = std::max(minID, 0); id <= std::min(maxID, Book::size()); ++id)
    if (auto* item = Book::Lookup(id)) found.push_back(item);
  return found;
}

// clang-format off
constexpr ItemKind itemKinds[] = {
    {ItemRef::ITEM_TYPE_NONE, "none"},
    {ItemRef::ITEM_TYPE_EQUIPMENT, "equipment", Find<EquipmentBook>, Whole<EquipmentBook>, Asset::EQUIPMENT_ICON, Asset::EQUIPMENT, ItemKind::IS_GEAR},
    {ItemRef::ITEM_TYPE_MATERIAL, "material", Find<MaterialBook>, Whole<MaterialBook>, Asset::MATERIAL_ICON, Asset::MATERIAL_ICON},
    {ItemRef::ITEM_TYPE_CURRENCY, "currency", Find<CurrencyBook>, Whole<CurrencyBook>, Asset::CURRENCY_ICON, Asset::CURRENCY_ICON, ItemKind::IS_OPAQUE},
    {ItemRef::ITEM_TYPE_CONSUMABLE, "consumable", Find<ConsumableBook>, Whole<ConsumableBook>, Asset::CONSUMABLE_ICON, Asset::CONSUMABLE_ICON},
    {ItemRef::ITEM_TYPE_SERVICE, "service", Find<ServiceBook>, Whole<ServiceBook>, Asset::SERVICE_ICON, Asset::SERVICE_ICON, ItemKind::IS_OPAQUE},
    {ItemRef::ITEM_TYPE_FAMILIAR, "familiar", Find<FamiliarBook>, Whole<FamiliarBook>, Asset::FAMILIAR_ICON, Asset::NPC, ItemKind::IS_OPAQUE},
    {ItemRef::ITEM_TYPE_FUSION, "fusion", Find<FusionBook>, Whole<FusionBook>, Asset::FUSION_ICON, Asset::FUSION_ICON, ItemKind::IS_OPAQUE},
    {ItemRef::ITEM_TYPE_MOUNT, "mount", Find<MountBook>, Whole<MountBook>, Asset::MOUNT_ICON, Asset::MOUNT, ItemKind::IS_GEAR},
    {ItemRef::ITEM_TYPE_RUNE, "rune", Find<RuneBook>, Counted<RuneBook>, Asset::RUNE_ICON, Asset::RUNE_ICON, ItemKind::IS_GEAR},
    {ItemRef::ITEM_TYPE_GUILD, "guild", Find<GuildBook>, Counted<GuildBook>},
    {ItemRef::ITEM_TYPE_ENCHANT, "enchant", Find<EnchantBook>, Counted<EnchantBook>, Asset::ENCHANT_ICON, Asset::ENCHANT_ICON, ItemKind::IS_GEAR},
    {ItemRef::ITEM_TYPE_FISH, "fish", Find<FishBook>, Counted<FishBook>, Asset::FISH_ICON, Asset::FISH_ICON},
    {ItemRef::ITEM_TYPE_BAIT, "bait", Find<BaitBook>, Counted<BaitBook>, Asset::BAIT_ICON, Asset::BAIT_ICON},
    {ItemRef::ITEM_TYPE_BOBBER, "bobber", Find<BobberBook>, Counted<BobberBook>, Asset::BOBBER_ICON, Asset::BOBBER},
    {ItemRef::ITEM_TYPE_AUGMENT, "augment", Find<AugmentBook>, Counted<AugmentBook>, Asset::AUGMENT_ICON, Asset::AUGMENT_ICON, ItemKind::IS_GEAR},
    // The armory's are other views of the same items, and never listed.
    {ItemRef::ITEM_TYPE_ARMORY, "armory", Find<EquipmentBook>, nullptr, Asset::EQUIPMENT_ICON, Asset::EQUIPMENT, 0, ItemRef::ITEM_TYPE_EQUIPMENT},
    {ItemRef::ITEM_TYPE_ARMORY_MOUNT, "", Find<MountBook>, nullptr, Asset::MOUNT_ICON, Asset::MOUNT, 0, ItemRef::ITEM_TYPE_MOUNT},
    {ItemRef::ITEM_TYPE_ARMORY_ENCHANT, "", Find<EnchantBook>, nullptr, Asset::ENCHANT_ICON, Asset::ENCHANT_ICON, 0, ItemRef::ITEM_TYPE_ENCHANT},
    {ItemRef::ITEM_TYPE_ARMORY_RUNE, "", Find<RuneBook>, nullptr, Asset::RUNE_ICON, Asset::RUNE_ICON, 0, ItemRef::ITEM_TYPE_RUNE},
};
// clang-format on

}  // namespace

// A number without a row gets the first row, whose lookup and list are null, so callers must check
// these before a call.
const ItemKind& ItemKind::Of(int type) {
  auto found = std::ranges::find(itemKinds, type, &ItemKind::type);
  return found == std::end(itemKinds) ? itemKinds[0] : *found;
}

const ItemKind* ItemKind::Named(std::string_view name) {
  auto found = std::ranges::find(itemKinds, name, &ItemKind::name);
  // The test for an empty name is needed because some rows have none; without it "" would find
  // ITEM_TYPE_ARMORY_MOUNT. The result points into the static table and stays valid.
  return name.empty() || found == std::end(itemKinds) ? nullptr : found;
}

// A standsFor of 0 means that a type stands for itself. Unknown numbers come back unchanged as
// well, since the first row has 0 there too.
int ItemKind::PlainType(int type) {
  int plain = Of(type).standsFor;
  return plain ? plain : type;
}

}  // namespace stelmaran
