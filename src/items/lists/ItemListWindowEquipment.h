#pragma once
#include "items/lists/ItemListWindow.h"

namespace stelmaran {

// For lists with equipment in them: the hero stands beside it, to try things on.
class ItemListWindowEquipment : public ItemListWindow {
  COMPONENT(ItemListWindowEquipment, ItemListWindow)
};

}  // namespace stelmaran
