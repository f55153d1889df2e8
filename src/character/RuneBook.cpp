/*
 * Makes catalogue entries from the XML book's raw runes and turns a rune's type from its name into
 * a number. Runes later compares that number with the kind that a slot takes.
 */
#include "character/RuneBook.h"

#include "data/EnchantBookData.h"
#include "data/Language.h"
#include "data/RecordValues.h"

namespace stelmaran {

RuneRef::RuneRef(int id, const RuneBookData::Rune& raw)
    : ItemRef(id, ITEM_TYPE_RUNE),
      runeType(getRuneType(raw.type.value_or(""))),
      abilities(AbilityBook::LookupAbilities(raw.abilities)) {
  // The modifier is optional in the raw data, so it must be tested before it is dereferenced.
  if (raw.modifier) modifiers.push_back(std::make_shared<GameModifier>(*raw.modifier));
  LoadDetails(raw);
}

int RuneRef::getRuneType(std::string_view name) {
  constexpr std::string_view names[] = {"", "major", "minor", "meta", "relic", "artifact"};
  return RecordValues::PlaceOf(name, names);
}

std::string RuneRef::getRuneTypeName(int type) {
  // The number is part of the text's key: type 2 reads "rune_type_2_name".
  return Language::GetString(fmt::format("rune_type_{}_name", type));
}

engine::Routine RuneBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().runeBookData, &RuneBookData::lstRune, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
