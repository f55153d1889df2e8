#pragma once
#include "items/model/ItemData.h"
#include "ui/framework/ItemListing.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ItemList;
struct ItemListModel;

// Loot, rewards and what a bag holds, the best first. Items that were `added` offer their own actions. It is
// on the stack when it is set up.
class ItemListWindow : public WindowsMain {
 public:
  static constexpr size_t RESIZE_LIMIT = 9;  // stacks, from which on the big layout serves

  // There is a layout for equipment, one for many items and one for a few.
  static ItemListWindow* New(WindowGenerator& windows, const ItemData::List& items,
                             const ItemListing& how = {});
  virtual void LoadDetails(const ItemData::List& items, const ItemListing& how = {});
  // The player has used some of what was added.
  void RemoveItem(const ItemData& stack);
  void UpdateTiles();

  engine::Event<ItemListWindow*, const ItemRef*> SELECT;
  engine::Event<> onCloseEvent;  // once, however it goes

  ItemData::List items;
  std::string name, helpText;
  bool compare = true, added = false, select = false, forceItemEnabled = false;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void RemoveItems(const ItemData::List& stacks);

 private:
  void OnLeaving() override { onCloseEvent.Raise(); }
  void CreateTiles();
  void FitTo(int cells);
  void OnItemClicked(const ItemListModel& row);
  void OnHelpBtn();
  void OnAltCloseBtn();
  void CheckTutorial();  // ItemListTutorial.cpp

  Ref<Text> topperTxt;
  Ref<Button> helpBtn, altCloseBtn;
  Ref<ItemList> itemList;
  Ref<Object> listBox;
  bool shrinks = false;  // around fewer rows than it has room for

  COMPONENT(ItemListWindow, WindowsMain, topperTxt, helpBtn, altCloseBtn, (listBox, "itemList"), shrinks,
            OnHelpBtn, OnAltCloseBtn)
};

}  // namespace stelmaran
