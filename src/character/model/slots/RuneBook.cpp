#include "character/model/slots/RuneBook.h"

#include "core/util/Parse.h"
#include "data/language/Language.h"
#include "data/records/RecordValues.h"

namespace stelmaran {

RuneRef::RuneRef(int id, const RuneBookData::Rune& raw)
    : ItemRef(id, ITEM_TYPE_RUNE),
      runeType(getRuneType(raw.type.value_or(""))),
      ownAbilities(AbilityBook::LookupAbilities(raw.abilities)) {
  if (raw.modifier) ownModifiers.push_back(std::make_shared<GameModifier>(*raw.modifier));
  if (!Util::Trim(raw.values.value_or("")).empty()) values = Util::Split(*raw.values, ',');
  LoadDetails(raw);
}

int RuneRef::getRuneType(std::string_view name) { return RecordValues::PlaceOf(name, RUNE_TYPES); }

std::string RuneRef::getRuneTypeName(int type) {
  return Language::GetString(fmt::format("rune_type_{}_name", type));
}

engine::Routine RuneBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().runeBookData, &RuneBookData::lstRune, std::move(onUpdatedProgress));
}

std::vector<const RuneRef*> RuneBook::LookupList(const std::vector<int>& ids) {
  std::vector<const RuneRef*> found;
  for (int id : ids)
    if (auto* rune = Lookup(id)) found.push_back(rune);
  return found;
}

}  // namespace stelmaran
