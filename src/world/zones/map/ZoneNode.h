#pragma once
#include "engine/input/PointerHandler.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ZoneNodeRef;
class ZoneRef;
class ZoneWindow;

// The stars of a node, a child each.
class ZoneNodeStar : public engine::Component {
 public:
  void Setup(int count);  // at least one is filled

 private:
  engine::SpriteRef starFill, starEmpty;

  COMPONENT(ZoneNodeStar, Component, starFill, starEmpty)
};

// A stop on a zone's map. Its object is tagged with its kind; its children are its "Stars" and the dots of
// the path that leads on to the next node. What is neither open nor completed isn't there.
class ZoneNode : public engine::Component, public engine::PointerHandler {
 public:
  static constexpr std::string_view NODE_TYPE_FLAG = "flag", NODE_TYPE_DUNGEON = "dungeon",
                                    NODE_TYPE_SPECIAL = "special";

  void Setup(const ZoneNodeRef* node, ZoneWindow& window);
  int Takes() const override { return Click; }
  void OnPointerClick(const engine::PointerEvent&) override { Open(); }
  void Open();

  const ZoneNodeRef* zoneNodeRef = nullptr;
  bool completed = false, unlocked = false;
  bool onAnimation = false;  // it is dropping in, behind its path

 private:
  void SetupNodeCompleted();
  void SetupNodeUnlocked();
  void ShowBeacon();
  engine::Routine TweenPathIn();

  Ref<ZoneWindow> zoneWindow;

  COMPONENT(ZoneNode, Component)
};

// The map of a zone: the n-th child of its "nodes" is node n.
class ZonePanel : public engine::Component {
 public:
  void LoadDetails(const ZoneRef& zone, ZoneWindow& window);

  std::vector<Ref<ZoneNode>> nodes;

  COMPONENT(ZonePanel, Component)
};

}  // namespace stelmaran
