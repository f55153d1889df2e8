/*
 * Builds equipment sets and their bonuses from raw records and colours their texts. A set's name
 * always takes the rarity's colour, while other texts take it only when equipped and turn grey
 * otherwise.
 */
#include "items/model/equipment/EquipmentSetRef.h"

#include "data/RarityBook.h"
#include "data/language/Language.h"
#include "items/model/RarityRef.h"
#include "items/model/equipment/EquipmentBook.h"

namespace stelmaran {

EquipmentSetBonusRef::EquipmentSetBonusRef(const EquipmentBookData::Bonus& raw)
    : id(raw.id),
      count(raw.count),
      name(raw.name.value_or("")),
      abilities(AbilityBook::LookupAbilities(raw.abilities)),
      modifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)),
      descLink(raw.desc.value_or("")) {}

std::string EquipmentSetBonusRef::desc() const { return Language::GetString(descLink); }

// Null only if the modifiers yield no ability either.
const AbilityRef* EquipmentSetBonusRef::getFirstAbility() const {
  return abilities.empty() ? GameModifier::getFirstAbility(modifiers) : abilities.front();
}

EquipmentSetRef::EquipmentSetRef(const EquipmentBookData::EquipmentSet& raw)
    : BaseRef(raw.id),
      rarityRef(RarityBook::Lookup(raw.rarity)),
      textSize(raw.textSize),
      bonuses(raw.lstBonus.begin(), raw.lstBonus.end()) {
  LoadDetails(raw);
}

std::string EquipmentSetRef::coloredName() const { return GetEnabledColor(name(), true); }

std::string EquipmentSetRef::GetEnabledColor(std::string_view text, bool equipped) const {
  if (equipped) return rarityRef ? rarityRef->ConvertString(text) : std::string(text);
  constexpr std::string_view grey = "#999999", color = "color=";
  std::string result(text);
  // Colours inside the text would show through an outer grey, so each is overwritten:
  // "<color=#ff0000>5</color>" becomes "<color=#999999>5</color>". The search resumes behind the
  // inserted grey.
  for (size_t at = 0; (at = result.find(color, at)) != result.npos; at += grey.size()) {
    at += color.size();
    // Without a closing bracket find gives npos, and the minimum then replaces up to the end of
    // the text.
    result.replace(at, std::min(result.find('>', at), result.size()) - at, grey);
  }
  return fmt::format("<color={}>{}</color>", grey, result);
}

}  // namespace stelmaran
