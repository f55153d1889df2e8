/*
 * Turns the reply to a search into a list of heroes, and gives their names with guild initials.
 * FromServerObject reads one record; ListFromServerObject runs it over the records of the reply,
 * in their order, and leaves out those that yield no hero.
 */
#include "character/model/others/CharacterHeroTagData.h"

#include "core/Util.h"
#include "core/util/Literal.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::optional<CharacterHeroTagData> CharacterHeroTagData::FromServerObject(const ServerObject& params) {
  // An ID without a level doesn't count as a hero. Guild initials are not required.
  if (!params.Has(CHARACTER_ID) || !params.Has(CHARACTER_LEVEL)) return {};
  return CharacterHeroTagData{params.GetInt(CHARACTER_ID), params.GetText(CHARACTER_NAME),
                              params.GetText(CHARACTER_HEROTAG), params.GetInt(CHARACTER_LEVEL),
                              params.GetText(GUILD_INITIALS)};
}

std::vector<CharacterHeroTagData> CharacterHeroTagData::ListFromServerObject(const ServerObject& reply) {
  std::vector<CharacterHeroTagData> found;
  for (const auto& record : reply.GetObjects(CHARACTERS_DATA))
    if (auto hero = FromServerObject(record)) found.push_back(std::move(*hero));
  return found;
}

std::string CharacterHeroTagData::parsedName() const {
  return Util::ParseName(Util::Literal(name), Util::Literal(guildInitials), true);
}

}  // namespace stelmaran
