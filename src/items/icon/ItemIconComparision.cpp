/*
 * Picks the marker for an icon by setting its item against what is worn. Setup stores the model
 * and clears the old marker, then a cosmetic takes precedence over a comparison. ShowComparison
 * chooses the method by item type, and the results reach the ItemCompareWidget through
 * PlayComparison.
 */
#include "items/icon/ItemIconComparision.h"

#include "character/model/slots/Enchants.h"
#include "companions/model/Mounts.h"
#include "items/icon/ItemCompareWidget.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/equipment/Worn.h"

namespace stelmaran {

namespace {
int StatTotalOf(const BaseModelData& model) { return model.power() + model.stamina() + model.agility(); }
}  // namespace

void ItemIconComparision::Setup(std::shared_ptr<BaseModelData> model, bool showCosmetic,
                                bool showComparison) {
  data = std::move(model);
  HideComparison();
  if (showCosmetic)
    PlayComparison(ItemCompareWidget::COMPARE_COSMETIC);
  else if (showComparison)
    ShowComparison();
}

void ItemIconComparision::ShowComparison() {
  // Cleared up front, so item types without a case below, and comparisons that return early, leave
  // no marker.
  HideComparison();
  if (!data || !data->itemRef()) return;
  switch (data->itemRef()->itemType()) {
    case ItemRef::ITEM_TYPE_EQUIPMENT:
    case ItemRef::ITEM_TYPE_ARMORY:
      return CompareEquipment();
    case ItemRef::ITEM_TYPE_ENCHANT:
    case ItemRef::ITEM_TYPE_ARMORY_ENCHANT:
      return CompareEnchant();
    case ItemRef::ITEM_TYPE_MOUNT:
    case ItemRef::ITEM_TYPE_ARMORY_MOUNT:
      return CompareMount();
  }
}

void ItemIconComparision::CompareEquipment() {
  auto* item = dynamic_cast<const EquipmentRef*>(data->itemRef());
  if (!item) return;
  auto* worn = Worn::EquipmentFor(*item);
  // Nothing worn counts as 0, so an item with a total of 135 is better. The worn item itself gets
  // the equipped label, whatever the totals.
  ShowStatComparison(worn ? worn->total() : 0, item->total(), worn && worn->id == item->id);
}

void ItemIconComparision::CompareEnchant() {
  auto* enchant = dynamic_cast<const EnchantData*>(data.get());
  auto* slotted = Worn::EnchantsFor(*data->itemRef());
  if (!enchant || !slotted) return;
  if (slotted->getEnchantEquipped(enchant)) return PlayComparison(ItemCompareWidget::COMPARE_EQUIPPED);
  // Unlike equipment and mounts, an enchant facing an empty slot gets no marker, as there is
  // nothing to compare.
  if (auto other = slotted->getSlot(enchant->slot))
    ShowStatComparison(other->total(), enchant->total(), false);
}

void ItemIconComparision::CompareMount() {
  auto* mount = dynamic_cast<const MountData*>(data.get());
  if (!mount) return;
  auto ridden = Worn::MountFor(*data->itemRef());
  ShowStatComparison(ridden ? StatTotalOf(*ridden) : 0, StatTotalOf(*mount),
                     ridden && ridden->uid == mount->uid);
}

void ItemIconComparision::ShowStatComparison(int currentStats, int newStats, bool equipped) {
  // Widened before subtracting: 2000000000 against -2000000000 differs by 4000000000, which
  // doesn't fit an int.
  PlayComparison(equipped ? ItemCompareWidget::COMPARE_EQUIPPED
                          : ItemCompareWidget::LabelOf(int64_t(newStats) - currentStats));
}

void ItemIconComparision::PlayComparison(std::string_view label) {
  // Looked up on first use and then kept. An icon without such a widget simply shows no marker.
  if (!itemCompareWidget) itemCompareWidget = object()->GetBelow<ItemCompareWidget>(true);
  if (itemCompareWidget) itemCompareWidget->SetCompare(label);
}

void ItemIconComparision::HideComparison() { PlayComparison(ItemCompareWidget::COMPARE_EQUAL); }

std::string ItemIconComparision::currentLabel() const {
  return itemCompareWidget ? itemCompareWidget->currentLabel() : "";
}

}  // namespace stelmaran
