#pragma once
#include <functional>

#include "engine/motion/Tween.h"
#include "engine/scene/Object.h"

namespace stelmaran {

// Beside everything that the engine's tweens can do: moves objects in a straight line at a steady speed. An
// object has one move at most: a new one replaces it, and the replaced one never calls back. Neither does a
// move to where the object already is.
class Tween : public engine::Tween {
 public:
  using Callback = std::function<void()>;

  // A move that waits for its delay is none yet: it can't be stopped.
  static void StartMovement(engine::Object* object, float x, float y, float duration, float delay = 0,
                            Callback completed = {}, bool useLocalPosition = false);
  static void StartLocalMovement(engine::Object* object, float x, float y, float duration, float delay = 0,
                                 Callback completed = {}) {
    StartMovement(object, x, y, duration, delay, std::move(completed), true);
  }
  static void StopMovement(engine::Object* object);  // where it is, without calling back
  static bool ObjectIsMoving(const engine::Object* object);
  static void ClearData();  // forgets every move
};

// Calls back once after a delay in real time, unless it is gone by then.
class DelayFunction : public engine::Mortal {
 public:
  void Delay(float seconds, std::function<void()> callback);
};

}  // namespace stelmaran
