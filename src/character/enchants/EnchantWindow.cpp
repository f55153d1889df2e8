#include "character/enchants/EnchantWindow.h"

#include "character/enchants/EnchantsWindow.h"
#include "character/model/Character.h"
#include "character/model/slots/Enchants.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/model/armory/Armory.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

EnchantWindow* EnchantWindow::New(WindowGenerator& windows, std::shared_ptr<EnchantData> enchant,
                                  WindowPlace place) {
  return windows.Open<EnchantWindow>(windows.ENCHANT, place, enchant);
}

void EnchantWindow::LoadDetails(std::shared_ptr<EnchantData> enchant) {
  enchantData = std::move(enchant);
  Present(enchantData, ItemRef::ITEM_TYPE_ENCHANT, enchantData->allowReroll());
  DoUpdate();
  SCROLL_IN_COMPLETE.Add(this, &EnchantWindow::CheckTutorial);
  CreateWindow();
}

void EnchantWindow::CheckTutorial() {
  if (TutorialManager::CanShow() && equipBtn->object()->activeSelf())
    TutorialManager::ShowStep(Tutorial::ENCHANTS_EQUIP, equipBtn->object(), {.save = true});
}

void EnchantWindow::DoUpdate() {
  std::array stats{enchantData->power(), enchantData->stamina(), enchantData->agility()};
  std::array before = std::exchange(shownStats, stats).value_or(stats);
  for (int stat = 0; auto& text : {txtPower, txtStamina, txtAgility}) {
    Util::ShowChange(text.get(), stats[stat], before[stat]);
    ++stat;
  }
  std::vector<std::string> bonuses;
  for (const auto& modifier : enchantData->getGameModifiers()) bonuses.push_back(modifier->GetTileDesc());
  ShowRoll(bonuses, enchantData->rerolls);
  ShowSlotted(Character::Playing()->enchants->getEnchantEquipped(enchantData.get()));
}

void EnchantWindow::ShowSlotted(bool slotted) {
  ShowEquipped(slotted);
  Util::SetButton(destroyBtn.get(), !slotted);
}

void EnchantWindow::OnEquipBtn() {
  windows().NewEnchantSlotSelectWindow(enchantData, WhileAlive(this, [this] { ShowSlotted(true); }));
}

void EnchantWindow::OnUnequipBtn() {
  ShowSlotted(false);
  EnchantsWindow::DoEnchantEquip(Character::Playing()->enchants->getEnchantSlot(enchantData.get()), nullptr);
}

void EnchantWindow::DoExchange() {
  auto apply = [enchant = enchantData](const ServerObject& reply) {
    Character& hero = *Character::Playing();
    if (hero.armory) hero.armory->RemoveEnchantFromArmoryIfEquipped(*enchant);
    hero.enchants->setEnchantSlots(reply.GetLongs(ServerConstants::ENCHANT_SLOTS));
    hero.enchants->removeEnchant(reply.GetLong(ServerConstants::ENCHANT_UID));
    ReceiveItems(reply);
  };
  Ask(CharacterDALC::instance().doEnchantDestroy(enchantData->uid), [this](auto&) { OnClose(); },
      {.apply = apply});
}

void EnchantWindow::DoReroll() {
  auto apply = [](const ServerObject& reply) {
    if (auto rolled = EnchantData::fromServerObject(reply))
      Character::Playing()->enchants->updateEnchant(*rolled);
    PayForReroll(reply);
  };
  Ask(CharacterDALC::instance().doEnchantReroll(enchantData->uid), [this](auto&) { OnRerolled(); },
      {.apply = apply});
}

void EnchantWindow::OnRerolled() {
  DoUpdate();
  Reveal();
}

}  // namespace stelmaran
