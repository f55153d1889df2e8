/*
 * Holds what the windows for a saved set share: it wires the buttons, shows a set and opens its
 * runes, enchants and figures. A derived class calls ShowSet first, since the button handlers read
 * the set stored there. It also supplies the actions for the dropdown, the abilities and the equip
 * button.
 */
#include "character/armory/ArmorySetWindow.h"

#include "character/enchants/EnchantsWindow.h"
#include "character/info/CharacterInfoWindow.h"
#include "character/runes/RunesWindow.h"
#include "items/model/armory/Armory.h"

namespace stelmaran {

void ArmorySetWindow::OnCreated() {
  WindowsMain::OnCreated();
  // This handler is pure virtual, as are those for abilities and equip, so a click runs the
  // derived class's version.
  armoryDrop->clicked.Add(this, &ArmorySetWindow::OnArmoryDrop);
  abilitiesBtn->clicked.Add(this, &ArmorySetWindow::OnAbilitiesBtn);
  infoBtn->clicked.Add(this, &ArmorySetWindow::OnInfoBtn);
  runesBtn->clicked.Add(this, &ArmorySetWindow::OnRunesBtn);
  enchantsBtn->clicked.Add(this, &ArmorySetWindow::OnEnchantsBtn);
  equipBtn->clicked.Add(this, &ArmorySetWindow::OnEquipBtn);
}

void ArmorySetWindow::ShowSet(std::shared_ptr<ArmoryEquipment> shown, const std::string& title,
                              const CharacterData& hero, bool editable) {
  set = std::move(shown);
  // From here on the code must use set, as shown has been moved from and is empty.
  armoryTxt->SetText(title);
  // With no enchants in the catalogue there is nothing to open, so the button is hidden.
  enchantsBtn->object()->SetActive(EnchantBook::size() > 0);
  equipmentPanel->characterArmoryWindow = object();
  equipmentPanel->LoadDetails(set, hero, editable);
}

void ArmorySetWindow::UpdateSortingLayers(int order) {
  WindowsMain::UpdateSortingLayers(order);
  equipmentPanel->UpdateLayer();
}

void ArmorySetWindow::ShowRunes() {
  // The runes can be changed only when there is no owner, which means that the set is the player's
  // own.
  windows().ArmoryNewRunesWindow(set->runes, !owner, WindowPlace(object(), layer));
}
void ArmorySetWindow::ShowEnchants() {
  windows().NewArmoryEnchantsWindow(set->enchants, owner, WindowPlace(object(), layer));
}

void ArmorySetWindow::OnInfoBtn() { windows().NewCharacterArmoryInfoWindow(set, layer); }

void ArmorySetWindow::OnRunesBtn() { ShowRunes(); }

void ArmorySetWindow::OnEnchantsBtn() { ShowEnchants(); }

}  // namespace stelmaran
