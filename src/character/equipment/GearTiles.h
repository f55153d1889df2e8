#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ItemIcon;

// A button for a layout that shows one slot without a whole GearPanel. It draws nothing itself.
class GearTile : public engine::Component {
 public:
  // ---- The game's own interface names these too, but nobody in the game calls them.
  ItemIcon* itemIcon() const { return _itemIcon.get(); }

 protected:
  void OnCreated() override;
  virtual void OnClick() = 0;

 private:
  Ref<ItemIcon> _itemIcon;
  COMPONENT(GearTile, Component)
};

// Opens the gear of one slot.
class CharacterEquipmentTile : public GearTile {
 public:
  Ref<Object> characterWindow;  // hidden meanwhile

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Create(int slot) { _slot = slot; }

 private:
  void OnClick() override;
  int _slot = 0;
  COMPONENT(CharacterEquipmentTile, GearTile, (_slot, "slot"))
};

// Opens the mounts of the hero who plays.
class CharacterMountTile : public GearTile {
 public:
  // ---- The game's own interface names these too, but nobody in the game calls them.
  void Create(Object* dialogParent) { _mountSelectWindow = dialogParent; }

 private:
  void OnClick() override;
  Ref<Object> _mountSelectWindow;
  COMPONENT(CharacterMountTile, GearTile)
};

}  // namespace stelmaran
