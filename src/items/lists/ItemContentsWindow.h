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

// For what a box is sold where it is shown: for materials, for honour, or for its own price.
struct BoxOffer {
  int qty = 1;
  std::shared_ptr<const BarterOffer> eventModel = {};
  const GuildShopRef* guildOffer = nullptr;
  bool purchasable = true;
};

// What a box holds, as the server tells it, with its odds, and its price where it can be bought.
class ItemContentsWindow : public WindowsMain {
 public:
  static ItemContentsWindow* New(WindowGenerator& windows, const ItemRef* item, const BoxOffer& offered = {});
  void LoadDetails(const ItemRef* item, const BoxOffer& offered);
  void ShowContents(const ItemData::List& stacks);

  // ---- The game's own interface names these too, but nobody in the game calls them.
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
  std::shared_ptr<const BarterOffer> eventModel;
  const GuildShopRef* guildOffer = nullptr;
  int qty = 1;
  bool soldOut = false, paying = false;

  COMPONENT(ItemContentsWindow, WindowsMain, itemIcon, nameTxt, descTxt, costTxt, probabilityBtn, buyBtn,
            costIcon, offer, itemContentsList, OnProbabilityBtn, OnBuyBtn)
};

}  // namespace stelmaran
