#pragma once
#include "crafting/recipes/TradeList.h"
#include "crafting/smithy/CraftList.h"
#include "items/lists/ItemSearchField.h"
#include "items/model/ItemFilter.h"

namespace stelmaran {

// A tab of the smithy, with a filter and perhaps a search. It fills itself at most once a frame, and only
// while it is shown.
class CraftPanel : public engine::Component {
 public:
  void Show();
  virtual void Hide() { object()->SetActive(false); }

  bool updatePending = true;

 protected:
  virtual ItemFilter::List filterList() const = 0;
  virtual void CreateTiles() = 0;
  void ReadFilter();
  bool Admits(const ItemRef& item);  // the filter and the search do
  void ExplainEmpty(Text& text, std::string_view ifFiltered, std::string_view otherwise) const;

  void OnCreated() override;
  void OnFrame() override;

 private:
  void DoUpdate();
  void OnFilterBtn();

  Ref<ItemSearchField> searchTxt;
  std::optional<ItemFilter> filter;
  bool hasFilteredItems = false;
  COMPONENT(CraftPanel, Component, (searchTxt, "searchTxt?"), OnFilterBtn)
};

// One whose items are the hero's own. The locked ones are left out.
class CraftGridPanel : public CraftPanel {
 public:
  Ref<CraftList> itemList;

 protected:
  void ShowStacks(ItemData::List stacks, int action, std::string_view ifEmpty);
  COMPONENT(CraftGridPanel, CraftPanel, itemList)
};

class CraftUpgradePanel : public CraftGridPanel {
 public:
  void CheckTutorial();

 private:
  ItemFilter::List filterList() const override { return ItemFilter::UPGRADE; }
  void CreateTiles() override;
  COMPONENT(CraftUpgradePanel, CraftGridPanel)
};

class CraftReforgePanel : public CraftGridPanel {
  ItemFilter::List filterList() const override { return ItemFilter::REFORGE; }
  void CreateTiles() override;
  COMPONENT(CraftReforgePanel, CraftGridPanel)
};

// Melts down whole stacks, those in view. One copy of what the hero or a saved set wears is kept back.
class CraftExchangePanel : public CraftGridPanel {
 public:
  Ref<Button> exchangeBtn;

 private:
  ItemFilter::List filterList() const override { return ItemFilter::EXCHANGE; }
  void CreateTiles() override;
  void OnCreated() override;
  void UpdateButtons();
  void OnSelectBtn(Object* button);
  void OnExchangeBtn();
  static void DoItemExchange(const ItemData::List& stacks);

  Ref<Button> allBtn, noneBtn;
  COMPONENT(CraftExchangePanel, CraftGridPanel, exchangeBtn, allBtn, noneBtn, OnSelectBtn, OnExchangeBtn)
};

class CraftTradePanel : public CraftPanel {
 public:
  void Hide() override;
  void SaveSeen() const;
  bool Lists(int itemType, int itemID);  // a recipe for that item, which no filter hides
  // Points at it. Who can't pay for it is spared the step after.
  void CheckTutorial(int itemType, int itemID, int step, int stepAfter);

  Ref<TradeList> tradeList;

 private:
  ItemFilter::List filterList() const override { return ItemFilter::TRADE; }
  void CreateTiles() override;

  Ref<Text> descTxt;
  COMPONENT(CraftTradePanel, CraftPanel, tradeList, descTxt)
};

}  // namespace stelmaran
