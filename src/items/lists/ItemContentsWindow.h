#pragma once
#include "items/icon/ItemGrid.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class BarterOffer;
struct GuildShopRef;

struct ItemContentsListItem {
  ItemData itemData;
};

// What a box may hold. What it can't bring any more is ticked off.
class ItemContentsList : public ItemGrid<ItemContentsListItem> {
 public:
  bool displayQty = true, displayCompare = true, displayUnlocked = true;
  bool gacha = false;  // each of its prizes comes only so often

 private:
  void Bind(ItemIcon& icon, const Row& row) override;
  bool IsTaken(const ItemData& shown) const;
  COMPONENT(ItemContentsList, ItemGrid)
};

// What a box holds, as the server tells it, with its odds, and its price where it can be bought.
class ItemContentsWindow : public WindowsMain {
 public:
  using EventOffer = std::shared_ptr<const BarterOffer>;
  static ItemContentsWindow* New(WindowGenerator& windows, const ItemRef* item, int qty = 1,
                                 EventOffer eventModel = {}, const GuildShopRef* guildOffer = nullptr,
                                 bool purchasable = true, Object* dialogParent = nullptr, int layer = -1);
  void LoadDetails(const ItemRef* item, int qty, EventOffer eventModel, const GuildShopRef* guildOffer,
                   bool purchasable);
  void ShowContents(const ItemData::List& stacks);
  const ItemRef* itemRef() const { return container; }

 private:
  void UpdateCost();
  void UpdateBuyBtn();
  void OnProbabilityBtn();
  void OnBuyBtn();
  void DoPurchase();
  void AwaitOutcome();
  void OnTransactionComplete(bool success);

  Ref<ItemIcon> itemIcon;
  Ref<Text> nameTxt, descTxt, costTxt;
  Ref<Button> probabilityBtn, buyBtn;
  Ref<Image> costIcon;
  Ref<Object> offer;
  Ref<ItemContentsList> itemContentsList;

  const ItemRef* container = nullptr;
  EventOffer eventModel;
  const GuildShopRef* guildOffer = nullptr;
  int qty = 1;
  bool soldOut = false, paying = false;

  COMPONENT(ItemContentsWindow, WindowsMain, itemIcon, nameTxt, descTxt, costTxt, probabilityBtn, buyBtn,
            costIcon, offer, itemContentsList, OnProbabilityBtn, OnBuyBtn)
};

}  // namespace stelmaran
