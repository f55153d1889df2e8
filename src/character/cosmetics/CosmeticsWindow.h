#pragma once
#include "items/icon/ItemGrid.h"
#include "items/lists/ItemSearchField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class EquipmentRef;

struct CosmeticItem {
  const ItemRef* itemRef = nullptr;
};

// Looks to choose from; those that the hero never had are black shapes.
class CosmeticsList : public ItemGrid<CosmeticItem> {
 public:
  ObjectEvent<const ItemRef*> SELECT;
  const ItemRef* cosmeticRef = nullptr;  // the one that is chosen

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  COMPONENT(CosmeticsList, ItemGrid)
};

// Chooses how a piece of equipment or a mount looks, for the hero or for its current set of gear. A choice
// holds at once: the server is only told.
class CosmeticPicker : public WindowsMain {
 public:
  static constexpr const EquipmentRef* THE_MOUNT = nullptr;
  static ItemRef::Items LooksFor(const EquipmentRef& item);
  static bool CheckWorn(const EquipmentRef* item);  // none has no looks, which the player is told

  void LoadDetails(const EquipmentRef* equipmentRef, bool isArmory);  // or THE_MOUNT

 private:
  const ItemRef* Chosen() const;
  void CreateTiles();
  void OnSelect(const ItemRef* look);
  void OnClearBtn();
  void OnRarityDropdown();

  Ref<Text> countTxt, dropTxt;
  Ref<Button> clearBtn, rarityDropdown;
  Ref<ItemSearchField> searchTxt;
  Ref<CosmeticsList> cosmeticsList;
  int slot = -1;  // -1: the mount
  bool _isArmory = false;
  ItemRef::Items _items;
  int currentRarity = -1;  // -1: all

  COMPONENT(CosmeticPicker, WindowsMain, countTxt, dropTxt, searchTxt, cosmeticsList, clearBtn,
            rarityDropdown)
};

class CosmeticsWindow : public CosmeticPicker {
 public:
  static CosmeticsWindow* New(WindowGenerator& windows, const EquipmentRef* equipmentRef,
                              bool isArmory = false, WindowPlace place = {});
  COMPONENT(CosmeticsWindow, CosmeticPicker)
};

class ArmoryCosmeticsWindow : public CosmeticPicker {
 public:
  static ArmoryCosmeticsWindow* New(WindowGenerator& windows, const EquipmentRef* equipmentRef,
                                    WindowPlace place = {});
  COMPONENT(ArmoryCosmeticsWindow, CosmeticPicker)
};

}  // namespace stelmaran
