#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// A snapshot of any player's hero.
struct CharacterData {
  // None when the message tells of no hero.
  static std::shared_ptr<CharacterData> fromServerObject(const ServerObject& params);
  std::string parsedName() const;  // with the initials of its guild

  int charID = 0, playerID = 0, level = 0;
  std::string name, herotag, guildInitials;
};

}  // namespace stelmaran
