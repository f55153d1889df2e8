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

  struct Movement {
    engine::Vector2 to;
    float duration = 0;
    Callback completed;
    float delay = 0;  // while it waits it is no move yet: it can't be stopped
  };
  static void StartMovement(engine::Object* object, Movement movement) { Start(object, movement, false); }
  static void StartLocalMovement(engine::Object* object, Movement movement) { Start(object, movement, true); }
  static void StopMovement(engine::Object* object);  // where it is, without calling back
  static bool ObjectIsMoving(const engine::Object* object);
  static void ClearData();  // forgets every move

 private:
  static void Start(engine::Object* object, Movement movement, bool isLocal);
};

// Calls back once after a delay in real time, unless it is gone by then.
class DelayFunction : public engine::Mortal {
 public:
  void Delay(float seconds, std::function<void()> callback);
};

}  // namespace stelmaran
