#pragma once
#include "net/ServerObject.h"

// The push that leads the hero who plays into a dungeon drawn as text. Rooms stand on every other place, and
// - and | join them:
//   @-e-.    @ the party     . nothing     e an enemy     B the boss       c coins
//     | |    t a chest       T a locked one               m a merchant     a a wishing chest
//   B-t-h    h a shrine of health          s a shrine of the star
// The party is the hero (member 0), a familiar (1) and, as far as `members` asks, friends.
stelmaran::ServerObject SketchDungeon(const std::vector<std::string>& sketch,
                                      std::string_view link = "ashvale_road", int members = 2);
// One room's object, by its letter.
stelmaran::ServerObject SketchObject(char letter, int row, int column);
