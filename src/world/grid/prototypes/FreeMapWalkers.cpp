/*
 * Moves the hero, the wanderers and the camera of a map without tiles. MoveTo, the arrow keys and
 * the routine of the wanderers hand points to a MapAgent, which confines them to its area and
 * covers the way frame by frame. Points for the agent are in the coordinates of its parent, so the
 * hero converts world points first. Drawing layers and the camera follow in OnLateFrame, once the
 * frame's steps are done.
 */
#include "world/grid/prototypes/FreeMapWalkers.h"

#include "core/D.h"
#include "core/util/Random.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Clock.h"
#include "startup/GameData.h"

namespace stelmaran {

using namespace engine;

namespace {

// Of an empty box, the lower left corner.
Vector2 NearestIn(const Rect& box, Vector2 point) {
  // The lower bound is applied last, so it wins where the two bounds contradict each other.
  return {std::max(box.x, std::min(point.x, box.Right())), std::max(box.y, std::min(point.y, box.Top()))};
}

// A frame of a spring that is damped just enough never to swing.
float Spring(float from, float to, float& velocity, float seconds) {
  // Solves the damped spring exactly for the frame instead of adding up small steps, so a long
  // frame can't make it overshoot wildly. `velocity` carries over to the next call, and `seconds`
  // must not be 0. From 10 to 0 at rest, with 0.3 seconds and a frame of 1/60, `push` is 1.11,
  // `decay` 0.895 and the result 9.94.
  float stiffness = 2 / seconds, away = from - to;
  float push = (velocity + stiffness * away) * Clock::Delta(), decay = std::exp(-stiffness * Clock::Delta());
  velocity = (velocity - stiffness * push) * decay;
  return to + (away + push) * decay;
}

}  // namespace

void MapAgent::SetDestination(Vector2 point) {
  // The goal is confined to the area, but the turn below goes by the point as it was asked for. A
  // point straight above or below keeps the old facing.
  destination = NearestIn(Rect::Between(areaMin, areaMax), point);
  if (point.x != place().x) object()->SetLocalScale({point.x < place().x ? -1.f : 1.f, 1, 1});
}

void MapAgent::Warp(Vector2 point) {
  SetDestination(point);
  // Taking the goal out while placing the object makes arrived() true at once.
  object()->SetLocalPosition(*std::exchange(destination, std::nullopt));
}

void MapAgent::OnFrame() {
  if (arrived()) return;
  float step = speed * Clock::Delta(), left = Vector2::Distance(place(), *destination);
  // The last step lands exactly on the goal. It also catches a distance of 0, by which the Lerp
  // below would otherwise divide.
  if (left <= step) return Warp(*destination);
  object()->SetLocalPosition(Lerp(place(), *destination, step / left));
}

// ---- the hero

void CharacterMov::MoveTo(Vector2 world, Object* caller) {
  target->SetPosition(world);
  Get<MapAgent>()->SetDestination(object()->parent()->ToLocal(world));
  // Set before the event goes out; without a caller it becomes false, and no REACHED_INSTANCE
  // follows.
  goToinstance = caller;
  EventUtil::DispatchEvent(ON_MAP_CLICK, caller);
}

void CharacterMov::OnFrame() {
  auto held = [](auto key) { return float(Input::IsKeyHeld(key) || Input::IsKeyPressed(key)); };
  Vector2 way(held("Right") - held("Left"), held("Up") - held("Down"));
  if (way == Vector2()) return;
  // The keys call off a walk to an object: the event without an object is sent once, as the flag
  // is cleared with it.
  if (std::exchange(goToinstance, false)) EventUtil::DispatchEvent(ON_MAP_CLICK);
  Vector2 next = Vector2(object()->position()) + way * (playerKeyMove * 50 * Clock::Delta());
  Get<MapAgent>()->Warp(object()->parent()->ToLocal(next));
}

void CharacterMov::OnLateFrame() {
  GameData::instance().layerAdjustment->AdressableChangeLayer(*object());
  bool arrived = Get<MapAgent>()->arrived();
  target->SetActive(!arrived);
  // Clearing the flag keeps the event to one per walk. Arriving means the confined goal, so an
  // object outside the area is reached at the area's edge.
  if (arrived && std::exchange(goToinstance, false)) EventUtil::DispatchEvent(REACHED_INSTANCE);
}

// ---- wanderers

bool Wandering::ChoosesSecond(Vector2 place, Vector2 corner, bool mirrored) const {
  // With a corner at x 100, a place at 120 below it must take the second rectangle, and one at 80
  // tosses a coin; mirrored, it is the other way round.
  if (!(L || LReflex) || place.y > corner.y) return false;
  return (place.x >= corner.x) != mirrored || Util::randomBoolean();
}

Routine Wandering::MoveRandom(MapAgent* agent, Vector2 corner, bool mirrored) const {
  while (true) {
    // The wait runs from the moment the last goal was set, not from arrival, so a short one can
    // redirect a walk under way.
    co_await Seconds(Util::RandomNumber(minWaitTime, maxWaitTime));
    bool second = ChoosesSecond(agent->place(), corner, mirrored);
    Vector2 min = second ? minPosL : minPos, max = second ? maxPosL : maxPos;
    agent->SetDestination({Util::RandomNumber(min.x, max.x), Util::RandomNumber(min.y, max.y)});
  }
}

void NPCBehaviour::OnFirstFrame() {
  if (L && LReflex) {
    D::LogWarning(
        fmt::format("<color=red><b> {} has L and LReflex checked. Please choose one or the other. Your NPC "
                    "will be destroyed in playmode.</b></color>",
                    object()->name));
    return object()->Destroy();
  }
  StartRoutine(MoveRandom(Get<MapAgent>(), maxPos, false));
}

void NPCBehaviour::OnLateFrame() { GameData::instance().layerAdjustment->AdressableChangeLayer(*object()); }

void NPCMov::OnFirstFrame() {
  // With both flags set L wins here, whereas NPCBehaviour destroys its object.
  StartRoutine(MoveRandom(Get<MapAgent>(), {LHorizontalBreak, LVerticalBreak}, LReflex && !L));
}

// ---- the camera

void CameraMov::OnFirstFrame() { object()->SetPosition(player->position()); }

Rect CameraMov::CameraBounds() const {
  Rect map = GameData::instance().layerAdjustment->bounds();
  Vector2 half = Get<Camera>()->view().Size() / 2;
  // Half a view is taken off each side: on a map from 0 to 1000 with a view 400 wide, the centre
  // stays between 200 and 800.
  return Rect::Between(map.Min() + half, map.Min() + map.Size() - half);
}

void CameraMov::OnLateFrame() {
  Vector2 at = object()->position(), hero = player->position();
  at = {Spring(at.x, hero.x, velocity.x, smoothTimeX), Spring(at.y, hero.y, velocity.y, smoothTimeY)};
  object()->SetPosition(NearestIn(CameraBounds(), at));
}

}  // namespace stelmaran
