#pragma once
#include "practice/Ledger.h"

namespace practice {

struct Event;
struct FightPlan;

// An answer for the running event of that type. It tells of the event's currency, also when it refuses.
Answer InEvent(int type, Reply (*answer)(Session&, const Event&, const ServerObject&));
// Takes the price of an entry, or says why the hero can't enter.
Reply Admit(Session& s, const Event& event, const ServerObject& request);
// Only who is free comes so far, and only while battles are on.
void FightAfterReply(Session& s, FightPlan plan, Stack paid);

// What can be found in a kind of battle that belongs to an event; none for other kinds.
std::optional<Stacks> PossibleEventLoot(World& world, int battleType);

}  // namespace practice
