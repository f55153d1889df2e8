#pragma once
#include "character/model/CharacterRecord.h"
#include "core/ObjectEvent.h"
#include "net/CustomServerEvent.h"

namespace stelmaran {

class BoosterRef;

// The hero's boosters. They aren't in its record: the server is asked for them, and again whenever one ends.
class CharacterBoosters : public virtual CharacterRecord {
 public:
  void GetCurrentBoosters();

  std::vector<const BoosterRef*> activeBoosters, passiveBoosters;
  ObjectEvent<const BoosterRef*> BOOSTER_CHANGED;  // the one that has ended; none when the lists are new

  // ---- The game's own interface names these too, but nobody in the game calls them.
  CoroutineTimer::Handle GetTimerForBoosterRef(const BoosterRef& booster) const;  // which runs to its end

 private:
  void OnGetCurrentBoosters(const ServerObject& reply);
  void AwaitEnd(const BoosterRef& booster);
  void BoosterCoroutine(const BoosterRef& ended);

  std::map<int, CoroutineTimer::Handle> endTimers;  // by booster
};

}  // namespace stelmaran
