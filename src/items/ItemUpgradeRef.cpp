/*
 * Finds the item behind an upgrade or a reforge from the stored id and type, anew at each call.
 */
#include "items/ItemUpgradeRef.h"

#include "items/ItemBook.h"

namespace stelmaran {

const ItemRef* ItemUpgradeRef::getUpgradeItemRef() const { return ItemBook::Lookup(itemID, itemType); }
const ItemRef* ItemReforgeRef::itemRef() const { return ItemBook::Lookup(itemID, itemType); }

}  // namespace stelmaran
