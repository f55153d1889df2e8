#pragma once
#include "data/XMLBook.h"

namespace stelmaran {

struct DailyRewardRef;

// The login calendars, by the reward key that the server names.
class DailyRewardBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const DailyRewardRef* Lookup(int day, std::string_view rewardKey);
  static int getSizeByRewardKey(std::string_view rewardKey);  // in days

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int size();
};

}  // namespace stelmaran
