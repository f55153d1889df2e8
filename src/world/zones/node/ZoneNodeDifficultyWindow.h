#pragma once
#include "ui/menu/modifiers/GameModifierList.h"
#include "world/zones/node/ZoneEntryWindow.h"

namespace stelmaran {

// One difficulty of a node: its star, its cost, its bonuses, and a button in the colour of its mode.
class ZoneNodeDifficultyTile : public engine::Component {
 public:
  void LoadDetails(const ZoneNodeDifficultyRef& difficulty, ZoneEntryWindow& window);  // as often as need be

 private:
  void OnSelectBtn() { owner->Enter(*difficultyRef); }
  void OnChestBtn();

  std::vector<Ref<Button>> buttonTemplates;  // by mode; one of them shows
  Ref<Text> energyTxt;
  Ref<Image> placeholderStar;
  Ref<Object> arrow, noBonuses;
  Ref<GameModifierList> zoneBonusList;
  const ZoneNodeDifficultyRef* difficultyRef = nullptr;
  Ref<ZoneEntryWindow> owner;

  COMPONENT(ZoneNodeDifficultyTile, Component, buttonTemplates, energyTxt, placeholderStar, arrow, noBonuses,
            zoneBonusList, OnSelectBtn, OnChestBtn)
};

// A completed node with several difficulties, side by side, and the way to the hero's refills of energy.
class ZoneNodeDifficultyWindow : public ZoneEntryWindow {
 public:
  static ZoneNodeDifficultyWindow* New(WindowGenerator& windows, const ZoneNodeRef& node,
                                       WindowPlace place = {});
  void LoadDetails();

 private:
  void UpdateButtons();
  void OnConsumablesBtn();

  Ref<Text> topperTxt;
  Ref<Button> consumablesBtn;
  std::vector<Ref<ZoneNodeDifficultyTile>> tiles;

  COMPONENT(ZoneNodeDifficultyWindow, ZoneEntryWindow, topperTxt, consumablesBtn, tiles, OnConsumablesBtn)
};

}  // namespace stelmaran
