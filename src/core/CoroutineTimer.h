#pragma once
#include "core/Hook.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// The game's timers, in real time: each waits its delay, ticks, and after the last of its repetitions
// completes. A timer says nothing more once its source is gone.
class CoroutineTimer : public engine::Component {
 public:
  enum TYPE { MILLISECONDS, SECONDS };
  using Handle = int;  // 0: no timer
  using Callback = std::function<void()>;

  static inline Hook<CoroutineTimer*()> current;  // of the start scene, for the models; none between two
  static void Stop(Handle& timer) {
    if (auto* timers = current(); timers && timer) timers->StopTimer(timer);
  }

  struct Schedule {
    float delay;
    TYPE type = MILLISECONDS;
    int repeat = 1;  // 0: it ticks until it is stopped
    Callback onTimer, onComplete, onCancel;
  };
  // Without a source it belongs to nobody. None while this component doesn't run.
  Handle AddTimer(const engine::Mortal* source, Schedule schedule);
  Handle AddTimer(const engine::Mortal* source, float delay, Callback onComplete) {
    return AddTimer(source, delay, MILLISECONDS, std::move(onComplete));
  }
  Handle AddTimer(const engine::Mortal* source, float delay, TYPE type, Callback onComplete) {
    return AddTimer(source, {.delay = delay, .type = type, .onComplete = std::move(onComplete)});
  }
  void StopTimer(Handle& handle, bool cancelCallback = true);  // and forgets the handle

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void RestartTimer(Handle handle);                            // from its beginning

 protected:
  void OnFrame() override;

 private:
  struct Timer {
    bool IsSourceActive() const { return !source || alive; }
    const engine::Mortal* source;
    engine::Pulse alive;
    double seconds, due;
    int repeat, count;
    Callback onComplete, onTimer, onCancel;
  };
  void Tick(Handle handle);

  std::map<Handle, std::shared_ptr<Timer>> timers;
  static inline Handle last = 0;  // a handle that outlives its scene must not name a timer of the next
  COMPONENT(CoroutineTimer, Component)
};

}  // namespace stelmaran
