// The actions that only open a window.
#include "character/armory/ArmoryEquipmentWindow.h"
#include "character/augments/AugmentTile.h"
#include "character/augments/AugmentWindow.h"
#include "character/enchants/EnchantWindow.h"
#include "character/enchants/EnchantsWindow.h"
#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Enchants.h"
#include "companions/familiars/FamiliarWindow.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "companions/mounts/MountSelectWindow.h"
#include "companions/mounts/MountWindows.h"
#include "crafting/model/CraftBook.h"
#include "crafting/recipes/CraftTradeWindow.h"
#include "crafting/smithy/ItemChangeWindows.h"
#include "crafting/smithy/ItemExchangeWindow.h"
#include "items/actions/BarterOffer.h"
#include "items/actions/ItemActions.h"
#include "items/lists/EquipmentWindow.h"
#include "items/lists/ItemContentsWindow.h"
#include "items/model/equipment/EquipmentBook.h"
#include "social/model/guild/GuildShopRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::ItemActions {

using Current::windows;

namespace {

Object* OpenWindow(std::string_view windowClass) {
  auto* window = windows().GetDialogByClass(windowClass);
  return window ? window->object() : nullptr;
}

// From the hero's own window and the results. Beside a list of loot, what he wears is only shown. A friend's
// message lies on a layer of its own, and the window below it stays in use.
bool LetsChangeGear() {
  auto open = windows().GetDialogsByClass<WindowsMain>();
  std::erase_if(open, [](auto* window) { return window->layer != GameContainer::LAYER_DIALOG; });
  return !open.empty() && (open.back()->Is("CharacterWindow") || open.back()->Is("VictoryWindow"));
}

void ChangeEquipment(const Action& action) {
  auto* equipment = EquipmentBook::Lookup(action->itemRef()->id);
  if (!equipment) return;
  int slot = Equipment::getAvailableSlot(equipment->equipmentType());
  if (action->itemType() == ItemRef::ITEM_TYPE_ARMORY)
    windows().NewArmoryEquipmentWindow(slot);
  else if (LetsChangeGear())
    windows().NewEquipmentWindow(slot);
}

void ChangeAugment(const Character& hero, const AugmentData* augment) {
  if (!augment || !hero.augments) return;
  if (hero.augments->getFamiliarAugmentSlot(augment->familiarRef, augment->slot))
    windows().NewAugmentOptionsWindow(augment->familiarRef, augment->slot);
}

}  // namespace

void Change(const Action& action) {
  auto* hero = Character::Playing();
  if (!hero) return;
  auto* row = action->itemData.get();
  switch (action->itemType()) {
    case ItemRef::ITEM_TYPE_EQUIPMENT:
    case ItemRef::ITEM_TYPE_ARMORY:
      return ChangeEquipment(action);
    case ItemRef::ITEM_TYPE_MOUNT:
      windows().NewMountSelectWindow(hero->mounts(), true);
      break;
    case ItemRef::ITEM_TYPE_ARMORY_MOUNT:
      windows().NewArmoryMountSelectWindow(hero->mounts(), true);
      break;
    case ItemRef::ITEM_TYPE_ENCHANT:
      if (hero->enchants)
        windows().NewEnchantOptionsWindow(hero->enchants->getEnchantSlot(dynamic_cast<EnchantData*>(row)));
      break;
    case ItemRef::ITEM_TYPE_AUGMENT:
      return ChangeAugment(*hero, dynamic_cast<AugmentData*>(row));
  }
}

void View(const Action& action) {
  auto* hero = Character::Playing();
  if (!hero) return;
  const auto& row = action->itemData;
  auto* item = action->itemRef();
  switch (action->itemType()) {
    case ItemRef::ITEM_TYPE_FAMILIAR:
      windows().NewFamiliarWindow(FamiliarBook::Lookup(item->id),
                                  FamiliarOwner{.isMe = hero->getItemQty(item) > 0},
                                  OpenWindow("FamiliarsWindow"));
      break;
    case ItemRef::ITEM_TYPE_MOUNT:
      if (auto mount = std::dynamic_pointer_cast<MountData>(row)) windows().NewMountWindow(mount);
      break;
    case ItemRef::ITEM_TYPE_ARMORY_MOUNT:
      if (auto mount = std::dynamic_pointer_cast<MountData>(row)) windows().NewArmoryMountWindow(mount);
      break;
    case ItemRef::ITEM_TYPE_ENCHANT:
    case ItemRef::ITEM_TYPE_ARMORY_ENCHANT:
      if (auto enchant = std::dynamic_pointer_cast<EnchantData>(row)) windows().NewEnchantWindow(enchant);
      break;
    case ItemRef::ITEM_TYPE_AUGMENT:
      if (auto augment = std::dynamic_pointer_cast<AugmentData>(row))
        windows().NewAugmentWindow(augment, OpenWindow("AugmentSelectWindow"));
      break;
    default:
      auto* ofGuild = dynamic_cast<const GuildShopRefModelData*>(row.get());
      windows().NewItemContentsWindow(item, BoxOffer{row->qty(), std::dynamic_pointer_cast<BarterOffer>(row),
                                                     ofGuild ? &ofGuild->guildShopRef : nullptr});
  }
}

void Exchange(const Action& action) {
  windows().NewItemExchangeWindow(ItemData(action->itemRef(), action->itemData->qty()));
}

void Upgrade(const Action& action) {
  if (auto* item = EquipmentBook::Lookup(action->itemRef()->id)) windows().NewEquipmentUpgradeWindow(item);
}

void Reforge(const Action& action) {
  if (auto* item = EquipmentBook::Lookup(action->itemRef()->id)) windows().NewItemReforgeWindow(item);
}

void Trade(const Action& action) {
  windows().NewCraftTradeWindow(CraftBook::GetItemTradeRefs(action->itemRef()));
}

}  // namespace stelmaran::ItemActions
