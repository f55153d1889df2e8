#pragma once
#include "engine/motion/Tween.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "world/fishing/session/InstanceFishingScreen.h"
#include "world/model/fishing/FishingRules.h"

namespace stelmaran {

// The fight: a fish darts to and fro, a bar of chances slides beneath it. The player stops the bar under the
// fish, and the server is told the band.
class InstanceFishingCatchingScreen : public InstanceFishingScreen {
 public:
  static constexpr float DISABLE_ALPHA = 0.4f;
  static constexpr float SPEED = 5;  // of the bar, a frame at thirty a second

  void LoadDetails(InstanceFishingInterface& owner, const FishingItemRef& hooked);
  bool isDecided() const { return sent; }  // and the server has the word
  const CatchTab* GetCurrentTab() const { return GetTabByPosition(tabs, fishX - barX); }

 protected:
  void OnFrame() override;

 private:
  void Act() override;
  void CreateObjects();
  void StartMovement();
  void MoveBar(float frames);
  void UpdateTab();
  void DoCatchSend(const CatchTab* tab);

  Ref<Object> placeholderPanel, bar, fish, fishPicture;
  Ref<Text> percTxt;
  Ref<TimeBarColor> timer;

  std::vector<CatchTab> tabs;
  std::vector<Ref<Image>> tabImages;
  FishDarts darts;
  engine::Tween dart;
  float barX = 0, fishX = 0;  // from the panel's left edge
  float direction = 1;
  std::optional<float> offset;  // of the bar from the fish, once it holds on to it
  bool sent = false;

  COMPONENT(InstanceFishingCatchingScreen, InstanceFishingScreen, (button, "catchBtn"), placeholderPanel, bar,
            fish, fishPicture, percTxt, (timer, "rest"))
};

}  // namespace stelmaran
