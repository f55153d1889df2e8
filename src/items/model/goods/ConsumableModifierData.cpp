/*
 * Reads the hero's running boosts from server data and counts them down locally. Each keeps the
 * length that it was given and the moment when it was built, and the time left is worked out anew
 * whenever it is asked for.
 */
#include "items/model/goods/ConsumableModifierData.h"

#include "character/model/ServerOffset.h"
#include "engine/motion/Clock.h"
#include "items/model/goods/ConsumableBook.h"
#include "net/ServerConstants.h"

namespace stelmaran {

ConsumableModifierData::ConsumableModifierData(const ConsumableRef* consumableRef, int64_t milliseconds)
    : consumableRef(consumableRef),
      milliseconds(ServerOffset::Bounded(milliseconds)),
      startTime(engine::Clock::RealNow()) {}

std::shared_ptr<const ConsumableModifierData> ConsumableModifierData::fromServerObject(
    const ServerObject& params) {
  int id = params.GetInt(ServerConstants::ITEM_ID);
  if (auto* consumable = ConsumableBook::Lookup(id))
    return std::make_shared<const ConsumableModifierData>(consumable,
                                                          params.GetLong(ServerConstants::ITEM_MILLISECONDS));
  // An unknown consumable costs only its own boost: the list leaves out the null and goes on.
  D::LogWarning(D::ITEMS, fmt::format("A boost runs of consumable {}, which doesn't exist", id));
  return nullptr;
}

ConsumableModifierData::List ConsumableModifierData::listFromServerObject(const ServerObject& params) {
  List list;
  for (const auto& boost : params.GetObjects(ServerConstants::CHARACTER_CONSUMABLE_MODIFIERS))
    if (auto data = fromServerObject(boost)) list.push_back(std::move(data));
  return list;
}

// Compares addresses, so another object for the same consumable doesn't count.
bool ConsumableModifierData::listContainsData(const List& list, const ConsumableModifierData* data) {
  return std::ranges::any_of(list, [&](auto& other) { return other.get() == data; });
}

// The clock runs in seconds, hence the 1000: a boost of 60000 ms built at 10.0 has 57500 left at
// 12.5.
int64_t ConsumableModifierData::getMillisecondsRemaining() const {
  return milliseconds - std::llrint((engine::Clock::RealNow() - startTime) * 1000);
}

}  // namespace stelmaran
