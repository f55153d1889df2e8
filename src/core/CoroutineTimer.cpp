/*
 * Runs timers by polling: AddTimer stores a due time, and OnFrame ticks whatever has reached it.
 * Timers are looked up by handle again after callbacks, because a callback may have changed the
 * map. Shared ownership keeps a timer's data alive while one of its own callbacks removes it.
 */
#include "core/CoroutineTimer.h"

#include "engine/motion/Clock.h"
#include "engine/scene/Lifecycle.h"

namespace stelmaran {

using engine::Clock;

CoroutineTimer::Handle CoroutineTimer::AddTimer(const engine::Mortal* source, Schedule schedule) {
  auto& [delay, type, repeat, onTimer, onComplete, onCancel] = schedule;
  if (!running()) return 0;
  // A negative repeat completes at once and makes no timer, so the caller gets 0.
  if (repeat < 0) {
    if (onComplete) onComplete();
    return 0;
  }
  // Times are kept in seconds: a delay of 1500 in MILLISECONDS becomes 1.5.
  double seconds = type == SECONDS ? delay : delay / 1000;
  timers[++last] = std::make_shared<Timer>(Timer{source, engine::Pulse(source), seconds,
                                                 Clock::RealNow() + seconds, repeat, 0, std::move(onComplete),
                                                 std::move(onTimer), std::move(onCancel)});
  return last;
}

void CoroutineTimer::StopTimer(Handle& handle, bool cancelCallback) {
  // The caller's handle is zeroed before onCancel can run, so the callback already sees it as
  // stopped.
  auto found = timers.find(std::exchange(handle, 0));
  if (found == timers.end()) return;
  auto timer = found->second;
  timers.erase(found);
  if (cancelCallback && timer->onCancel && timer->IsSourceActive()) timer->onCancel();
}

void CoroutineTimer::RestartTimer(Handle handle) {
  auto found = timers.find(handle);
  if (found == timers.end()) return;
  found->second->count = 0;
  found->second->due = Clock::RealNow() + found->second->seconds;
}

// Callbacks may add, stop and restart any timer, and end its source or the service.
void CoroutineTimer::OnFrame() {
  std::erase_if(timers, [](auto& entry) { return !entry.second->IsSourceActive(); });
  // Handles are collected first, since a callback that adds or stops timers would disturb a walk
  // over the map.
  std::vector<Handle> due;
  for (auto& [handle, timer] : timers)
    if (timer->due <= Clock::RealNow()) due.push_back(handle);
  for (Handle handle : due) Tick(handle);
}

void CoroutineTimer::Tick(Handle handle) {
  auto found = timers.find(handle);
  if (found == timers.end()) return;
  auto timer = found->second;
  auto goesOn = [&] { return running() && timers.contains(handle) && timer->IsSourceActive(); };
  if (!goesOn() || Clock::RealNow() < timer->due) return;
  // Counted from now, not from the old due time, so a long frame yields one tick and no burst to
  // catch up.
  timer->due = Clock::RealNow() + timer->seconds;
  ++timer->count;
  if (timer->onTimer) engine::Lifecycle::Guard(timer->onTimer);
  // With repeat 2, the tick that makes count 2 goes on to complete. A restart inside onTimer sets
  // count back to 0, and the timer continues.
  if (timer->repeat == 0 || timer->count < timer->repeat || !goesOn()) return;
  if (timer->onComplete) engine::Lifecycle::Guard(timer->onComplete);
  timers.erase(handle);
}

}  // namespace stelmaran
