/*
 * Keeps the server's texts for a hero in a map by key. Reading a message empties the map first, so
 * texts set through setJsonData are lost as well.
 */
#include "character/CharacterExtraInfo.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void CharacterExtraInfo::FromServerObject(const ServerObject& params) {
  data.clear();
  for (const auto& entry : params.GetObjects(CHARACTER_EXTRAINFO))
    if (entry.Has(CHARACTER_ID)) data.try_emplace(entry.GetInt(CEID_KEY), entry.GetText(CEID_DATA));
}

std::optional<std::string> CharacterExtraInfo::GetDataString(int key) const {
  // An absent key gives nullopt, while a stored empty text still comes back as a text.
  auto found = data.find(key);
  return found == data.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace stelmaran
