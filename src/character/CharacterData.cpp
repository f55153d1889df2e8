/*
 * Builds a hero's snapshot from a server message and formats its name. The fields are copied once,
 * so newer data needs a new snapshot.
 */
#include "character/CharacterData.h"

#include "core/util/Markup.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<CharacterData> CharacterData::fromServerObject(const ServerObject& params) {
  // The id alone decides whether there is a hero, so callers must check for null before they read
  // a field.
  if (!params.Has(CHARACTER_ID)) return nullptr;
  auto hero = std::make_shared<CharacterData>();
  hero->charID = params.GetInt(CHARACTER_ID);
  hero->playerID = params.GetInt(PLAYER_ID);
  hero->level = params.GetInt(CHARACTER_LEVEL);
  hero->name = params.GetText(CHARACTER_NAME);
  hero->herotag = params.GetText(CHARACTER_HEROTAG);
  hero->guildInitials = params.GetText(GUILD_INITIALS);
  return hero;
}

std::string CharacterData::parsedName() const { return Util::ParseName(name, guildInitials, true); }

}  // namespace stelmaran
