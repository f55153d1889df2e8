#pragma once
#include <chrono>
#include <utility>

namespace stelmaran {

// How much of a frame the making of a book may take.
inline std::chrono::milliseconds bookTimeSlice{5};

// A long book lets frames pass, in which the game data may go; so it holds its document meanwhile.
//   TimeSlice slice;
//   for (const auto& raw : book->lstDialog) {
//     dialogs.Add(raw.id, raw);
//     if (slice.IsUsedUp()) co_await engine::NextFrame();
//   }
class TimeSlice {
 public:
  // After a yes, the next question begins a new slice.
  bool IsUsedUp() {
    auto now = std::chrono::steady_clock::now();
    if (std::exchange(usedUp, false)) begun = now;
    return usedUp = now - begun >= bookTimeSlice;
  }

 private:
  std::chrono::steady_clock::time_point begun = std::chrono::steady_clock::now();
  bool usedUp = false;
};

}  // namespace stelmaran
