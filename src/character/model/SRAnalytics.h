#pragma once
#include <map>
#include <string_view>

namespace stelmaran {

// What a hero has bought, spent, earned, played and won on this device, for the publisher's events. Counters
// are those of AnalyticsHero.
class SRAnalytics {
 public:
  explicit SRAnalytics(int charID);
  int getValue(int counter) const;
  void setValue(int counter, int value, bool update);  // update: the events are told of it, too
  void adjustValue(int counter, int amount, bool update) {
    if (amount) setValue(counter, getValue(counter) + amount, update);
  }
  void incrementValue(int counter, bool update) { adjustValue(counter, 1, update); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string_view getName(int counter);

 private:
  int charID;
  std::map<int, int> data;
};

}  // namespace stelmaran
