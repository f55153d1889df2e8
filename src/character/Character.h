#pragma once
#include "character/TeammateData.h"
#include "net/Messenger.h"
#include "world/Zones.h"

namespace stelmaran {

// The logged-in player's own hero.
class Character : public Messenger, public engine::Mortal {
 public:
  int id = 0;
  bool admin = false, moderator = false;
  Zones zones;
  std::vector<TeammateData> selectedTeammates;  // the party last sent into a dungeon or raid
};

}  // namespace stelmaran
