#pragma once
#include "data/Catalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// Whatever is used up: potions, keys, boosters, chests.
class ConsumableRef : public ItemRef {
 public:
  explicit ConsumableRef(int id) : ItemRef(id, ITEM_TYPE_CONSUMABLE) {}
};

class ConsumableBook {
 public:
  static const ConsumableRef* Lookup(int id) { return consumables.Find(id); }

 private:
  static inline Catalogue<ConsumableRef> consumables;
};

}  // namespace stelmaran
