#pragma once
#include "items/icon/ItemIcon.h"
#include "ui/framework/WindowsMain.h"
#include "ui/menu/modifiers/GameModifierList.h"

namespace stelmaran {

class ConsumableRef;

// A boost has begun: its name and what it brings. It fades in and out, and doesn't slide.
class ItemUseSuccessWindow : public WindowsMain {
 public:
  static ItemUseSuccessWindow* New(WindowGenerator& windows, const ConsumableRef* boost,
                                   WindowPlace place = {});
  void LoadDetails(const ConsumableRef* boost);
  void OnClose() override;

 private:
  void FitList(int lines);
  engine::Tween& DoAlpha(float alpha);

  Ref<Text> itemTxt;
  Ref<ItemIcon> itemIcon;
  Ref<GameModifierList> gameModifierList;
  engine::Tween fade;
  bool fadingOut = false;

  COMPONENT(ItemUseSuccessWindow, WindowsMain, itemTxt, itemIcon, gameModifierList)
};

}  // namespace stelmaran
