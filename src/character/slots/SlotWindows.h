#pragma once
#include "items/icon/ItemGrid.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Three things to do with a slot. A layout has base="ui/slots/SlotOptionsViews".
class SlotOptionsWindow : public WindowsMain {
 protected:
  void Offer(const Ref<Button>& button, std::string_view label, std::function<void()> choice);
  void ShowSlotted(std::shared_ptr<BaseModelData> item);
  void Present();

  Ref<Button> upperBtn, changeBtn, lowerBtn;

 private:
  Ref<ItemIcon> slottedIcon;
  COMPONENT(SlotOptionsWindow, WindowsMain, upperBtn, changeBtn, lowerBtn, slottedIcon)
};

// Asks into which slot something is to go. A layout has base="ui/slots/SlotChoiceViews".
class SlotChoiceWindow : public WindowsMain {
 protected:
  void Present(int itemType);

  Ref<Object> placeholderSlots;

 private:
  Ref<Text> descTxt;
  COMPONENT(SlotChoiceWindow, WindowsMain, placeholderSlots, descTxt)
};

// The grid of a picker, which says itself what a cell shows.
class PickerList : public ItemGrid<BaseModelData> {
 public:
  std::function<void(ItemIcon&, const Row&)> bind;

 private:
  void Bind(ItemIcon& icon, const Row& row) override { bind(icon, row); }
  COMPONENT(PickerList, ItemGrid)
};

// The hero's enchants, runes or augments in a grid, with a drop-down that orders or narrows them. A layout
// has base="ui/slots/PickerViews".
class PickerWindow : public WindowsMain {
 public:
  virtual void CreateList() = 0;

 protected:
  using Row = PickerList::Row;

  virtual void Bind(ItemIcon& icon, const Row& row) = 0;
  virtual void OnChosen() { CreateList(); }  // `choice` is another
  void Present(int itemType, std::string_view question, std::vector<std::string> answers);
  void ShowRows(std::vector<Row> rows);
  void ShowCount(size_t owned, int most);

  Ref<PickerList> itemList;
  int choice = 0;  // of the drop-down

 private:
  void ShowChoice();
  void OnSortDropdown();

  Ref<Text> topperTxt, countTxt, dropTxt;
  Ref<Button> sortDropdown;
  std::string title;
  std::vector<std::string> choices;
  COMPONENT(PickerWindow, WindowsMain, itemList, topperTxt, countTxt, dropTxt, sortDropdown)
};

}  // namespace stelmaran
