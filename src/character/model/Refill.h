#pragma once
#include "character/model/Property.h"
#include "character/model/ServerOffset.h"
#include "core/CoroutineTimer.h"
#include "net/ServerObject.h"

namespace stelmaran {

class CharacterRecord;

// A currency that comes back by itself, up to a most that the hero's modifiers raise. The server keeps the
// time; here it only runs along, so that nobody has to ask for each new point.
class Refill : public Property<int> {
 public:
  enum Kind { ENERGY, TICKETS, SHARDS, TOKENS, BADGES, SEALS };

  Refill(const CharacterRecord* hero, Kind kind);
  using Property::operator=;
  bool Read(const ServerObject& params);  // whatever a message tells of it; false when that is nothing

  int max() const;
  int seconds() const { return secondsLeft; }  // until the next one, as last shown
  int getSecondsUntilRefill() const;           // until all are there
  int64_t milliseconds() const { return offset; }
  void setMilliseconds(int64_t untilNext);  // negative, counting up
  void ClearTimer();
  std::string_view secondsEvent() const;  // told at each of them

  int64_t cooldown = 0;  // milliseconds from one to the next

 private:
  struct Rules;
  static const Rules rules[];

  void StartTimer();
  void OnTimer();
  void OnTimerComplete();

  const CharacterRecord* hero;
  const Rules& rule;
  ServerOffset offset;
  int secondsLeft = 0;
  CoroutineTimer::Handle timer = 0;
};

}  // namespace stelmaran
