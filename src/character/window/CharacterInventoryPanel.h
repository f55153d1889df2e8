#pragma once
#include "items/lists/CharacterInventoryList.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class Character;

// What the hero owns, the best first and as far as its filter lets through. It follows every change.
class CharacterInventoryPanel : public engine::Component {
 public:
  static ItemData::List GetItemList(const Character& hero);

  void LoadDetails();
  void UpdateItemList(bool keepPosition);
  void CheckTutorial();
  ItemIcon* GetTile(const ItemRef* item) const;  // none while it is out of view

 private:
  void OnInventoryChange();
  void OnEquipmentChange();
  void OnFilterClick();

  Ref<CharacterInventoryList> characterInventoryList;
  bool refreshPending = false;  // while a lesson shows, which may point at a cell

  COMPONENT(CharacterInventoryPanel, Component, characterInventoryList, OnFilterClick)
};

}  // namespace stelmaran
