/*
 * Starts the hero's campaign progress from a server message, which supplies the highest completed
 * zone.
 */
#include "world/Zones.h"

#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

Zones Zones::fromServerObject(const ServerObject& params) {
  Zones zones;
  zones.highestCompleted = params.GetInt(ServerConstants::CHARACTER_ZONE_COMPLETED);
  return zones;
}

}  // namespace stelmaran
