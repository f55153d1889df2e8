/*
 * Writes the members of a team into a request, one object for each and in the order of the team.
 * Their power, stamina and agility stay on the client.
 */
#include "character/TeammateData.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

ServerObject TeammateData::toServerObject() const {
  // The server takes the loadout's id as a float.
  return {{TEAMMATE_ID, id}, {TEAMMATE_TYPE, type}, {TEAMMATE_ARMORY_ID, float(armoryID)}};
}

ServerObject& TeammateData::listToServerObject(ServerObject& params,
                                               const std::vector<TeammateData>& teammates) {
  std::vector<ServerObject> list;
  for (const auto& teammate : teammates) list.push_back(teammate.toServerObject());
  return params.Put(TEAMMATES, list);
}

}  // namespace stelmaran
