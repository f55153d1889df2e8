#pragma once
#include "character/slots/SlotWindows.h"

namespace stelmaran {

class FamiliarStable;

// A grid of familiars, the rarest first, of which a click moves one copy into the stable or out of it. A
// layout has base="ui/familiar/StableViews".
class StableGridWindow : public WindowsMain {
 protected:
  void Present(int iconAction, std::function<void(const ItemRef&)> onChosen);
  void ShowStacks(ItemData::List stacks);
  void Move(const ItemRef& familiar, bool boarding);
  virtual void CreateTiles() = 0;

  Ref<Text> descTxt;
  Ref<PickerList> itemList;
  COMPONENT(StableGridWindow, WindowsMain, descTxt, itemList)
};

// The boarded familiars. Another hero's are only to be looked at.
class FamiliarStableWindow : public StableGridWindow {
 public:
  static FamiliarStableWindow* New(WindowGenerator& windows, WindowPlace place = {});
  static FamiliarStableWindow* New(WindowGenerator& windows, std::shared_ptr<FamiliarStable> ofAnother);
  void LoadDetails(std::shared_ptr<FamiliarStable> ofAnother);

 private:
  void CreateTiles() override;
  void OnSelectedFamiliar(const ItemRef& familiar);
  void OnHelpBtn();
  void OnAddBtn();

  Ref<Button> addBtn;
  std::shared_ptr<FamiliarStable> foreignStable;
  COMPONENT(FamiliarStableWindow, StableGridWindow, addBtn, OnHelpBtn, OnAddBtn)
};

// The familiars that could be boarded. It stays open for more.
class FamiliarStableBoardWindow : public StableGridWindow {
 public:
  static FamiliarStableBoardWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void CreateTiles() override;
  void OnSelectedFamiliar(const ItemRef& familiar);
  COMPONENT(FamiliarStableBoardWindow, StableGridWindow)
};

}  // namespace stelmaran
