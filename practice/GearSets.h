#pragma once
#include "practice/World.h"

// The saved sets of gear in a hero's record.
namespace practice::GearSets {

std::vector<ServerObject> Of(const ServerObject& hero);
void Store(ServerObject& hero, const std::vector<ServerObject>& sets);
// Lets `change` work on the unlocked set with that id. False when there is none.
bool Change(ServerObject& hero, int id, const std::function<void(ServerObject& set)>& change);
// From its level on a hero has five sets to unlock; nothing happens before that, or once it has them.
void Offer(ServerObject& hero);
struct NewSet {
  std::string name;
  std::vector<int> gear = std::vector<int>(8);
  bool isPrivate = false;
};
// The set of that position, from 1, as it is afterwards.
ServerObject Unlock(ServerObject& hero, int position, const NewSet& with);
// The hero with the gear, runes, enchants and mount of its set of that id; without such a set, as it is.
ServerObject Wearing(ServerObject hero, int id);
// A piece of gear that the hero has no more is neither worn nor kept in a set.
void TakeOff(ServerObject& hero, int gear);
// What a set has slotted. The records of its enchants come from the hero's.
void PutRunes(ServerObject& set, const std::vector<int>& runes);
void PutEnchants(ServerObject& set, const ServerObject& hero, const std::vector<int64_t>& uids);

}  // namespace practice::GearSets
