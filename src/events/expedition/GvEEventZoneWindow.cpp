/*
 * Shows an expedition's map and keeps it in step with the guild's progress. Loading places one
 * widget for each node of the map record and sends the first request while the window is still
 * scrolling in. Each reply repaints the nodes and draws the paths that lead on from completed
 * ones. The scroll's end and a reply both call CheckDefaultNode, so the wanted node opens
 * whichever of the two comes last.
 */
#include "events/expedition/GvEEventZoneWindow.h"

#include "assets/AssetLoader.h"
#include "assets/AssetURL.h"
#include "core/Util.h"
#include "engine/scene/Layout.h"
#include "events/expedition/GvEEventZoneNodeWindow.h"
#include "events/model/GvEZoneRef.h"
#include "net/areas/EventDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"

namespace stelmaran {

namespace {

Object* PlaceOnMap(std::string_view layout, Object* map, engine::Vector2 position) {
  Object* placed = engine::Layout::Open(layout, map);
  // The y is negated: a position of (120, 80) in the map record is anchored at (120, -80).
  placed->SetAnchoredPosition({position.x, -position.y});
  return placed;
}

}  // namespace

void GvEEventZoneNode::LoadDetails(const GvEZoneNodeRef& node) {
  // The widget keeps the address and reads it again in SetZoneData, so the map record has to
  // outlive the window.
  zoneNodeRef = &node;
  object()->name = fmt::format("node{}", node.nodeID);
  nameTxt->SetText(node.name());
  picture->sprite = AssetLoader::GetSpriteAsset(AssetURL::ZONE_NODE, node.asset);
  // The node stays out of sight until the first SetZoneData decides whether it may be seen.
  object()->SetActive(false);
}

void GvEEventZoneNode::SetZoneData(const GvEEventZoneData& progress) {
  bool unlocked = progress.nodeIsUnlocked(zoneNodeRef), completed = progress.nodeIsCompleted(zoneNodeRef);
  object()->SetActive(unlocked || completed || !zoneNodeRef->hidden);
  nodeButton->SetInteractable(unlocked);
  face->alpha = unlocked ? 1 : 0.5f;
  padlock->SetActive(!unlocked);
  beacon->SetActive(unlocked && !completed);
  wonMark->SetActive(completed);

  int points = progress.getNodePoints(zoneNodeRef->nodeID);
  // Having no points is tested first, then completion, which fills the bar whatever the points
  // are. Otherwise 30 of 120 points give 0.25, which sets both the bar's length and its blend from
  // emptyColor to fullColor.
  float part = points <= 0 ? 0 : completed ? 1 : float(points) / float(zoneNodeRef->points);
  progressBar->SetActive(part > 0);
  progressBarImage->object()->Get<RegularBarFill>()->UpdateBarByPerc(part);
  progressBarImage->color = {std::lerp(emptyColor.r, fullColor.r, part),
                             std::lerp(emptyColor.g, fullColor.g, part),
                             std::lerp(emptyColor.b, fullColor.b, part), 1};
}

GvEEventZoneWindow* GvEEventZoneWindow::New(WindowGenerator& windows, const EventRef* event, int nodeID,
                                            WindowPlace place) {
  return windows.Open<GvEEventZoneWindow>(windows.GVE, place, event, nodeID);
}

void GvEEventZoneWindow::LoadDetails(const EventRef* event, int nodeID) {
  eventRef = event;
  defaultNode = nodeID;
  const GvEZoneRef& map = *event->zoneRef;
  topperTxt->SetText(map.name());
  background->sprite = AssetLoader::GetSpriteAsset(AssetURL::ZONE, map.asset);
  for (const auto& node : map.nodes) {
    auto* widget =
        PlaceOnMap("ui/gve/GvEEventZoneNode", places.get(), node.position)->Get<GvEEventZoneNode>();
    widget->LoadDetails(node);
    // Capturing node by reference binds to the element in map.nodes and not to a loop variable, so
    // the address is still good when the click comes.
    widget->nodeButton->clicked.Add(this, [this, &node] { ShowNodeWindow(&node); });
    nodes.push_back(widget);
  }
  DoEventZoneData();
  SCROLL_IN_COMPLETE.Add(this, [this](WindowsMain*) {
    resting = true;
    CheckDefaultNode();
  });
  CreateWindow();
}

void GvEEventZoneWindow::DoEventZoneData() {
  // The exchange sets the flag and tells whether a request was already under way, so a second call
  // does nothing. Both the reply and a refusal must clear it, or no later refresh would get
  // through.
  if (std::exchange(checkingData, true)) return;
  refreshBtn->RestartRefreshTimer();
  auto apply = [this](const ServerObject& reply) {
    checkingData = false;
    SetZoneData(GvEEventZoneData::fromServerObject(reply));
    CheckDefaultNode();
  };
  Ask(GvEDALC::instance().doEventZoneData(eventRef->id), apply,
      {.refused = [this](auto&) { checkingData = false; }, .loading = !zoneData});
}

void GvEEventZoneWindow::SetZoneData(const GvEEventZoneData& progress) {
  zoneData = progress;
  for (auto& node : nodes) {
    node->SetZoneData(progress);
    if (progress.nodeIsCompleted(node->zoneNodeRef)) DrawPaths(*node->zoneNodeRef);
  }
}

void GvEEventZoneWindow::DrawPaths(const GvEZoneNodeRef& node) {
  // A refresh runs through the completed nodes again; the set lets each one's dots be placed only
  // once.
  if (!drawn.insert(node.nodeID).second) return;
  for (const auto& path : node.paths)
    for (engine::Vector2 dot : DotsAlong(path.points)) PlaceOnMap("ui/gve/GvEEventZoneDot", paths.get(), dot);
}

void GvEEventZoneWindow::CheckDefaultNode() {
  // Taking the node and leaving -1 makes this a single opening, so later refreshes don't bring the
  // window back. The request is used up even if ShowNodeWindow then finds the node locked.
  if (resting && zoneData && defaultNode >= 0)
    ShowNodeWindow(eventRef->zoneRef->getNodeRef(std::exchange(defaultNode, -1)));
}

void GvEEventZoneWindow::ShowNodeWindow(const GvEZoneNodeRef* node) {
  if (!zoneData->nodeIsUnlocked(node)) return;
  windows().NewGvEEventZoneNodeWindow(eventRef, node, object());
}

void GvEEventZoneWindow::OnRefreshBtn() { DoEventZoneData(); }

}  // namespace stelmaran
