#pragma once
#include "items/icon/ItemGrid.h"
#include "ui/menu/modifiers/GameModifierList.h"
#include "world/zones/node/ZoneEntryWindow.h"

namespace stelmaran {

// What a node gives: to be looked at, and compared with what the hero wears.
class NodeRewardsList : public ItemGrid<ItemData> {
  void Bind(ItemIcon& icon, const Row& stack) override;

  COMPONENT(NodeRewardsList, ItemGrid)
};

// Offers the first difficulty of a node.
class ZoneOfferWindow : public ZoneEntryWindow {
 protected:
  const ZoneNodeDifficultyRef& difficulty() const;
  void ShowOffer();

  Ref<Button> enterBtn;

 private:
  void OnEnterBtn() { Enter(difficulty()); }
  void OnChestBtn() { ShowPossibleLoot(0); }
  void OnEnteringAlone() override;
  bool countsRuns() const override { return true; }

  Ref<Text> nodeTxt, energyTxt;

  COMPONENT(ZoneOfferWindow, ZoneEntryWindow, nodeTxt, energyTxt, enterBtn, OnEnterBtn, OnChestBtn)
};

// A node that is still to be won: its objective and its rewards.
class ZoneNodeWindow : public ZoneOfferWindow {
 public:
  static ZoneNodeWindow* New(WindowGenerator& windows, const ZoneNodeRef& node, WindowPlace place = {});
  void LoadDetails();

 private:
  void CheckTutorial();

  Ref<Text> descTxt;
  Ref<NodeRewardsList> nodeRewardList;

  COMPONENT(ZoneNodeWindow, ZoneOfferWindow, descTxt, nodeRewardList)
};

// A completed node with one difficulty: its bonuses.
class ZoneNodeSingleWindow : public ZoneOfferWindow {
 public:
  static ZoneNodeSingleWindow* New(WindowGenerator& windows, const ZoneNodeRef& node, WindowPlace place = {});
  void LoadDetails();

 private:
  Ref<GameModifierList> nodeSingleModifierList;

  COMPONENT(ZoneNodeSingleWindow, ZoneOfferWindow, nodeSingleModifierList)
};

}  // namespace stelmaran
