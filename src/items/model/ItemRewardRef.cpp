#include "items/model/ItemRewardRef.h"

#include "character/model/Character.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

ItemRewardRef::ItemRewardRef(int id, const VariableBookData::Item& raw)
    : BaseRef(id),
      type(raw.rewardType == "login" ? REWARD_TYPE_LOGIN : REWARD_TYPE_NONE),
      dialog(raw.dialog.value_or("")),
      itemData(ItemBook::Lookup(raw.id, raw.type), raw.qty),
      dateRef(raw.startDate, raw.endDate) {
  LoadDetails(raw);
}

const std::string& ItemRewardRef::name() const {
  return itemData.itemRef() ? itemData.itemRef()->name() : BaseRef::name();
}

bool ItemRewardRef::isAvailable() const {
  auto* item = itemData.itemRef();
  if (!isActive() || !item) return false;
  auto* hero = Character::Playing();
  return !item->unique || !hero || !hero->inventory.hasOwnedItem(item);
}

}  // namespace stelmaran
