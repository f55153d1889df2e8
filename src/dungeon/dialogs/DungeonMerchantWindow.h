#pragma once
#include "dungeon/dialogs/DungeonObjectWindow.h"
#include "items/icon/ItemIcon.h"

namespace stelmaran {

class ServiceRef;

// A merchant's one offer. What it costs depends on its rarity alone.
class DungeonMerchantWindow : public DungeonObjectWindow {
 public:
  static DungeonMerchantWindow* New(WindowGenerator& windows, Dungeon& dungeon, DungeonObject& merchant);
  static const ServiceRef* ServiceOf(const DungeonObject& merchant);  // none when his offer has no price

  void DoDestroy() override;

 private:
  void LoadDetails(Dungeon& dungeon, DungeonObject& merchant);
  Dungeon::Payment price() const;
  void UpdateCost();
  void OnPurchaseBtn();
  void DoPurchase();

  const ItemRef* offer = nullptr;
  const ServiceRef* serviceRef = nullptr;

  Ref<ItemIcon> itemIcon;
  Ref<Object> goldIcon, creditsIcon;
  Ref<Text> costTxt, costNameTxt;
  COMPONENT(DungeonMerchantWindow, DungeonObjectWindow, itemIcon, goldIcon, creditsIcon, costTxt, costNameTxt,
            OnPurchaseBtn)
};

}  // namespace stelmaran
