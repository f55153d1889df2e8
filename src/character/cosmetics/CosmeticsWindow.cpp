#include "character/cosmetics/CosmeticsWindow.h"

#include "character/model/Character.h"
#include "companions/model/Mounts.h"
#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/icon/ItemCompareWidget.h"
#include "items/model/RarityRef.h"
#include "items/model/armory/Armory.h"
#include "items/model/equipment/EquipmentBook.h"
#include "net/areas/CharacterDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

namespace {

bool OwnsLook(const ItemRef* look) { return Character::Playing()->inventory.hasOwnedItem(look); }

void WearLook(const ItemRef* look, int slot) {
  Character& hero = *Character::Playing();
  if (slot >= 0) {
    hero.equipment->setCosmeticSlot(static_cast<const EquipmentRef*>(look), slot);
    return hero.saveEquipment();
  }
  if (hero.mounts) hero.mounts->setCosmetic(static_cast<const MountRef*>(look));
  CharacterDALC::instance().doMountCosmetic(look ? look->id : 0).Forget();
}

void KeepLookInSet(const ItemRef* look, int slot) {
  auto* set = Armory::CurrentSet();
  if (!set) return;
  if (slot >= 0)
    set->SetCosmeticSlot(static_cast<const EquipmentRef*>(look), slot);
  else
    set->mountCosmetic = look ? look->id : 0;
  set->Save();
}

}  // namespace

void CosmeticsList::Bind(ItemIcon& icon, const Row& row) {
  const ItemRef* look = row->itemRef;
  icon.SetItemData(ItemData(look, 1), {.ranks = false, .cosmetic = true});
  icon.SetItemActionType(ItemActionBase::TYPE_SELECT, [list = Ref(this), look](auto&) {
    if (list) list->SELECT.Raise(look);
  });
  icon.SetHidden(!OwnsLook(look));
  icon.SetClickable(OwnsLook(look));
  icon.PlayComparison(look == cosmeticRef ? ItemCompareWidget::COMPARE_EQUIPPED
                                          : ItemCompareWidget::COMPARE_EQUAL);
}

CosmeticsWindow* CosmeticsWindow::New(WindowGenerator& windows, const EquipmentRef* equipmentRef,
                                      bool isArmory, WindowPlace place) {
  return windows.Open<CosmeticsWindow>(windows.COSMETIC, place, equipmentRef, isArmory);
}

ArmoryCosmeticsWindow* ArmoryCosmeticsWindow::New(WindowGenerator& windows, const EquipmentRef* equipmentRef,
                                                  WindowPlace place) {
  return windows.Open<ArmoryCosmeticsWindow>(windows.COSMETIC, place, equipmentRef, true);
}

ItemRef::Items CosmeticPicker::LooksFor(const EquipmentRef& item) {
  auto looks = EquipmentBook::Select([&](const EquipmentRef& look) {
    return look.cosmetic && look.rank < 1 && look.equipmentType() == item.equipmentType() &&
           item.subtypesMatch(look);
  });
  return {looks.begin(), looks.end()};
}

bool CosmeticPicker::CheckWorn(const EquipmentRef* item) {
  if (!item) windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_EQUIPMENT_COSMETIC));
  return item;
}

void CosmeticPicker::LoadDetails(const EquipmentRef* equipmentRef, bool isArmory) {
  _isArmory = isArmory;
  if (equipmentRef) {
    slot = Equipment::getAvailableSlot(equipmentRef->equipmentType());
    _items = LooksFor(*equipmentRef);
  } else {
    std::ranges::copy(MountBook::Select(std::mem_fn(&MountRef::cosmetic)), std::back_inserter(_items));
  }
  _items = Util::SortVector(std::move(_items), Util::ARRAY_ASCENDING, &ItemRef::rarity, &ItemRef::id);

  cosmeticsList->cosmeticRef = Chosen();
  cosmeticsList->SELECT.Add(this, &CosmeticPicker::OnSelect);
  searchTxt->SEARCH.Add(this, &CosmeticPicker::CreateTiles);
  rarityDropdown->clicked.Add(this, &CosmeticPicker::OnRarityDropdown);
  clearBtn->clicked.Add(this, &CosmeticPicker::OnClearBtn);
  cosmeticsList->StartList();
  CreateTiles();
  CreateWindow();
}

const ItemRef* CosmeticPicker::Chosen() const {
  if (_isArmory) {
    auto* set = Armory::CurrentSet();
    if (!set) return nullptr;
    if (slot < 0) return set->GetCosmeticMountEquipped();
    return ArmoryRef::Original(set->GetCosmeticSlot(slot));
  }
  const Character& hero = *Character::Playing();
  if (slot >= 0) return hero.equipment->getCosmeticSlot(slot);
  return hero.mounts ? hero.mounts->cosmetic() : nullptr;
}

void CosmeticPicker::CreateTiles() {
  CosmeticsList::Rows rows;
  int owned = 0;
  for (auto* look : _items) {
    if (currentRarity >= 0 && look->rarity() != currentRarity) continue;
    if (!searchTxt->Matches(*look)) continue;
    rows.push_back(std::make_shared<CosmeticItem>(CosmeticItem{look}));
    owned += OwnsLook(look);
  }
  countTxt->SetText(Util::NumberFormat(owned) + "/" + Util::NumberFormat(rows.size()));
  cosmeticsList->SetItems(std::move(rows));
}

void CosmeticPicker::OnRarityDropdown() {
  std::vector<MyDropdownItemModel> choices{{-1, Language::GetString(LanguageLink::UI_ALL)}};
  for (int id = 0; id < RarityBook::size(); ++id)
    if (auto* rarity = RarityBook::LookupID(id);
        rarity && std::ranges::count(_items, id, &ItemRef::rarity) > 0)
      choices.push_back({id, rarity->coloredName()});
  Choose(Language::GetString(LanguageLink::UI_RARITY), choices, currentRarity, [this](auto& choice) {
    currentRarity = choice.id;
    dropTxt->SetText(choice.title);
    CreateTiles();
  });
}

void CosmeticPicker::OnClearBtn() { OnSelect(nullptr); }

void CosmeticPicker::OnSelect(const ItemRef* look) {
  _isArmory ? KeepLookInSet(look, slot) : WearLook(look, slot);
  OnClose();
}

}  // namespace stelmaran
