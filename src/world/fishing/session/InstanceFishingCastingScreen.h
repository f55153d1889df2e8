#pragma once
#include "world/fishing/session/InstanceFishingScreen.h"
#include "world/model/fishing/FishingRules.h"

namespace stelmaran {

// The meter that decides how far the bobber flies. It stays, frozen, until something bites.
class InstanceFishingCastingScreen : public InstanceFishingScreen {
 public:
  void LoadDetails(InstanceFishingInterface& owner);

 protected:
  void OnFrame() override;

 private:
  void Act() override;
  void UpdateBar();

  Ref<Text> distanceTxt, minTxt, maxTxt;
  Ref<Image> colorBar;
  CastMeter meter;
  engine::Vector2 fullSize;  // of the bar, as it was laid out

  COMPONENT(InstanceFishingCastingScreen, InstanceFishingScreen, (button, "castBtn"), distanceTxt, minTxt,
            maxTxt, colorBar)
};

}  // namespace stelmaran
