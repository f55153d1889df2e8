#pragma once
#include "engine/draw/Canvas.h"
#include "engine/motion/Tween.h"
#include "items/icon/ItemIcon.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class FishingItemRef;

// Holds up the catch. What it brings is the hero's once the window goes, in whatever way.
class FishingCaptureWindow : public WindowsMain {
 public:
  static FishingCaptureWindow* New(WindowGenerator& windows, const FishingItemRef* caught,
                                   const ItemData::List& items, int weight);
  void LoadDetails(const FishingItemRef* caught, const ItemData::List& items, int weight);
  void OnClose() override;
  void DoDestroy() override;

 private:
  void ShowWeight(int weight);
  void Credit();

  Ref<Text> itemTxt, weightNameTxt, weightTxt;
  Ref<ItemIcon> icon;
  Ref<engine::GroupAlpha> group;
  engine::Tween fade;
  ItemData::List items;
  bool credited = false;

  COMPONENT(FishingCaptureWindow, WindowsMain, itemTxt, weightNameTxt, weightTxt, icon)
};

}  // namespace stelmaran
