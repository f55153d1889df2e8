#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// What a routine can wait for, besides another routine.
struct NextFrame {};
struct FrameEnd {};  // after this frame is drawn
struct Seconds {
  double count;
};  // game time
struct RealSeconds {
  double count;
};
struct Until {
  std::function<bool()> holds;
};  // asked every frame, for the first time at once

// Work over several frames, written as a coroutine:
//   Routine Shop::Greet(std::string name) {
//     co_await Seconds(0.5);
//     greetingTxt->SetText(name);
//   }
//   StartRoutine(Greet("Mara"));
// Parameters come by value, and a lambda that is a routine captures nothing: references die at the first
// wait.
class Routine {
 public:
  struct Run;
  struct promise_type {
    Run* run = nullptr;
    std::exception_ptr error;
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    struct Waiting {
      bool ready = false;
      bool await_ready() const { return ready; }
      void await_suspend(std::coroutine_handle<>) {}
      void await_resume() {}
    };
    struct Nested {
      std::coroutine_handle<promise_type> inner;
      bool await_ready() const { return false; }
      void await_suspend(std::coroutine_handle<>) {}
      void await_resume();
    };
    Waiting await_transform(NextFrame);
    Waiting await_transform(FrameEnd);
    Waiting await_transform(Seconds wait);
    Waiting await_transform(RealSeconds wait);
    Waiting await_transform(Until wait);
    Nested await_transform(Routine routine);
  };

  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
  ~Routine() {
    if (handle) handle.destroy();
  }

 private:
  friend class Routines;
  explicit Routine(std::coroutine_handle<promise_type> handle) : handle(handle) {}
  std::coroutine_handle<promise_type> handle;
};

// Stops a routine, or tells whether it still runs. Outliving it does no harm.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  void Stop();
  bool IsRunning() const;

 private:
  friend class Routines;
  explicit RoutineHandle(std::weak_ptr<Routine::Run> run) : run(std::move(run)) {}
  std::weak_ptr<Routine::Run> run;
};

// All running routines and delayed calls.
class Routines {
 public:
  static RoutineHandle Start(const Mortal* owner, Routine routine);
  static void StopAll(const Mortal* owner);
  // Once after game seconds, then each `repeatEvery` if that is above 0, until the owner is gone.
  static void CallLater(const Mortal* owner, std::string_view name, std::function<void()> call, float seconds,
                        float repeatEvery = 0);
  static void CancelCalls(const Mortal* owner,
                          std::string_view name);  // all of the owner's when the name is empty
  static bool IsCallPending(const Mortal* owner, std::string_view name);

  static void Step();      // the frame's routines, then its delayed calls
  static void FrameEnd();  // those that wait for the end of the frame
  static void Reset();
};

}  // namespace engine
