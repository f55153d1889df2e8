#pragma once
#include <functional>
#include <memory>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/motion/Easing.h"

namespace engine {

class Component;
class Object;

// A change over time that runs by itself and ends with its target. This is a light handle on it; dropping the
// handle changes nothing.
//   Tween::AnchoredPosition(panel, {0, 0}, 0.5f).Ease(Easing::OutBack).Then(this, &Shop::OnSlideEnd);
// It reads where it starts from at its first step. When several run on one thing, the newest has the last
// word.
class Tween {
 public:
  Tween() = default;  // none, which is never running
  static Tween LocalPosition(Ref<Object> target, Vector3 to, float seconds);
  static Tween Position(Ref<Object> target, Vector3 to, float seconds);  // in the world
  static Tween AnchoredPosition(Ref<Object> target, Vector2 to, float seconds);
  static Tween Scale(Ref<Object> target, Vector3 to, float seconds);
  static Tween Rotation(Ref<Object> target, Vector3 degrees, float seconds);
  static Tween SizeDelta(Ref<Object> target, Vector2 to, float seconds);
  // Of any component that shows a `color` in its member table, or for the second an `alpha` of its own.
  static Tween Color(Ref<Component> target, engine::Color to, float seconds);
  static Tween Alpha(Ref<Component> target, float to, float seconds);
  // Hands each value on the way to a callback:
  //   Tween::Value(this, {.from = 0, .to = 1, .seconds = 2}, [this](float part) { Circle(part); });
  struct Way {
    float from = 0, to = 1, seconds = 1;
  };
  static Tween Value(Ref<Mortal> owner, Way way, std::function<void(float)> step);
  static Tween Wait(Ref<Mortal> owner, float seconds);  // for who listens to its end

  Tween& Ease(Easing easing);  // OutQuad unless told otherwise
  Tween& Delay(float seconds);
  Tween& InRealTime();
  // A method or a lambda, never called once its owner is gone: after each step, and at the end unless killed.
  template <class Owner, class Callback>
  Tween& EachStep(Owner* owner, Callback callback);
  template <class Owner, class Callback>
  Tween& Then(Owner* owner, Callback callback);

  bool IsRunning() const;
  void Kill();      // stays where it is and calls nobody
  void Complete();  // jumps to its end

 protected:
  struct Run;
  class Runs;
  Tween(Ref<Mortal> target, float seconds, std::function<void(float part)> apply);
  Event<>* stepped() const;
  Event<>* completed() const;
  std::shared_ptr<Run> run;
};

// Tweens that begin at given times, under one easing of their common time. It ends with its owner, whatever
// it moves.
//   Sequence(panel).Insert(0, Tween::Scale(panel, low, 0.1f)).Insert(0.1f, Tween::Scale(panel, full, 0.2f));
class Sequence : public Tween {
 public:
  explicit Sequence(Ref<Mortal> owner);
  Sequence& Insert(float at, const Tween& leg);
};

// What fades a component: its own `alpha`, else that of its `color`; none when it shows neither.
float* FindAlpha(Component& component);

template <class Owner, class Callback>
Tween& Tween::EachStep(Owner* owner, Callback callback) {
  if (auto* event = stepped()) event->Add(owner, std::move(callback));
  return *this;
}
template <class Owner, class Callback>
Tween& Tween::Then(Owner* owner, Callback callback) {
  if (auto* event = completed()) event->Add(owner, std::move(callback));
  return *this;
}

}  // namespace engine
