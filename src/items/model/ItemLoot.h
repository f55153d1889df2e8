#pragma once
#include "items/model/ItemData.h"

namespace stelmaran {

// Something that may drop.
struct ItemLoot {
  ItemData itemData;
  float perc = 0;  // its chance, in percent
};

}  // namespace stelmaran
