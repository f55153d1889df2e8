#pragma once
#include "crafting/recipes/RecipeRow.h"

namespace stelmaran {

class CraftRecipeRef;
class EquipmentRef;

// One thing that a piece of equipment can become.
struct ItemChange {
  const ItemRef* result = nullptr;
  const CraftRecipeRef* recipe = nullptr;
  int upgradeID = -1;  // its place among the item's upgrades
};

class ItemChangeList : public engine::List<ItemChange, RecipeRow> {
 public:
  engine::Event<const ItemChange&> CHOSEN;
  const EquipmentRef* equipmentRef = nullptr;
  bool upgrades = false;

 private:
  void UpdateViewsHolder(RecipeRow& row) override;
  void OnCraftBtn(Object* button);
  COMPONENT(ItemChangeList, List, OnCraftBtn)
};

// Turns a piece of equipment into another, also where it is worn and in the saved sets. It closes with the
// window that shows the new piece. A layout has base="ui/craft/ItemChangeViews".
class ItemChangeWindow : public WindowsMain {
 protected:
  struct Kind {
    int action;
    std::string_view invitation, question, economyType;
  };
  void Present(const EquipmentRef& item, const Kind& kind, const std::vector<ItemChange>& changes);
  virtual Request Send(const ItemChange& change) = 0;
  void ShowTutorial(int stepBefore, int step, int row);

  Ref<ItemChangeList> itemList;
  const EquipmentRef* equipmentRef = nullptr;

 private:
  void DoChange(const ItemChange& change);
  void ShowResult(const ServerObject& reply);

  Ref<Text> descTxt;
  Ref<ItemIcon> itemIcon;
  Kind work{};
  COMPONENT(ItemChangeWindow, WindowsMain, itemList, descTxt, itemIcon)
};

// Into a better one.
class EquipmentUpgradeWindow : public ItemChangeWindow {
 public:
  static EquipmentUpgradeWindow* New(WindowGenerator& windows, const EquipmentRef* item,
                                     WindowPlace place = {});
  void LoadDetails(const EquipmentRef* item);

 private:
  Request Send(const ItemChange& change) override;
  void CheckTutorial();
  COMPONENT(EquipmentUpgradeWindow, ItemChangeWindow)
};

// Into another of its kind.
class ItemReforgeWindow : public ItemChangeWindow {
 public:
  static ItemReforgeWindow* New(WindowGenerator& windows, const EquipmentRef* item, WindowPlace place = {});
  void LoadDetails(const EquipmentRef* item);

 private:
  Request Send(const ItemChange& change) override;
  COMPONENT(ItemReforgeWindow, ItemChangeWindow)
};

}  // namespace stelmaran
