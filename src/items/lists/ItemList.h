#pragma once
#include "items/icon/ItemGrid.h"

namespace stelmaran {

struct ItemListModel {
  ItemData itemData;  // less what has been used since
  bool compare = true, added = false, select = false;
  bool inserted = true;           // there was some of it when the list was made
  bool forceItemEnabled = false;  // also when there is none
};

// The grid of ItemListWindow.
class ItemList : public ItemGrid<ItemListModel> {
 public:
  engine::Event<const ItemListModel&> PICKED;  // fishing gear, in a list to select from

  void Reveal(float delay);  // the cells in view pop up one after another, and the first may gleam

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  void ShowGleam(ItemIcon& icon, bool gleams);

  engine::Ref<engine::Object> gleam;
  bool revealed = false;
  COMPONENT(ItemList, ItemGrid)
};

}  // namespace stelmaran
