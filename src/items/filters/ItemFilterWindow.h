#pragma once
#include "engine/ui/Toggle.h"
#include "items/model/ItemFilter.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// One kind of items to choose.
class ItemTypeToggle : public engine::Component {
 public:
  void LoadDetails(int type, int surtype);  // without a surtype (-1) it is an item type
  std::string languageText() const;
  int filterCode() const;  // as ItemFilter keeps it

  int itemType = 0, itemSurtype = -1;
  engine::Event<int, int> onToggleOn;
  Ref<engine::Toggle> toggle;

 private:
  void OnValueChanged(bool on);

  Ref<Text> label;
  Ref<Image> icon;
  COMPONENT(ItemTypeToggle, engine::Component, toggle, label, icon, OnValueChanged)
};

// Narrows a list to one kind of items, and leads to the advanced filter. A choice closes it; its opener hears
// OnEventClose and fills the list anew through ItemFilter.
class ItemFilterWindow : public WindowsMain {
 public:
  static ItemFilterWindow* Open(WindowGenerator& windows, ItemFilter::List list, WindowPlace place);
  void LoadDetails(ItemFilter::List list);
  void OnClose() override;

  engine::Event<> OnEventClose;

 private:
  void AddToggle(int type, int surtype);
  void OnToggleChange(int type, int surtype);
  void OnAdvancedFilterBtn();
  void OnAdvancedFilterWindowClose(const AdvancedFilterSettings& settings, bool applied);

  Ref<Object> filtersContainer;
  std::optional<ItemFilter> chosen;
  COMPONENT(ItemFilterWindow, WindowsMain, filtersContainer, OnAdvancedFilterBtn)
};

// The factory of each list's window.
template <ItemFilter::List list>
struct ItemFilterWindowOf {
  static ItemFilterWindow* New(WindowGenerator& windows, WindowPlace place = {}) {
    return ItemFilterWindow::Open(windows, list, place);
  }
};
class ItemInventoryFilterWindow : public ItemFilterWindowOf<ItemFilter::INVENTORY> {};
class ItemExchangeFilterWindow : public ItemFilterWindowOf<ItemFilter::EXCHANGE> {};
class ItemTradeFilterWindow : public ItemFilterWindowOf<ItemFilter::TRADE> {};
class ItemAugmentFilterWindow : public ItemFilterWindowOf<ItemFilter::AUGMENT> {};
class ItemUpgradeFilterWindow : public ItemFilterWindowOf<ItemFilter::UPGRADE> {};
class ItemReforgeFilterWindow : public ItemFilterWindowOf<ItemFilter::REFORGE> {};

}  // namespace stelmaran
