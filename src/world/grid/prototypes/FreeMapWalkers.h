#pragma once
#include "world/grid/prototypes/FreeMap.h"

// Who walks on a map without tiles. All are children of the map, stand on their origin, and have an agent.
namespace stelmaran {

// Walks its object straight to a point of the map, and turns it that way. It never leaves its area.
class MapAgent : public engine::Component {
 public:
  void SetDestination(engine::Vector2 point);
  void Warp(engine::Vector2 point);  // there at once
  engine::Vector2 place() const { return object()->localPosition(); }
  bool arrived() const { return !destination; }

 protected:
  void OnFrame() override;

 private:
  engine::Vector2 areaMin, areaMax;
  float speed = 80;
  std::optional<engine::Vector2> destination;
  COMPONENT(MapAgent, engine::Component, areaMin, areaMax, speed)
};

// The hero: he follows taps and the arrow keys.
class CharacterMov : public engine::Component {
 public:
  static constexpr auto ON_MAP_CLICK = "ON_MAP_CLICK";          // with the object that called him, or none
  static constexpr auto REACHED_INSTANCE = "REACHED_INSTANCE";  // he stands at that object
  static inline engine::Ref<CharacterMov> current;

  void MoveTo(engine::Vector2 world, engine::Object* caller = nullptr);

 protected:
  void OnCreated() override { current = this; }
  void OnFrame() override;
  void OnLateFrame() override;

 private:
  engine::Ref<engine::Object> target;  // marks where he goes
  float playerKeyMove = 5;             // pixels of the world, fifty times a second
  bool goToinstance = false;
  COMPONENT(CharacterMov, engine::Component, target, playerKeyMove)
};

// Rests and strolls by turns, inside a rectangle or an L of two.
struct Wandering {
  // Below the L's `corner` the second rectangle may be chosen; beyond it, to the right or mirrored, it must.
  engine::Routine MoveRandom(MapAgent* agent, engine::Vector2 corner, bool mirrored) const;
  bool ChoosesSecond(engine::Vector2 place, engine::Vector2 corner, bool mirrored) const;

  engine::Vector2 minPos, maxPos, minPosL, maxPosL;
  bool L = false, LReflex = false;
  float minWaitTime = 2, maxWaitTime = 5;
};

// A wanderer to whom the hero can be sent.
class NPCBehaviour : public MapDestination, public Wandering {
 protected:
  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  float lightness() const override { return 1.2f; }
  COMPONENT(NPCBehaviour, MapDestination, minPos, maxPos, minPosL, maxPosL, L, LReflex, minWaitTime,
            maxWaitTime)
};

// The older wanderer: nobody taps it, and it keeps its place in the drawing order.
class NPCMov : public engine::Component, public Wandering {
 protected:
  void OnFirstFrame() override;

 private:
  float LHorizontalBreak = 0, LVerticalBreak = 0;
  COMPONENT(NPCMov, engine::Component, minPos, maxPos, minPosL, maxPosL, L, LReflex, minWaitTime, maxWaitTime,
            LHorizontalBreak, LVerticalBreak)
};

// Trails the hero on a spring, and shows nothing beyond the map.
class CameraMov : public engine::Component {
 protected:
  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  engine::Rect CameraBounds() const;

  engine::Ref<engine::Object> player;
  float smoothTimeX = 0.3f, smoothTimeY = 0.3f;
  engine::Vector2 velocity;
  COMPONENT(CameraMov, engine::Component, player, smoothTimeX, smoothTimeY)
};

}  // namespace stelmaran
