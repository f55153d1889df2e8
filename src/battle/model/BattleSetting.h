#pragma once
#include <string>

namespace stelmaran {

class MusicRef;
class ServerObject;

// Where a battle takes place, as the dungeon, event or brawl that it belongs to has it. Any of it may be
// none.
struct BattleSetting {
  static BattleSetting fromServerObject(const ServerObject& push);

  std::string background;
  const MusicRef* music = nullptr;
  int eventID = 0;
};

}  // namespace stelmaran
