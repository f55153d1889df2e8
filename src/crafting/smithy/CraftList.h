#pragma once
#include "items/icon/ItemGrid.h"

namespace stelmaran {

struct CraftItemModel {
  bool selected() const { return action == ItemActionBase::TYPE_DESELECT; }

  ItemData itemData;
  int action;  // of its icon
};

// The hero's stacks at the smithy. Those whose action is to select keep a selection, in view or not.
class CraftList : public ItemGrid<CraftItemModel> {
 public:
  void SetStacks(const ItemData::List& stacks, int action);
  void SelectAll(bool selected);
  ItemData::List Selection() const;
  ItemData::List SelectionInView();

  engine::Event<> SELECTION_CHANGE;

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  void Toggle(CraftItemModel& cell);
  COMPONENT(CraftList, ItemGrid)
};

}  // namespace stelmaran
