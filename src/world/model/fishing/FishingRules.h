#pragma once
#include <span>
#include <vector>

#include "world/model/fishing/FishingBook.h"

namespace stelmaran {

// Swings between the shortest and the longest cast: it crawls at the one and races at the other.
struct CastMeter {
  static constexpr float GAIN = 0.25f, GROWTH = 10;  // in percent of the longest cast, a frame

  void Advance(float frames);  // at thirty a second
  float GetPerc() const;
  int GetDistance() const;

  int min = 0, max = 0;
  float distance = float(min);
  bool increase = true;
};

// A piece of a catch bar, measured from the bar's middle.
struct CatchTab {
  const FishingBarChanceRef* chance;
  float centre, width;
};

// From the widest band to the narrowest, which is one piece. The others lie on both sides of it.
std::vector<CatchTab> LayOutBands(std::span<const FishingBarChanceRef> bands, float barWidth);
// Of a fish's middle. A piece reaches half its width further than it shows, for fish are broad too; the
// narrower band wins.
const CatchTab* GetTabByPosition(std::span<const CatchTab> tabs, float x);

// The moves of a hooked fish on a panel that reaches from 0 to `width`.
struct FishDarts {
  static constexpr float CAPTURE_START = 0.9f, CAPTURE_GAIN = 0.1f, DURATION_MIN = 0.25f;
  struct Move {
    float to, seconds;
  };

  std::optional<Move> Next(float from);  // none when it has been reeled in
  void StartCapture() { captureMult = CAPTURE_START; }

  const FishingItemRef* itemRef = nullptr;
  float width = 0;
  std::optional<float> captureMult;  // of its next move, while it tires
};

}  // namespace stelmaran
