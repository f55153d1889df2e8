#include "items/actions/ItemActions.h"

#include "audio/PlaySoundLink.h"
#include "character/augments/AugmentWindow.h"
#include "character/enchants/EnchantWindow.h"
#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "character/model/slots/Enchants.h"
#include "companions/model/Mounts.h"
#include "companions/mounts/MountWindows.h"
#include "core/D.h"
#include "data/language/LanguageLink.h"
#include "items/ItemScreens.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/use/ConsumableManager.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::ItemActions {

namespace {

// An item that the server turns into something owned, with values of its own. `receive` gives that to the
// hero.
template <class Owned>
void Unveil(const Action& action, Request (CharacterDALC::*send)(int),
            void (*receive)(Character& hero, std::shared_ptr<Owned> owned)) {
  auto onReply = [=](const ServerObject& reply) {
    if (reply.Has(ServerConstants::ERROR_CODE)) {
      int error = reply.GetInt(ServerConstants::ERROR_CODE);
      return send == &CharacterDALC::doMountUse ? D::LogError(fmt::format("OnMountUse::{}", error))
                                                : Current::windows().ShowErrorCode(error);
    }
    auto* hero = Character::Playing();
    auto used = ItemData::fromServerObject(reply);
    if (!hero || !used) return;
    hero->removeItem(*used);
    ItemScreens::RemoveFromList(*used);
    PlaySoundLink("exchange");
    if (auto owned = Owned::fromServerObject(reply)) receive(*hero, std::move(owned));
    if (send != &CharacterDALC::doEnchantUse) action->RunCallback(std::make_shared<ItemData>(*used));
  };
  Current::project().requestRaw((CharacterDALC::instance().*send)(action->itemRef()->id), onReply);
}

void ReceiveMount(Character& hero, std::shared_ptr<MountData> mount) {
  if (hero.mounts) hero.mounts->addMount(mount);
  Current::windows().NewMountWindow(mount);
}

void ReceiveEnchant(Character& hero, std::shared_ptr<EnchantData> enchant) {
  if (hero.enchants) hero.enchants->addEnchant(enchant);
  Current::windows().NewEnchantWindow(enchant);
}

void ReceiveAugment(Character& hero, std::shared_ptr<AugmentData> augment) {
  if (hero.augments) hero.augments->addAugment(augment);
  Current::windows().NewAugmentWindow(augment);
}

void OnExecuteItemGenericAction(const Action& action) {
  if (!Character::Playing()) return;
  switch (action->itemType()) {
    case ItemRef::ITEM_TYPE_CONSUMABLE:
      ConsumableManager::instance().SetupConsumable({action->itemRef(), action->itemData->qty()});
      return ConsumableManager::instance().DoUseConsumable();
    case ItemRef::ITEM_TYPE_MOUNT:
    case ItemRef::ITEM_TYPE_ARMORY_MOUNT:
      return Unveil(action, &CharacterDALC::doMountUse, ReceiveMount);
    case ItemRef::ITEM_TYPE_ENCHANT:
      return Unveil(action, &CharacterDALC::doEnchantUse, ReceiveEnchant);
    case ItemRef::ITEM_TYPE_AUGMENT:
      return Unveil(action, &CharacterDALC::doAugmentUse, ReceiveAugment);
  }
}

}  // namespace

void ToggleEquip(const Action& action) {
  int itemType = action->itemType();
  action->RunCallback(action->itemData);
  auto* hero = Character::Playing();
  auto* item = EquipmentBook::Lookup(action->itemRef()->id);
  if (!hero || !item) return;
  bool puttingOn = action->type == ItemActionBase::TYPE_EQUIP;
  int slot = Equipment::getAvailableSlot(item->equipmentType());
  if (itemType == ItemRef::ITEM_TYPE_EQUIPMENT && hero->equipment) {
    hero->equipment->setEquipmentSlot(puttingOn ? item : nullptr, slot);
    hero->saveEquipment();
  } else if (auto* set = Armory::CurrentSet(); set && itemType == ItemRef::ITEM_TYPE_ARMORY) {
    set->SetArmoryEquipmentSlot(puttingOn ? item : nullptr, slot);
    set->Save();
  } else {
    return;
  }
  PlaySoundLink(puttingOn ? "equip" : "unequip");
  action->type = puttingOn ? ItemActionBase::TYPE_UNEQUIP : ItemActionBase::TYPE_EQUIP;
}

void Use(const Action& action) {
  auto* consumable = dynamic_cast<const ConsumableRef*>(action->itemRef());
  if (!consumable) return;
  ConsumableManager::instance().SetupConsumable(consumable, action->itemData->qty(), action->forceConsume);
  ConsumableManager::instance().ProcessUse();
}

void Identify(const Action& action) {
  auto* hero = Character::Playing();
  if (!hero) return;
  // The first two are steps of the tutorial, which a question would interrupt.
  for (int step : {Tutorial::AUGMENTS_IDENTIFY_TILE, Tutorial::ENCHANTS_IDENTIFY_TILE}) {
    if (hero->tutorial.GetState(step)) continue;
    hero->tutorial.SetState(step);
    return OnExecuteItemGenericAction(action);
  }
  ItemScreens::Confirm(LanguageLink::UI_CONFIRM, LanguageLink::UI_IDENTIFY_CONFIRM,
                       action->itemRef()->coloredName(), [action] { OnExecuteItemGenericAction(action); });
}

void Summon(const Action& action) {
  ItemScreens::Confirm(LanguageLink::UI_SUMMON, LanguageLink::UI_SUMMON_CONFIRM,
                       action->itemRef()->coloredName(), [action] { OnExecuteItemGenericAction(action); });
}

}  // namespace stelmaran::ItemActions
