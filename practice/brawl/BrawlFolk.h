#pragma once
#include "practice/brawl/BrawlHall.h"

// What the folk do about brawls: they keep a few rooms open, come when they are called, and have a word for
// everybody. All of it takes them a moment, and nothing comes of it once the room has changed too much.
namespace practice::BrawlFolk {

void OpenRooms(World& world);  // those that are missing
void Come(World& world, const Gathering& room, int folk);
void Welcome(World& world, const Gathering& room, const ServerObject& hero);
void Answer(World& world, const Gathering& room);
void GetReady(World& world, const Gathering& room);
void StartIfLeading(World& world, const Gathering& room);

}  // namespace practice::BrawlFolk
