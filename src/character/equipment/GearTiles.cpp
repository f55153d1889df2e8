/*
 * A click on a small gear or mount button opens the matching window. The base finds the icon and
 * hooks the button to OnClick once on creation, and each kind of tile decides there what opens.
 */
#include "character/equipment/GearTiles.h"

#include "character/model/Character.h"
#include "companions/mounts/MountSelectWindow.h"
#include "items/icon/ItemIcon.h"
#include "items/lists/EquipmentWindow.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GearTile::OnCreated() {
  _itemIcon = object()->GetBelow<ItemIcon>(true);
  if (auto* button = object()->Get<Button>()) button->clicked.Add(this, &GearTile::OnClick);
}

void CharacterEquipmentTile::OnClick() {
  Current::windows().NewEquipmentWindow(_slot, characterWindow.get());
}

void CharacterMountTile::OnClick() {
  if (auto mounts = Character::Playing()->mounts())
    Current::windows().NewMountSelectWindow(mounts, true, _mountSelectWindow.get());
}

}  // namespace stelmaran
