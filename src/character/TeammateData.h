#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// A member of a team: a player's hero or a familiar, with the gear loadout chosen for it.
class TeammateData {
 public:
  static constexpr int TYPE_PLAYER = 1, TYPE_FAMILIAR = 2;

  TeammateData(int id, int type, int64_t armoryID = -1) : id(id), type(type), armoryID(armoryID) {}
  ServerObject toServerObject() const;
  // Under the key that every request with a team uses.
  static ServerObject& listToServerObject(ServerObject& params, const std::vector<TeammateData>& teammates);

  int id, type;
  int64_t armoryID;  // below 1: none
  int power = -1, stamina = -1,
      agility = -1;  // its totals in that loadout, once its team has worked them out
};

}  // namespace stelmaran
