#include "engine/motion/Tween.h"

#include "engine/motion/Clock.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"

namespace engine {

struct Tween::Run {
  Ref<Mortal> target;
  float seconds;
  std::function<void(float part)> apply;
  Easing easing = Easing::OutQuad;
  float delay = 0;
  bool realTime = false, running = true, inSequence = false;
  double since = 0;
  std::vector<std::pair<float, std::shared_ptr<Run>>> legs;
  Event<> stepped, completed;

  double Time() const { return realTime ? Clock::RealNow() : Clock::Now(); }

  void MoveTo(double elapsed) {
    if (!target) running = false;
    if (!running || elapsed < delay) return;
    constexpr double rounding = 1e-5;  // ten frames of 0.1 seconds make one second
    bool last = elapsed - delay + rounding >= seconds;
    apply(last ? 1 : Eased(easing, float((elapsed - delay) / seconds)));
    stepped.Raise();
    if (!last || !running) return;
    running = false;
    completed.Raise();
  }
};

// All that run by themselves, oldest first.
class Tween::Runs {
 public:
  static void Start(std::shared_ptr<Run> run) { runs.push_back(std::move(run)); }
  static void Step() {
    // Those started meanwhile wait for the next frame.
    for (size_t i = 0, end = runs.size(); i < end; ++i) {
      auto run = runs[i];
      if (!run->inSequence) Lifecycle::Guard([&] { run->MoveTo(run->Time() - run->since); });
    }
    std::erase_if(runs, [](auto& run) { return !run->running || run->inSequence; });
  }

 private:
  static inline std::vector<std::shared_ptr<Run>> runs;
  static inline const bool joined = (Loop::Tweens().Add(&forever, Step), true);
};

namespace {

// Moves a value of any type from where it is at the first step.
template <class T, class Get, class Set>
std::function<void(float)> Towards(T to, Get get, Set set) {
  return [=, from = std::optional<T>()](float part) mutable {
    if (!from) from = get();
    set(part == 1 ? to : Lerp(*from, to, part));
  };
}

template <class T, class Get>
std::function<void(float)> Change(Object* o, T to, Get get, void (Object::*set)(T)) {
  auto now = [=] { return std::invoke(get, o); };
  return Towards(to, now, [=](T value) { (o->*set)(value); });
}
template <class T>
std::function<void(float)> Change(T* value, T to) {
  auto now = [=] { return *value; };
  return Towards(to, now, [=](T next) { *value = next; });
}

}  // namespace

Tween::Tween(Ref<Mortal> target, float seconds, std::function<void(float)> apply) {
  if (!target) return;
  run = std::make_shared<Run>(Run{target, seconds, std::move(apply)});
  run->since = run->Time();
  Runs::Start(run);
}

Tween Tween::LocalPosition(Ref<Object> target, Vector3 to, float seconds) {
  return {target, seconds, Change(target.get(), to, &Object::localPosition, &Object::SetLocalPosition)};
}
Tween Tween::Position(Ref<Object> target, Vector3 to, float seconds) {
  return {target, seconds, Change(target.get(), to, &Object::position, &Object::SetPosition)};
}
Tween Tween::Scale(Ref<Object> target, Vector3 to, float seconds) {
  return {target, seconds, Change(target.get(), to, &Object::localScale, &Object::SetLocalScale)};
}
Tween Tween::Rotation(Ref<Object> target, Vector3 degrees, float seconds) {
  return {target, seconds, Change(target.get(), degrees, &Object::localRotation, &Object::SetLocalRotation)};
}
Tween Tween::AnchoredPosition(Ref<Object> target, Vector2 to, float seconds) {
  auto anchored = [](Object* o) { return o->box().anchoredPosition; };
  return {target, seconds, Change(target.get(), to, anchored, &Object::SetAnchoredPosition)};
}
Tween Tween::SizeDelta(Ref<Object> target, Vector2 to, float seconds) {
  auto delta = [](Object* o) { return o->box().sizeDelta; };
  return {target, seconds, Change(target.get(), to, delta, &Object::SetSizeDelta)};
}

Tween Tween::Color(Ref<Component> target, engine::Color to, float seconds) {
  auto* color = target ? target->FindMember<engine::Color>("color") : nullptr;
  assert((color || !target) && "the component shows no color");
  return {target, seconds, Change(color, to)};
}
Tween Tween::Alpha(Ref<Component> target, float to, float seconds) {
  float* alpha = target ? FindAlpha(*target) : nullptr;
  assert((alpha || !target) && "the component shows neither alpha nor color");
  return {target, seconds, Change(alpha, to)};
}
float* FindAlpha(Component& component) {
  if (auto* alpha = component.FindMember<float>("alpha")) return alpha;
  auto* color = component.FindMember<Color>("color");
  return color ? &color->a : nullptr;
}

Tween Tween::Value(Ref<Mortal> owner, Way way, std::function<void(float)> step) {
  auto start = [from = way.from] { return from; };
  return {owner, way.seconds, Towards(way.to, start, std::move(step))};
}
Tween Tween::Wait(Ref<Mortal> owner, float seconds) {
  return {owner, seconds, [](float) {}};
}

Tween& Tween::Ease(Easing easing) {
  if (run) run->easing = easing;
  return *this;
}
Tween& Tween::Delay(float seconds) {
  if (run) run->delay = seconds;
  return *this;
}
Tween& Tween::InRealTime() {
  if (!run) return *this;
  run->realTime = true;
  run->since = run->Time();
  return *this;
}
Event<>* Tween::stepped() const { return run ? &run->stepped : nullptr; }
Event<>* Tween::completed() const { return run ? &run->completed : nullptr; }

bool Tween::IsRunning() const { return run && run->running && run->target; }
void Tween::Kill() {
  if (run) run->running = false;
}
void Tween::Complete() {
  if (run) run->MoveTo(double(run->delay) + run->seconds);
}

Sequence::Sequence(Ref<Mortal> owner) : Tween(owner, 0, {}) {
  if (!run) return;
  run->easing = Easing::Linear;
  run->apply = [run = run.get()](float part) {
    for (auto& [at, leg] : run->legs) leg->MoveTo(double(part) * run->seconds - at);
  };
}

Sequence& Sequence::Insert(float at, const Tween& leg) {
  auto inner = static_cast<const Sequence&>(leg).run;
  if (!run || !inner) return *this;
  inner->inSequence = true;
  run->seconds = std::max(run->seconds, at + inner->delay + inner->seconds);
  auto later = [](float at, auto& leg) { return at < leg.first; };
  run->legs.emplace(std::upper_bound(run->legs.begin(), run->legs.end(), at, later), at, std::move(inner));
  return *this;
}

}  // namespace engine
