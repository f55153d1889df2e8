#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <variant>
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

// What a callback brings later, and a routine can wait for. Copies are one: one is given away as the
// callback, the other awaited. The first call counts.
//   Later<bool> connected;
//   client.connection.Add(this, connected);
//   if (!co_await connected) ...
template <class T = std::monostate>
class Later {
 public:
  template <class... Values>
  void operator()(Values&&... values) const {
    if (!*value) value->emplace(std::forward<Values>(values)...);
  }
  bool IsHere() const { return value->has_value(); }
  T& operator*() const { return **value; }

 private:
  std::shared_ptr<std::optional<T>> value = std::make_shared<std::optional<T>>();
};

template <class T>
class RoutineOf;

// Work over several frames, written as a coroutine:
//   Routine Shop::Greet(std::string name) {
//     co_await Seconds(0.5);
//     greetingTxt->SetText(name);
//   }
//   StartRoutine(Greet("Mara"));
// Parameters come by value, and a lambda that is a routine captures nothing: references die at the first
// wait. A RoutineOf<int> has a result for the routine that awaits it; what it throws goes there, too.
using Routine = RoutineOf<void>;

// One started routine with those that it waits for.
struct RoutineRun;

struct RoutinePromise {
  RoutineRun* run = nullptr;
  std::exception_ptr error;
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void unhandled_exception() { error = std::current_exception(); }

  struct Waiting {
    bool ready = false;
    bool await_ready() const { return ready; }
    void await_suspend(std::coroutine_handle<>) {}
    void await_resume() {}
  };
  template <class T>
  struct WaitingFor : Waiting {
    Later<T> value;
    T await_resume() { return std::move(*value); }
  };
  template <class T>
  struct Nested : Waiting {
    RoutineOf<T> inner;
    T await_resume() { return inner.TakeResult(); }
  };
  Waiting await_transform(NextFrame);
  Waiting await_transform(FrameEnd);
  Waiting await_transform(Seconds wait);
  Waiting await_transform(RealSeconds wait);
  Waiting await_transform(Until wait);
  template <class T>
  WaitingFor<T> await_transform(Later<T> value) {
    return {await_transform(Until{[value] { return value.IsHere(); }}), value};
  }
  template <class T>
  Nested<T> await_transform(RoutineOf<T> routine) {
    Begin(routine.handle, routine.handle.promise());
    return {{}, std::move(routine)};
  }

 private:
  void Begin(std::coroutine_handle<> inner, RoutinePromise& promise);
};

template <class T>
struct ResultPromise : RoutinePromise {
  std::optional<T> result;
  void return_value(T value) { result = std::move(value); }
};
template <>
struct ResultPromise<void> : RoutinePromise {
  void return_void() {}
};

template <class T>
class RoutineOf {
 public:
  struct promise_type : ResultPromise<T> {
    RoutineOf get_return_object() {
      return RoutineOf(std::coroutine_handle<promise_type>::from_promise(*this));
    }
  };

  RoutineOf(RoutineOf&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
  ~RoutineOf() {
    if (handle) handle.destroy();
  }

 private:
  friend class Routines;
  friend struct RoutinePromise;
  explicit RoutineOf(std::coroutine_handle<promise_type> handle) : handle(handle) {}
  T TakeResult() {
    if (handle.promise().error) std::rethrow_exception(handle.promise().error);
    if constexpr (!std::is_void_v<T>) return std::move(*handle.promise().result);
  }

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
  explicit RoutineHandle(std::weak_ptr<RoutineRun> run) : run(std::move(run)) {}
  std::weak_ptr<RoutineRun> run;
};

// All running routines and delayed calls.
class Routines {
 public:
  static RoutineHandle Start(const Mortal* owner, Routine routine);
  static void StopAll(const Mortal* owner);
  // Once after game seconds, then each `repeatEvery` if that is above 0, until the owner is gone.
  struct Delay {
    float seconds = 0, repeatEvery = 0;
  };
  static void CallLater(const Mortal* owner, std::string_view name, Delay delay, std::function<void()> call);
  static void CancelCalls(const Mortal* owner,
                          std::string_view name);  // all of the owner's when the name is empty
  static bool IsCallPending(const Mortal* owner, std::string_view name);

  static void Step();      // the frame's routines, then its delayed calls
  static void FrameEnd();  // those that wait for the end of the frame
  static void Reset();
};

}  // namespace engine
