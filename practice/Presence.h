#pragma once
#include "practice/World.h"

// Who is online, and who hears of it: a hero's contacts are its friends and its guild.
namespace practice::Presence {

bool IsOnline(World& world, int id);          // of the folk, too
int64_t SecondsOnline(World& world, int id);  // since it last came
ServerObject Entry(World& world,
                   int id);  // the hero for a list, with whether it is online and since when not
std::vector<int> ContactsOnline(World& world, const ServerObject& hero);

void Arrive(Session& session);
void Leave(Session& session);
void TellOfChange(Session& session);
void SetFolkOnline(World& world, int id, bool online);

}  // namespace practice::Presence
