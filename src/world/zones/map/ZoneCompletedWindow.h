#pragma once
#include "battle/results/VictoryAnimation.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ZoneRef;

// Stands beside the animator of the turning map, whose clip calls these in their order.
class ZoneCompletedMap : public engine::Component {
 public:
  engine::Event<> ON_VICTORY_SHOW, ON_FIRST_ZONE_SHOW, ON_ZONE_CHANGE, ON_SECOND_ZONE_SHOW, ON_ANIMATION_END;

 private:
  void OnVictoryShow() { ON_VICTORY_SHOW.Raise(); }
  void OnFirstZoneShow() { ON_FIRST_ZONE_SHOW.Raise(); }
  void OnZoneChange() { ON_ZONE_CHANGE.Raise(); }
  void OnSecondZoneShow() { ON_SECOND_ZONE_SHOW.Raise(); }
  void OnAnimationEnd() { ON_ANIMATION_END.Raise(); }

  COMPONENT(ZoneCompletedMap, Component, OnVictoryShow, OnFirstZoneShow, OnZoneChange, OnSecondZoneShow,
            OnAnimationEnd)
};

// Celebrates a completed zone: its map unrolls under the victor's shield, and turns into that of the next
// one, which waits for the player. After the last zone the window ends by itself.
class ZoneCompletedWindow : public WindowsMain {
 public:
  static constexpr float COMPLETED_DELAY = 3, ANIMATION_SKIP_TIME = 0.9f;
  static constexpr std::string_view ANIMATION_NAME = "ZoneCompletedWindowOpen";

  static ZoneCompletedWindow* New(WindowGenerator& windows, const ZoneRef& zone, WindowPlace place = {});
  void LoadDetails(const ZoneRef& zone);
  void OnClose() override;

 private:
  engine::Tween DoAlpha(float alpha);
  void ToggleAnimation(bool on);
  engine::Routine WaitAndContinueAnimation(float seconds);
  void ShowPictureOf(const ZoneRef& zone);
  void OnShieldAnimationShow();
  void OnFirstZoneShow();
  void OnZoneChange();
  void OnSecondZoneShow();
  void OnAnimationEnd();

  Ref<ZoneCompletedMap> map;
  Ref<VictoryAnimation> victory;
  Ref<Text> zoneNameTxt, nextZoneNameTxt;
  Ref<Image> zoneBg;
  const ZoneRef* zoneRef = nullptr;
  bool waitsForPlayer = false;

  COMPONENT(ZoneCompletedWindow, WindowsMain, map, victory, zoneNameTxt, nextZoneNameTxt, zoneBg)
};

}  // namespace stelmaran
