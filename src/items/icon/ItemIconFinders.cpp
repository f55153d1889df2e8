/*
 * Searches a list of icons for the one, or those, that fit a condition. Most searches give
 * FirstIcon a test and return the first match in list order, or null; GetLowestRarityItems gathers
 * several. The upgrade search reads the marker already on the icon, so the comparison must have
 * been set up before.
 */
#include "battle/model/AbilityRef.h"
#include "character/model/Character.h"
#include "items/icon/ItemCompareWidget.h"
#include "items/icon/ItemIcon.h"
#include "items/model/RarityRef.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentRef.h"

namespace stelmaran {

namespace {

// Of an icon that has at least one of it.
const EquipmentRef* EquipmentOn(const ItemIcon& icon) {
  auto* item = icon.itemRef();
  bool there = item && icon.qty() > 0 && item->itemType() == ItemRef::ITEM_TYPE_EQUIPMENT;
  return there ? dynamic_cast<const EquipmentRef*>(item) : nullptr;
}

ItemIcon* FirstIcon(const ItemIcon::Icons& icons, auto fits) {
  // Null and empty icons are skipped before the test runs, so a test may use itemRef() without
  // checking it.
  auto found =
      std::ranges::find_if(icons, [&](ItemIcon* icon) { return icon && icon->itemRef() && fits(*icon); });
  return found == icons.end() ? nullptr : *found;
}

}  // namespace

ItemIcon* ItemIcon::GetEquipmentTile(bool upgradeOnly, const Icons& icons) {
  return FirstIcon(icons, [&](const ItemIcon& icon) {
    return EquipmentOn(icon) && (!upgradeOnly || icon.GetComparison() == ItemCompareWidget::COMPARE_BETTER);
  });
}

int ItemIcon::GetEquipmentTileIndex(bool upgradeOnly, const Icons& icons) {
  ItemIcon* tile = GetEquipmentTile(upgradeOnly, icons);
  return tile ? int(std::ranges::find(icons, tile) - icons.begin()) : -1;
}

ItemIcon::Icons ItemIcon::GetLowestRarityItems(const Icons& icons) {
  // The first pass finds the lowest rarity, the second collects its icons in list order. Stocked
  // icons of rarity 3, 1, 2, 1 give the second and the fourth.
  int lowest = RarityRef::RARITY_TYPE_COUNT;
  for (auto* icon : icons)
    if (icon->itemRef()) lowest = std::min(lowest, icon->itemRef()->rarity());
  Icons found;
  for (auto* icon : icons)
    if (icon->itemRef() && icon->qty() > 0 && icon->itemRef()->rarity() == lowest) found.push_back(icon);
  return found;
}

ItemIcon* ItemIcon::GetAbilityChangeTile(const Icons& icons) {
  auto* hero = Character::Playing();
  auto* held =
      hero && hero->equipment ? hero->equipment->getEquipmentSlot(Equipment::SLOT_TYPE_MAINHAND) : nullptr;
  if (!held) return nullptr;
  return FirstIcon(icons, [&](const ItemIcon& icon) {
    auto* weapon = EquipmentOn(icon);
    if (!weapon || weapon->equipmentType() != held->equipmentType() || weapon->abilities().empty())
      return false;
    // The count is compared first, which also covers a held weapon without abilities: a candidate
    // with one has 1 > 0, and front() isn't called on the empty list. With equal counts only the
    // first ability decides.
    return weapon->abilities().size() > held->abilities().size() ||
           weapon->abilities().front()->id != held->abilities().front()->id;
  });
}

ItemIcon* ItemIcon::GetItemTypeSubtypeTile(const Icons& icons, int type, int subtype) {
  return FirstIcon(icons, [&](const ItemIcon& icon) {
    // The quantity isn't looked at here, so an icon showing 0 can be found too.
    return icon.itemRef()->itemType() == type && icon.itemRef()->MatchesSubtype(subtype);
  });
}

}  // namespace stelmaran
