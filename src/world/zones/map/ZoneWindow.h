#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ZoneNode;
class ZonePanel;
class ZoneRef;

// The campaign: the map of one zone with its stars, and the ways to the other zones.
class ZoneWindow : public WindowsMain {
 public:
  static ZoneWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void SetZoneRef(const ZoneRef* zone);
  void SetDefeated(bool lost) { defeated = lost; }  // the hero is back from a lost dungeon

  const ZoneRef* GetPreviousZone() const;
  const ZoneRef* GetNextZone() const;  // open or not
  bool isOnTween() const;              // a node is dropping in
  bool TakesTaps() const { return isShown() && !scrollingIn && !scrollingOut && !isOnTween(); }
  void CheckTutorialAndDefeated();

 private:
  void UpdateZoneView();
  void UpdateButtons();
  void DoStartWindow() override;
  void OnPreviousBtn();
  void OnNextBtn();
  void OnZonesBtn();
  void CheckZonesBtn();

  void CheckChanges();
  bool ShowCompleteNotification();
  bool CheckTutorial();
  std::vector<ZoneNode*> OpenNodes(bool completed) const;  // those that can be entered

  Ref<Object> questMap, currentZoneGO;
  Ref<Button> previousBtn, nextBtn, zonesBtn;
  Ref<Text> txtZoneName, txtStars;
  Ref<ZonePanel> zonePanel;
  const ZoneRef* zoneRef = nullptr;
  bool defeated = false;
  bool complete = false;  // the zone was, at the last look

  COMPONENT(ZoneWindow, WindowsMain, questMap, previousBtn, nextBtn, zonesBtn, txtZoneName, txtStars,
            OnPreviousBtn, OnNextBtn, OnZonesBtn)
};

}  // namespace stelmaran
