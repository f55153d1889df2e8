#pragma once
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"

namespace stelmaran {

struct ItemCell : engine::ViewsHolder {
  engine::Ref<ItemIcon> icon;
  MEMBERS(ItemCell, (icon, "ItemIcon"))
};

// Every grid of item icons. One names its row and binds an icon to it; its layout is
// <object base="ui/item/ItemGridViews"/>, and whoever uses that says how many `columns` it has.
//   class LootList : public ItemGrid<ItemData> {
//     void Bind(ItemIcon& icon, const Row& stack) override { icon.SetItemData(*stack); }
//     COMPONENT(LootList, ItemGrid)
//   };
template <class Model>
class ItemGrid : public engine::List<Model, ItemCell> {
  using List = engine::List<Model, ItemCell>;

 public:
  using Row = std::shared_ptr<Model>;

  void StartList() { this->Start(); }
  // A grid may hold thousands of stacks, so their rows share one allocation.
  void SetModels(std::vector<Model> models) {
    auto all = std::make_shared<std::vector<Model>>(std::move(models));
    typename List::Rows rows;
    rows.reserve(all->size());
    for (Model& model : *all) rows.emplace_back(all, &model);
    this->SetItems(std::move(rows));
  }
  ItemIcon::Icons VisibleIcons() {
    ItemIcon::Icons icons;
    for (ItemCell* cell : this->VisibleHolders()) icons.push_back(cell->icon.get());
    return icons;
  }
  ItemIcon* IconOf(int row) {  // none while it is out of view
    ItemCell* cell = this->HolderOf(row);
    return cell ? cell->icon.get() : nullptr;
  }

  engine::Ref<engine::Text> emptyText;  // shows while there are no rows

 protected:
  virtual void Bind(ItemIcon& icon, const Row& row) = 0;  // the icon has none of its former looks

  void OnFirstFrame() override { this->Start(); }

 private:
  void UpdateViewsHolder(ItemCell& cell) final {
    cell.icon->ResetLooks();
    if (Row row = this->Data[cell.itemIndex])
      Bind(*cell.icon, row);
    else
      cell.icon->EmptySlot();
  }

  COMPONENT(ItemGrid, List, emptyText)
};

}  // namespace stelmaran
