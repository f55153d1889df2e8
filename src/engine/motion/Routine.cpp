#include "engine/motion/Routine.h"

#include "engine/motion/Clock.h"

namespace engine {

// The innermost of its routines runs. Each is owned by the one that awaits it.
struct RoutineRun {
  const Mortal* owner;
  Pulse alive;
  std::coroutine_handle<> outermost = nullptr;
  std::vector<std::pair<std::coroutine_handle<>, RoutinePromise*>> stack = {};
  enum class Wait { Frame, FrameEnd, Game, Real, Condition } wait = Wait::Frame;
  double until = 0;
  int64_t since = 0;  // the frame in which the wait began
  std::function<bool()> condition = {};
  bool stopped = false;

  ~RoutineRun() { End(); }
  void End() {
    if (outermost) std::exchange(outermost, nullptr).destroy();
  }

  void WaitFor(Wait what, double time = 0) {
    wait = what;
    until = time;
    since = Clock::Frame();
  }

  bool IsDue(bool frameEnd) const {
    if (frameEnd || wait == Wait::FrameEnd) return frameEnd && wait == Wait::FrameEnd;
    if (since == Clock::Frame()) return false;
    switch (wait) {
      case Wait::Game:
        return Clock::Now() >= until;
      case Wait::Real:
        return Clock::RealNow() >= until;
      case Wait::Condition:
        return condition();
      default:
        return true;
    }
  }

  // Goes on to the next wait, through the ends of inner routines.
  void Resume() {
    while (!stopped && !stack.empty()) {
      auto [current, promise] = stack.back();
      current.resume();
      if (!current.done()) {
        if (stack.back().first == current) return;  // it waits
        continue;                                   // it began an inner routine, which runs at once
      }
      stack.pop_back();
      if (!stack.empty()) continue;
      if (promise->error) Report(promise->error);
      End();
    }
  }

  static void Report(std::exception_ptr error) {
    try {
      std::rethrow_exception(error);
    } catch (const std::exception& e) {
      Log::Write(LogType::Exception, e.what());
    }
  }
};

namespace {

struct DelayedCall {
  const Mortal* owner;
  Pulse alive;
  std::string name;
  std::function<void()> call;
  double at;
  float repeatEvery;
};

std::vector<std::shared_ptr<RoutineRun>> runs;
std::vector<std::shared_ptr<DelayedCall>> calls;

void StepRuns(bool frameEnd) {
  for (auto& run : std::vector(runs)) {
    if (!run->alive) run->stopped = true;
    try {
      if (!run->stopped && !run->stack.empty() && run->IsDue(frameEnd)) run->Resume();
    } catch (...) {  // from the condition that it waits for
      run->stopped = true;
      RoutineRun::Report(std::current_exception());
    }
  }
  auto ending = runs;  // until the list is in order: what a routine leaves behind may start or stop others
  std::erase_if(runs, [](auto& run) { return run->stopped || run->stack.empty(); });
}

void StepCalls() {
  for (auto& call : std::vector(calls)) {
    if (!call->alive || !call->owner || Clock::Now() < call->at) continue;
    if (call->repeatEvery > 0) {
      call->at += call->repeatEvery;
    } else {
      std::erase(calls, call);
    }
    try {
      call->call();
    } catch (const std::exception& e) {
      Log::Write(LogType::Exception, e.what());
    }
  }
  std::erase_if(calls, [](auto& call) { return !call->alive || !call->owner; });
}

}  // namespace

using Waiting = RoutinePromise::Waiting;
using Wait = RoutineRun::Wait;

Waiting RoutinePromise::await_transform(engine::NextFrame) {
  run->WaitFor(Wait::Frame);
  return {};
}
Waiting RoutinePromise::await_transform(engine::FrameEnd) {
  run->WaitFor(Wait::FrameEnd);
  return {};
}
Waiting RoutinePromise::await_transform(Seconds wait) {
  run->WaitFor(Wait::Game, Clock::Now() + wait.count);
  return {};
}
Waiting RoutinePromise::await_transform(RealSeconds wait) {
  run->WaitFor(Wait::Real, Clock::RealNow() + wait.count);
  return {};
}
Waiting RoutinePromise::await_transform(Until wait) {
  if (wait.holds()) return {true};
  run->condition = std::move(wait.holds);
  run->WaitFor(Wait::Condition);
  return {};
}
void RoutinePromise::Begin(std::coroutine_handle<> inner, RoutinePromise& promise) {
  promise.run = run;
  run->stack.push_back({inner, &promise});
}

void RoutineHandle::Stop() {
  if (auto held = run.lock()) held->stopped = true;
}
bool RoutineHandle::IsRunning() const {
  auto held = run.lock();
  return held && !held->stopped && held->alive && !held->stack.empty();
}

RoutineHandle Routines::Start(const Mortal* owner, Routine routine) {
  auto run = std::make_shared<RoutineRun>(RoutineRun{owner, Pulse(owner)});
  auto handle = std::exchange(routine.handle, nullptr);
  run->outermost = handle;
  run->stack.push_back({handle, &handle.promise()});
  handle.promise().run = run.get();
  runs.push_back(run);
  run->Resume();
  return RoutineHandle(run);
}

void Routines::StopAll(const Mortal* owner) {
  for (auto& run : runs)
    if (run->owner == owner) run->stopped = true;
}

void Routines::CallLater(const Mortal* owner, std::string_view name, Delay delay,
                         std::function<void()> call) {
  calls.push_back(
      std::make_shared<DelayedCall>(DelayedCall{owner, Pulse(owner), std::string(name), std::move(call),
                                                Clock::Now() + delay.seconds, delay.repeatEvery}));
}

void Routines::CancelCalls(const Mortal* owner, std::string_view name) {
  for (auto& call : calls)
    if (call->owner == owner && (name.empty() || call->name == name)) call->owner = nullptr;
}

bool Routines::IsCallPending(const Mortal* owner, std::string_view name) {
  return std::any_of(calls.begin(), calls.end(),
                     [&](auto& call) { return call->alive && call->owner == owner && call->name == name; });
}

void Routines::Step() {
  StepRuns(false);
  StepCalls();
}
void Routines::FrameEnd() { StepRuns(true); }
void Routines::Reset() {
  runs.clear();
  calls.clear();
}

}  // namespace engine
