#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

class ConsumableRef;

// A boost that the hero has running.
class ConsumableModifierData {
 public:
  using List = std::vector<std::shared_ptr<const ConsumableModifierData>>;

  ConsumableModifierData(const ConsumableRef* consumableRef, int64_t milliseconds);
  static std::shared_ptr<const ConsumableModifierData> fromServerObject(const ServerObject& params);
  static List listFromServerObject(const ServerObject& params);  // without boosts that don't exist

  int64_t getMillisecondsRemaining() const;  // below 0 once it has run out
  bool isActive() const { return getMillisecondsRemaining() > 0; }

  const ConsumableRef* const consumableRef;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static bool listContainsData(const List& list, const ConsumableModifierData* data);  // this very one

 private:
  int64_t milliseconds;  // at the start
  double startTime;
};

}  // namespace stelmaran
