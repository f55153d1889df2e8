#pragma once
#include <fmt/format.h>

#include <functional>

#include "engine/core/Log.h"

namespace stelmaran {

// A question to a layer above, which sets the answer once, beside its own code. There is no default that
// could answer in its place unnoticed. Where a direct call does, that is the better way.
template <class Signature>
class Hook;

template <class Result, class... Args>
class Hook<Result(Args...)> {
 public:
  using Answer = std::function<Result(Args...)>;
  void operator=(Answer given) { answer = std::move(given); }

  explicit operator bool() const { return bool(answer); }
  Result operator()(Args... args) const {
    if (answer) return answer(std::forward<Args>(args)...);
    engine::Log::Broken(fmt::format("nobody has set a hook\n{}", engine::Log::StackTrace()));
    return Result();
  }

 private:
  Answer answer;
};

}  // namespace stelmaran
