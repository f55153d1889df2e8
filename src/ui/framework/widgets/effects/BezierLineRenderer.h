#pragma once
#include "engine/draw/LineRenderer.h"

namespace stelmaran {

// Draws curves with the line on its object: a fishing line, for example.
class BezierLineRenderer : public engine::Component {
 public:
  static constexpr int SEGMENT_COUNT = 100;
  using Points = std::vector<engine::Vector2>;

  // Before it draws. The first colour stays.
  void LoadDetails(engine::Color color);
  void LoadDetails(std::string_view htmlColor);
  void DrawCurve(Points points);
  void DrawCurve(engine::Vector2 p0, engine::Vector2 p1, engine::Vector2 p2,
                 engine::Vector2 p3);  // without its ends
  // From p0 to p3; it leaves towards p1 and arrives from p2.
  static Points CalculateCurve(engine::Vector2 p0, engine::Vector2 p1, engine::Vector2 p2,
                               engine::Vector2 p3);
  using Curve = std::array<engine::Vector2, 4>;
  static engine::Vector2 CalculateCubicBezierPoint(float t, const Curve& curve);

 private:
  engine::Ref<engine::LineRenderer> lineRenderer;
  COMPONENT(BezierLineRenderer, Component)
};

}  // namespace stelmaran
