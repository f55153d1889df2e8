#pragma once
#include "practice/battle/Fighter.h"

namespace practice {

// What a mode asks of a run through a dungeon.
struct RunPlan {
  int type = 1, battleType = 1;  // of the dungeon, and of the battles in it
  std::string dungeon;           // a link
  ServerObject keys;             // for its enter push and its battles: the node, the raid, the event
  std::vector<Fighter> party;
  float strength = 1;  // of its enemies, times the dungeon's own
  Modifiers bonuses;   // of its difficulty, for the spoils
  // Once, when the boss is beaten: changes the record, and names what the hero is to get for it.
  std::function<Stacks(ServerObject& hero)> onComplete;
};

// The team that a request names. Balanced, its friends are as strong in all as the hero.
std::vector<Fighter> PartyOf(Session& session, const ServerObject& request, bool statBalance);

bool IsInDungeon(const Session& session);
int BusyError(const Session& session);          // of a hero in a dungeon or a battle; 0 for one who is free
void StartRun(Session& session, RunPlan plan);  // after the reply: out of the town, and into its first room
bool ResumeRun(Session& session);               // at a login; false without one that is unfinished here
void UpdateRun(Session& session);               // the hero has other gear or stats

// A run stays on the instance of the server on which it began. Who logs in on the other one is asked.
void OfferRunElsewhere(Session& session);
void AbandonRunElsewhere(Session& session);

}  // namespace practice
