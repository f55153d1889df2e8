#pragma once
#include "dungeon/map/DungeonExclamationPoint.h"
#include "ui/framework/widgets/effects/BezierLineRenderer.h"
#include "world/grid/GridObject.h"

namespace stelmaran {

class InstancePlayer;

// The float at the end of a hero's line, and that line. Both are his children, and move a step a frame.
class InstanceFishingBobber : public GridObject {
 public:
  static constexpr float SPEED = 0.001f, DISTANCE_THRESHOLD = 0.8f;
  static constexpr std::string_view LINE_COLOR = "#B5C1CA";
  // The slope of a line: at 1 it is taut, below that it hangs.
  static constexpr float SLOPE_GAIN = 0.035f, SLOPE_TARGET_MIN = 0.5f, SLOPE_TARGET_MAX = 1,
                         SLOPE_TIGHT_SPEED = 4;

  // It flies along the path, which is in the hero's space. Without one it stays where it is.
  void CreateInstanceFishingBobber(InstancePlayer& player, BezierLineRenderer::Points path);
  void SetSlopeTarget(float target, float speed, bool tween);
  void SetExclamation(bool shown) override;
  void RemoveGuide();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // For whoever tunes a cast: a red line along the flight, until it ends.
  void CreateGuide();

 protected:
  void OnFrame() override;
  void OnDestroyed() override;

 private:
  void LoadAssets();
  void Fly();
  void StopPath();
  void UpdateLine();

  engine::Ref<DungeonExclamationPoint> exclamationIcon;
  engine::Ref<InstancePlayer> player;
  engine::Ref<BezierLineRenderer> line, guideLine;
  BezierLineRenderer::Points flight;  // empty once it swims
  float flown = 0, flightSpeed = 0;   // in parts of the flight
  float slope = 1, slopeTarget = 1, slopeSpeed = 1;
  std::tuple<engine::Vector2, engine::Vector2, float> drawn;  // the line's two ends and its slope

  COMPONENT(InstanceFishingBobber, GridObject, exclamationIcon)
};

}  // namespace stelmaran
