#include "items/lists/ItemListWindowEquipment.h"

#include "character/model/Character.h"
#include "companions/model/Mounts.h"
#include "items/model/equipment/Equipment.h"

namespace stelmaran {

void ItemListWindowEquipment::LoadDetails(const ItemData::List& stacks, const ItemListing& how) {
  ItemListWindow::LoadDetails(stacks, how);
  Character& hero = *Character::Playing();
  equipmentPanel->LoadDetails(hero.toCharacterData(), true);
  equipmentPanel->UpdateLayer();
  hero.AddListener(CharacterEvent::STATS_CHANGE, this, &ItemListWindowEquipment::UpdateStats);
  if (hero.equipment)
    hero.equipment->OnChange.Add(equipmentPanel.get(), &CharacterEquipmentPanel::ShowChanges);
  if (hero.mounts) hero.mounts->OnChange.Add(equipmentPanel.get(), &CharacterEquipmentPanel::ShowChanges);
  UpdateStats();
}

void ItemListWindowEquipment::UpdateStats() { equipmentPanel->ShowOwnStats(); }

void ItemListWindowEquipment::UpdateSortingLayers(int order) {
  ItemListWindow::UpdateSortingLayers(order);
  equipmentPanel->UpdateLayer();
}

}  // namespace stelmaran
