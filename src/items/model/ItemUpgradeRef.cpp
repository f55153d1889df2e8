#include "items/model/ItemUpgradeRef.h"

#include "crafting/model/CraftBook.h"
#include "items/model/ItemBook.h"

namespace stelmaran {

const ItemRef* ItemUpgradeRef::getUpgradeItemRef() const { return ItemBook::Lookup(itemID, itemType); }
const ItemRef* ItemReforgeRef::itemRef() const { return ItemBook::Lookup(itemID, itemType); }

const CraftUpgradeRef* ItemUpgradeRef::getUpgradeRef() const {
  return CraftBook::LookupUpgradeLink(upgradeLink);
}
const CraftReforgeRef* ItemReforgeRef::reforgeRef() const {
  return CraftBook::LookupReforgeLink(reforgeLink);
}

}  // namespace stelmaran
