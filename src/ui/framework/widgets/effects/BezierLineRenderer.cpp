/*
 * Samples a cubic curve into points and hands them to the line on its object. LoadDetails has to
 * come first: until it has found or added the line, DrawCurve does nothing. The curve calculations
 * are static and need no line.
 */
#include "ui/framework/widgets/effects/BezierLineRenderer.h"

namespace stelmaran {

using namespace engine;

void BezierLineRenderer::LoadDetails(Color color) {
  if (lineRenderer) return;
  lineRenderer = object()->GetOrAdd<LineRenderer>();
  lineRenderer->startColor = lineRenderer->endColor = color;
}
void BezierLineRenderer::LoadDetails(std::string_view htmlColor) {
  // Text that can't be parsed gives the default colour.
  LoadDetails(Color::Parse(htmlColor).value_or(Color()));
}
void BezierLineRenderer::DrawCurve(Points points) {
  if (lineRenderer) lineRenderer->SetPositions(std::move(points));
}
void BezierLineRenderer::DrawCurve(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3) {
  Points points = CalculateCurve(p0, p1, p2, p3);
  // Of the 101 points, p0 and p3 are dropped, which leaves 99.
  DrawCurve(Points(points.begin() + 1, points.end() - 1));
}

BezierLineRenderer::Points BezierLineRenderer::CalculateCurve(Vector2 p0, Vector2 p1, Vector2 p2,
                                                              Vector2 p3) {
  Points points;
  for (int i = 0; i <= SEGMENT_COUNT; ++i)
    points.push_back(CalculateCubicBezierPoint(float(i) / SEGMENT_COUNT, {p0, p1, p2, p3}));
  return points;
}

Vector2 BezierLineRenderer::CalculateCubicBezierPoint(float t, const Curve& curve) {
  auto [p0, p1, p2, p3] = curve;
  float u = 1 - t;
  // The four weights add up to 1: at t = 0.5 they are 0.125, 0.375, 0.375 and 0.125.
  return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p3 * (t * t * t);
}

}  // namespace stelmaran
