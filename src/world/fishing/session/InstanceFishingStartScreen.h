#pragma once
#include "items/icon/ItemIcon.h"
#include "world/fishing/session/InstanceFishingScreen.h"

namespace stelmaran {

// Rod, bobber and bait, each to be changed with a click. Nobody starts without all three and a contest.
class InstanceFishingStartScreen : public InstanceFishingScreen {
 public:
  void LoadDetails(InstanceFishingInterface& owner);

 private:
  void Act() override;
  void CreateTiles();
  void DoSelect(int itemType);
  void OnSelect(const ItemRef& tackle);

  Ref<ItemIcon> rodTile, bobberTile, baitTile;

  COMPONENT(InstanceFishingStartScreen, InstanceFishingScreen, (button, "startBtn"), rodTile, bobberTile,
            baitTile)
};

}  // namespace stelmaran
