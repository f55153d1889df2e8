#pragma once
#include "items/model/ItemFilter.h"
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/forms/CheckBoxTile.h"

namespace stelmaran {

using AdvancedFilterEvent = engine::Event<const AdvancedFilterSettings&, bool /*applied*/>;

// Narrows a list by rarities, slots and kinds at once. Its boxes begin as the filter stands, simple or
// advanced.
class ItemAdvancedFilterWindow : public WindowsMain {
 public:
  static ItemAdvancedFilterWindow* Open(WindowGenerator& windows, const ItemFilter& filter,
                                        WindowPlace place);
  void LoadDetails(const ItemFilter& filter);
  AdvancedFilterSettings settings() const;  // as the boxes are now
  void OnClose() override;                  // asks, when they have changed

  AdvancedFilterEvent OnEventClose;  // once

 private:
  using Boxes = std::vector<Ref<CheckBoxTile>>;
  void CreateCheckboxes(const ItemFilter& filter);
  CheckBoxTile* AddBox(Boxes& group, Object& area, CheckBoxTile::CheckBoxObject option, bool on);
  Boxes GearBoxes() const;  // that the master box stands for
  void FitAreas();
  void OnToggleChangeEquipment();
  void OnToggleChangeEquipmentType();
  void OnApplyBtn();
  void CustomClose(bool applied);

  Ref<Object> areas, rarityArea, masterArea, equipmentArea, typeArea;
  Boxes checkboxesRarity, checkboxesEquipment, checkboxesAugment, checkboxesTypes;
  Ref<CheckBoxTile> checkBoxEquipmentType, checkBoxMountType;
  AdvancedFilterSettings initialSettings;
  int typeException = -1;  // an item type that always shows

  COMPONENT(ItemAdvancedFilterWindow, WindowsMain, areas, rarityArea, masterArea, equipmentArea, typeArea,
            OnApplyBtn)
};

// The factory of each list's window, on what the device keeps for that list.
template <ItemFilter::List list>
struct ItemAdvancedFilterWindowOf {
  static ItemAdvancedFilterWindow* New(WindowGenerator& windows, WindowPlace place = {}) {
    return ItemAdvancedFilterWindow::Open(windows, ItemFilter(list), place);
  }
};
class ItemInventoryAdvancedFilterWindow : public ItemAdvancedFilterWindowOf<ItemFilter::INVENTORY> {};
class ItemExchangeAdvancedFilterWindow : public ItemAdvancedFilterWindowOf<ItemFilter::EXCHANGE> {};
class ItemTradeAdvancedFilterWindow : public ItemAdvancedFilterWindowOf<ItemFilter::TRADE> {};
class ItemAugmentAdvancedFilterWindow : public ItemAdvancedFilterWindowOf<ItemFilter::AUGMENT> {};
class ItemUpgradeAdvancedFilterWindow : public ItemAdvancedFilterWindowOf<ItemFilter::UPGRADE> {};
class ItemReforgeAdvancedFilterWindow : public ItemAdvancedFilterWindowOf<ItemFilter::REFORGE> {};

}  // namespace stelmaran
