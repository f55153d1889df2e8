#pragma once
#include "data/language/LanguageLink.h"
#include "items/lists/CharacterInventoryList.h"
#include "items/lists/ItemSearchField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// What the hero owns for one slot, sorted and searched, with arrows to the other slots: the base of the
// windows that dress the hero and a saved set. The items' own actions do the dressing. A layout has
// base="ui/equipment/EquipmentSlotViews".
class EquipmentSlotWindow : public WindowsMain {
 public:
  enum : int { SORT_TOTAL, SORT_TIER, SORT_POWER, SORT_STAMINA, SORT_AGILITY, SORT_RARITY, SORT_NAME };
  static constexpr std::string_view SORT_NAMES[] = {LanguageLink::UI_BEST,      LanguageLink::UI_TIER,
                                                    LanguageLink::STAT_POWER,   LanguageLink::STAT_STAMINA,
                                                    LanguageLink::STAT_AGILITY, LanguageLink::UI_RARITY,
                                                    LanguageLink::UI_NAME};
  static ItemData::List Sorted(ItemData::List stacks, int option);  // the highest first, and Z before A

  void LoadDetails(int firstSlot);
  void SetSlot(int newSlot);
  int slot() const { return shownSlot; }

 protected:
  virtual const EquipmentRef* wornItem() const = 0;
  virtual void OpenCosmetics(const EquipmentRef& worn) = 0;
  virtual bool IsSlotAvailable(int /*slot*/) const { return true; }
  virtual const ItemRef* Listed(const EquipmentRef& owned) const;  // as which the list shows it
  virtual void CreateTiles(bool keepPosition);                     // from `currentItems`, in their order
  void GatherItems();                                              // into `currentItems`, from the inventory

  Ref<CharacterInventoryList> itemList;
  Ref<Button> cosmeticBtn;

 private:
  void Step(int direction);
  void OnLeftBtn() { Step(-1); }
  void OnRightBtn() { Step(1); }
  void OnSortDropdown();
  void OnCosmeticsBtn();
  void DoSearch() { CreateTiles(false); }

  Ref<Text> topperTxt, sortTxt, dropTxt;
  Ref<ItemSearchField> searchTxt;
  Ref<Button> leftBtn, rightBtn, sortDropdown;
  ItemData::List currentItems;
  int shownSlot = 0, selectedSortOption = SORT_TOTAL;

  COMPONENT(EquipmentSlotWindow, WindowsMain, itemList, cosmeticBtn, topperTxt, sortTxt, dropTxt, searchTxt,
            leftBtn, rightBtn, sortDropdown)
};

}  // namespace stelmaran
