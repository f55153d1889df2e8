#include "ui/framework/CoroutineTimer.h"

#include "engine/motion/Clock.h"
#include "engine/scene/Lifecycle.h"

namespace stelmaran {

using engine::Clock;

CoroutineTimer::Handle CoroutineTimer::AddTimer(const engine::Mortal* source, float delay, TYPE type,
                                                int repeat, Callback onComplete, Callback onTimer,
                                                Callback onCancel) {
  if (!running()) return 0;
  double seconds = type == SECONDS ? delay : delay / 1000;
  timers[++last] = std::make_shared<Timer>(Timer{source, engine::Pulse(source), seconds,
                                                 Clock::RealNow() + seconds, repeat, 0, std::move(onComplete),
                                                 std::move(onTimer), std::move(onCancel)});
  return last;
}

void CoroutineTimer::StopTimer(Handle& handle, bool cancelCallback) {
  auto found = timers.find(std::exchange(handle, 0));
  if (found == timers.end()) return;
  auto timer = found->second;
  timers.erase(found);
  if (cancelCallback && timer->onCancel && timer->HasSource()) timer->onCancel();
}

void CoroutineTimer::RestartTimer(Handle handle) {
  auto found = timers.find(handle);
  if (found == timers.end()) return;
  found->second->count = 0;
  found->second->due = Clock::RealNow() + found->second->seconds;
}

void CoroutineTimer::OnFrame() {
  for (auto [handle, timer] : std::map(timers)) {  // callbacks may add, stop and restart any of them
    if (Clock::RealNow() < timer->due || !timers.contains(handle)) continue;
    if (!timer->HasSource()) {
      timers.erase(handle);
      continue;
    }
    timer->due = Clock::RealNow() + timer->seconds;
    int round = ++timer->count;
    if (timer->onTimer) engine::Lifecycle::Guard(timer->onTimer);
    bool isLast = timer->repeat != 0 && round >= timer->repeat;
    if (!isLast || timer->count != round || !timers.contains(handle)) continue;
    if (timer->onComplete) engine::Lifecycle::Guard(timer->onComplete);
    timers.erase(handle);
  }
}

}  // namespace stelmaran
