/*
 * Gives a row's item type, or ITEM_TYPE_NONE when it has no item.
 */
#include "data/records/BaseModelData.h"

#include "items/model/ItemRef.h"

namespace stelmaran {

int BaseModelData::type() const { return itemRef() ? itemRef()->itemType() : int(ItemRef::ITEM_TYPE_NONE); }

}  // namespace stelmaran
