#include "character/equipment/CharacterEquipmentPanel.h"

#include "battle/text/BattleText.h"
#include "character/cosmetics/CosmeticsWindow.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/Mounts.h"
#include "companions/mounts/MountSelectWindow.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "items/lists/EquipmentWindow.h"
#include "items/model/equipment/Equipment.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// Each look costs a search of the inventory, so it asks for no more than it needs.
bool HasLooksToChoose(const EquipmentRef* item) {
  if (!item) return false;
  int owned = 0;
  for (auto* look : CosmeticPicker::LooksFor(*item))
    if (Character::Playing()->inventory.hasOwnedItem(look) && ++owned == 2) return true;
  return false;
}

bool OwnsGearOfType(const Character& hero, int equipmentType) {
  return std::ranges::any_of(hero.inventory.items, [&](const ItemData& stack) {
    return stack.qty() > 0 && stack.type() == ItemRef::ITEM_TYPE_EQUIPMENT &&
           stack.itemRef()->MatchesSubtype(equipmentType);
  });
}

}  // namespace

void CharacterEquipmentPanel::LoadDetails(std::shared_ptr<CharacterData> hero, bool editable) {
  _editable = editable;
  changeLink = LanguageLink::UI_VIEW;
  SetCharacterData(std::move(hero));
}

void CharacterEquipmentPanel::SetCharacterData(std::shared_ptr<CharacterData> hero) {
  ShowHero(std::move(hero), false);
  const auto& worn = _characterData->equipment();
  for (int slot = 0; slot < Equipment::SLOTS; ++slot)
    ShowSlot(slot, worn ? worn->getEquipmentSlot(slot) : nullptr,
             worn ? worn->getCosmeticSlot(slot) : nullptr, 1);
  CheckAllButtons();
}

void CharacterEquipmentPanel::ShowChanges() {
  CharacterStats before = totals();
  SetCharacterData(Character::Playing()->toCharacterData());
  for (int stat = 0; stat < std::ssize(statTxts); ++stat) SetNewStats(stat, before.get(stat));
}

void CharacterEquipmentPanel::SetNewStats(int stat, int previous) {
  if (stat < 0 || stat >= std::ssize(statTxts)) return;
  int gain = Character::Playing()->getTotalStat(stat) - previous;
  if (gain == 0) return;
  engine::Vector2 point = statTxts[stat]->object()->ToWorld({-28, 40});  // above its plate
  auto* number = engine::Layout::Open("ui/battle/BattleTextUIFix", overSprite.get())->Get<BattleTextUI>();
  number->LoadDetails({.text = Util::NumberFormat(std::abs(gain)),
                       .color = gain > 0 ? BattleText::COLOR_GREEN : BattleText::COLOR_RED,
                       .duration = 1.5f,
                       .scale = 1.5f,
                       .distance = gain > 0 ? -20.f : 10.f,
                       .flash = false},
                      point);
}

// ---- what can be used

bool CharacterEquipmentPanel::IsSlotAvailable(int slot) {
  if (slot < Equipment::SLOT_TYPE_ACCESSORY) return true;
  auto* hero = Character::Playing();
  if (!hero) return false;
  if (slot != SLOT_MOUNT) return OwnsGearOfType(*hero, Equipment::getSlotEquipmentType(slot));
  return (hero->mounts && !hero->mounts->mounts.empty()) ||
         hero->inventory.getFirstItemByType(ItemRef::ITEM_TYPE_MOUNT);
}

std::vector<std::pair<int, bool>> CharacterEquipmentPanel::SlotsAvailable() {
  std::vector<std::pair<int, bool>> slots;
  for (int slot = 0; slot <= SLOT_MOUNT; ++slot) slots.emplace_back(slot, IsSlotAvailable(slot));
  return slots;
}

void CharacterEquipmentPanel::CheckAllButtons() {
  for (auto [slot, available] : SlotsAvailable()) placeholder(slot)->SetActive(available);
  const auto& worn = _characterData->equipment();
  for (int slot = 0; slot < std::ssize(cosmeticBtns); ++slot)
    cosmeticBtns[slot]->SetActive(_editable && worn && HasLooksToChoose(worn->getEquipmentSlot(slot)));
}

void CharacterEquipmentPanel::OnEmptySlot(int slot) {
  auto& windows = Current::windows();
  if (slot != SLOT_MOUNT)
    windows.NewEquipmentWindow(slot, characterWindow.get());
  else if (auto mounts = Character::Playing()->mounts())
    windows.NewMountSelectWindow(mounts, true);
}

void CharacterEquipmentPanel::ShowCosmeticSlot(int slot) {
  auto* item = _characterData->equipment()->getEquipmentSlot(slot);
  if (CosmeticPicker::CheckWorn(item)) Current::windows().NewCosmeticsWindow(item);
}

}  // namespace stelmaran
