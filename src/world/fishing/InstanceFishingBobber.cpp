/*
 * Moves the bobber along a precomputed path and redraws the line between it and the rod. Each
 * frame first advances the flight, if there is one, and then the line, so the line ends where the
 * bobber now is. Landing, or being destroyed in the air, raises BOBBER_COMPLETE on the player. The
 * player's fishing data must be set before creation.
 */
#include "world/fishing/InstanceFishingBobber.h"

#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "engine/scene/Layout.h"
#include "world/grid/GridMap.h"
#include "world/model/fishing/BobberBook.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

using namespace engine;

void InstanceFishingBobber::CreateInstanceFishingBobber(InstancePlayer& player,
                                                        BezierLineRenderer::Points path) {
  this->player = &player;
  flight = std::move(path);
  int distance = player.fishingData->distance;
  // The share of the path flown in a frame. A distance of 100 gives 0.8 / 100 + 0.001 = 0.009,
  // about 112 frames; a distance of 0 lands in the first frame.
  flightSpeed = distance > 0 ? DISTANCE_THRESHOLD / float(distance) + SPEED : 1;
  LoadDetails(*player.grid, nullptr, DEFAULT_SPEED, true);
  LoadAssets();
  line = Layout::Open("ui/instance/fishing/Line", player.object())->Get<BezierLineRenderer>();
  line->LoadDetails(LINE_COLOR);
  PlayAnimation(flight.empty() ? SWFAsset::ANIMATION_IDLE : SWFAsset::ANIMATION_WALK);
  // Places bobber and line at once instead of a frame later. A very short flight can end inside
  // this call, so listeners must be ready before it.
  OnFrame();
}

void InstanceFishingBobber::LoadAssets() {
  // Without a bobber kind or a picture it still flies and lands, unseen.
  auto* kind = player->fishingData->bobberRef;
  Object* look = kind ? AssetLoader::GetGameObjectAsset(AssetURL::BOBBER, kind->asset, object()) : nullptr;
  if (!look) return;
  look->GetOrAdd<SWFAsset>();
  SetAsset(look);
}

void InstanceFishingBobber::SetSlopeTarget(float target, float speed, bool tween) {
  slopeTarget = target;
  slopeSpeed = speed;
  // Without tween the line takes its new shape at the next update; otherwise UpdateLine brings it
  // there in steps.
  if (!tween) slope = target;
}

void InstanceFishingBobber::SetExclamation(bool shown) { exclamationIcon->Show(shown); }

void InstanceFishingBobber::CreateGuide() {
  if (guideLine || flight.empty()) return;
  guideLine = Layout::Open("ui/instance/fishing/Line", player->object())->Get<BezierLineRenderer>();
  guideLine->object()->name = "GUIDE";
  guideLine->LoadDetails(Color{1, 0, 0, 1});
  guideLine->DrawCurve(flight);
}

void InstanceFishingBobber::RemoveGuide() {
  if (guideLine) guideLine->object()->Destroy();
}

void InstanceFishingBobber::OnFrame() {
  if (!flight.empty()) Fly();
  UpdateLine();
}

void InstanceFishingBobber::Fly() {
  // The cap makes the comparison with 1 below exact and keeps the index within the path. Halfway
  // along 21 points, the index is 10.
  flown = std::min(1.f, flown + flightSpeed);
  object()->SetLocalPosition(flight[size_t(flown * float(flight.size() - 1))]);
  if (flown == 1) StopPath();
}

void InstanceFishingBobber::StopPath() {
  RemoveGuide();
  // Emptied before the event is raised: a listener may destroy the bobber, and OnDestroyed would
  // otherwise announce the landing a second time.
  flight.clear();
  PlayAnimation(SWFAsset::ANIMATION_HIT, true, SWFAsset::ANIMATION_IDLE);
  if (player) player->BOBBER_COMPLETE.Raise(nullptr);
}

void InstanceFishingBobber::UpdateLine() {
  // At speed 1 the slope moves 0.035 a frame, so going from 1 to 0.5 takes 15 frames. At speed 4
  // it takes 4.
  float step = slopeSpeed * SLOPE_GAIN;
  slope = std::clamp(slopeTarget, slope - step, slope + step);
  Vector2 tip = player->GetRodPosition(), end = object()->localPosition();
  auto shape = std::tuple(tip, end, slope);
  // Stores the new shape and skips the redraw if neither end nor the slope has changed.
  if (std::exchange(drawn, shape) == shape) return;
  constexpr int pieces = 20;  // look as smooth as a hundred, and a crowded lake has fifty lines
  BezierLineRenderer::Points points(pieces + 1);
  for (int i = 0; i <= pieces; ++i)
    points[size_t(i)] = BezierLineRenderer::CalculateCubicBezierPoint(float(i) / pieces,
                                                                      {tip, end * slope, end * slope, end});
  line->DrawCurve(std::move(points));
}

void InstanceFishingBobber::OnDestroyed() {
  RemoveGuide();
  // The line is a child of the hero, so it would outlive the bobber if it were not destroyed here.
  if (line) line->object()->Destroy();
  // A flight cut short still counts as finished, so that whoever waits for the landing is not left
  // waiting.
  if (!flight.empty() && player) player->BOBBER_COMPLETE.Raise(nullptr);
  GridObject::OnDestroyed();
}

}  // namespace stelmaran
