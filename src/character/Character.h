#pragma once
#include "character/TeammateData.h"
#include "net/ItemStack.h"
#include "net/Messenger.h"
#include "world/Zones.h"

namespace stelmaran {

// The logged-in player's own hero.
class Character : public Messenger, public engine::Mortal {
 public:
  int id = 0;
  bool admin = false, moderator = false;
  bool nftIsAdFree = false;
  Zones zones;

  int gold = 0, credits = 0;
  // What comes back by itself: the amount, the most that does, and the seconds to the next one.
  int energy = 0, energyMax = 0, energySeconds = 0;
  int tickets = 0, ticketsMax = 0, ticketsSeconds = 0;
  int shards = 0, shardsMax = 0, shardsSeconds = 0;
  int tokens = 0, tokensMax = 0, tokensSeconds = 0;
  int badges = 0, badgesMax = 0, badgesSeconds = 0;
  struct CharacterExtraInfo {
    int seals = 0, sealsMax = 0, sealsSeconds = 0;
  } extraInfo;

  // What the player chose, and the server keeps.
  bool autoPilot = false, chatEnabled = true, friendRequestsEnabled = true, duelRequestsEnabled = true;
  bool showHelm = true, showMount = true, showBody = true, showAccessory = true;
  int chatChannel = 0;
  std::vector<ItemStack> lockedItems;  // kept out of every offer to part with them

  std::vector<TeammateData> selectedTeammates;  // the party last sent into a dungeon or raid
};

}  // namespace stelmaran
