#pragma once
#include <set>

#include "events/model/GvEEventZoneData.h"
#include "events/widgets/RefreshLock.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A place on the map: dim behind a padlock while it is locked, with a bar once the guild has points there.
class GvEEventZoneNode : public engine::Component {
 public:
  void LoadDetails(const GvEZoneNodeRef& node);
  void SetZoneData(const GvEEventZoneData& progress);

  const GvEZoneNodeRef* zoneNodeRef = nullptr;
  Ref<Button> nodeButton;

 private:
  Ref<Image> picture, progressBarImage;
  Ref<Object> progressBar, beacon, wonMark, padlock;
  Ref<engine::GroupAlpha> face;
  Ref<Text> nameTxt;
  engine::Color fullColor, emptyColor;
  COMPONENT(GvEEventZoneNode, Component, nodeButton, picture, progressBarImage, progressBar, beacon, wonMark,
            padlock, face, nameTxt, fullColor, emptyColor)
};

// The map of an expedition. Dots lead on from each place that is won.
class GvEEventZoneWindow : public WindowsMain {
 public:
  // With a node, that one's window opens as soon as the map rests and its progress is known.
  static GvEEventZoneWindow* New(WindowGenerator& windows, const EventRef* event, int nodeID = -1,
                                 WindowPlace place = {});
  void LoadDetails(const EventRef* event, int nodeID);
  void SetZoneData(const GvEEventZoneData& progress);

 private:
  void DoEventZoneData();
  void DrawPaths(const GvEZoneNodeRef& node);
  void CheckDefaultNode();
  void ShowNodeWindow(const GvEZoneNodeRef* node);
  void OnRefreshBtn();

  Ref<Text> topperTxt;
  Ref<Image> background;
  Ref<Object> paths, places;
  Ref<RefreshLock> refreshBtn;
  const EventRef* eventRef = nullptr;
  std::vector<Ref<GvEEventZoneNode>> nodes;
  std::set<int> drawn;  // the nodes whose paths are there
  std::optional<GvEEventZoneData> zoneData;
  int defaultNode = -1;
  bool checkingData = false, resting = false;

  COMPONENT(GvEEventZoneWindow, WindowsMain, topperTxt, background, paths, places, refreshBtn, OnRefreshBtn)
};

}  // namespace stelmaran
