/*
 * Keeps the server's keyed texts in a map, except for the seals, which live as a number in their
 * own member. Reads and writes of CURRENCY_SEAL are routed there, so other code must use these
 * methods for that key.
 */
#include "character/model/CharacterExtraInfo.h"

#include "core/D.h"
#include "core/Util.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void CharacterExtraInfo::FromServerObject(const ServerObject& params) {
  data.clear();
  // The first entry wins when a key comes twice.
  for (const auto& entry : params.GetObjects(CHARACTER_EXTRAINFO))
    if (entry.Has(CHARACTER_ID)) data.try_emplace(entry.GetInt(CEID_KEY), entry.GetText(CEID_DATA));
  // Taking the entry out of the map leaves no second, ageing copy. If the reply has none, the
  // seals keep their count.
  if (auto stored = data.extract(CURRENCY_SEAL))
    seals.SetSilently(Util::GetIntFromStringProperty(stored.mapped()));
}

std::optional<std::string> CharacterExtraInfo::GetDataString(int key) const {
  if (key == CURRENCY_SEAL) return std::to_string(seals());
  auto found = data.find(key);
  return found == data.end() ? std::nullopt : std::optional(found->second);
}

int CharacterExtraInfo::GetData(int key) const { return Util::GetIntFromStringProperty(GetDataString(key)); }

void CharacterExtraInfo::setJsonData(int key, std::string text) {
  if (key == CURRENCY_SEAL) return seals.SetSilently(Util::GetIntFromStringProperty(text));
  data[key] = std::move(text);
}

bool CharacterExtraInfo::showNameplate() const {
  auto plate = NamePlateData::Parse(GetDataString(NAMEPLATE).value_or(""));
  return !plate || plate->showNameplate;
}

std::optional<NamePlateData> NamePlateData::Parse(std::string_view text) {
  // These two mean that there is no nameplate, so they pass without the log line below.
  if (text.empty() || text == "null") return std::nullopt;
  auto record = ServerObject::FromJson(text);
  if (record) return NamePlateData{record->GetInt("consumableID"), record->GetBool("showNameplate")};
  D::LogError(D::ALL, "CharacterExtraInfo::showNameplate: the nameplate is no JSON object");
  return std::nullopt;
}

}  // namespace stelmaran
