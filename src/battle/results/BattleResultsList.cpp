/*
 * Fills a grid with loot and decides whether its icons offer an action. SetLoot makes a row of
 * each stack, and Bind dresses an icon for it.
 */
#include "battle/results/BattleResultsList.h"

#include "character/model/Character.h"
#include "device/PersistentPlayerData.h"
#include "startup/Current.h"

namespace stelmaran {

void BattleResultsList::SetLoot(const ItemData::List& sorted, int battleType) {
  StartList();
  Rows rows;
  // Stacks without an itemRef are left out, so Bind isn't given one.
  for (const ItemData& stack : sorted)
    if (stack.itemRef())
      rows.push_back(std::make_shared<BattleResultsItem>(BattleResultsItem{stack, battleType}));
  SetItems(std::move(rows));
}

void BattleResultsList::Bind(ItemIcon& icon, const Row& row) {
  if (row->itemData.type() == ItemRef::ITEM_TYPE_EQUIPMENT)
    icon.SetEquipmentData(row->itemData);
  else
    icon.SetItemData(row->itemData);
  // OffersActions is virtual, so a derived list can keep the actions on regardless of the
  // settings.
  if (!OffersActions(row->battleType)) icon.SetItemActionType(ItemActionBase::TYPE_NONE);
}

bool BattleResultsList::OffersActions(int battleType) const {
  return Current::device().GetEquipOnResultsTypes(Character::Playing()->id, battleType);
}

}  // namespace stelmaran
