#pragma once
#include "net/ServerObject.h"

namespace stelmaran {

// A hero that a search by name has found.
struct CharacterHeroTagData {
  static std::optional<CharacterHeroTagData> FromServerObject(
      const ServerObject& params);  // none without a hero
  static std::vector<CharacterHeroTagData> ListFromServerObject(const ServerObject& reply);
  std::string parsedName() const;  // with the initials of its guild

  int charID = 0;
  std::string name, herotag;
  int level = 0;
  std::string guildInitials;
};

}  // namespace stelmaran
