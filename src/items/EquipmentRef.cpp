/*
 * Builds the definitions of equipment, its subtypes and its pictures from raw records, then
 * answers questions about slot, gender, subtype and kinship. The names of slots and elements
 * become numbers by their place in two lists. An unknown name or an unreadable offset costs a
 * warning and a default value, so the rest of the record still loads. Modifiers may come from the
 * item's source instead of the item itself.
 */
#include "items/EquipmentRef.h"

#include "core/D.h"
#include "core/Util.h"
#include "data/Language.h"
#include "items/EquipmentBook.h"

namespace stelmaran {

namespace {

// The place in the list is the number: "Ring" gives 6, which also goes into text keys such as
// equipment_type_6_name. A new name in the middle would shift those behind it. The empty name in
// front makes a record without a slot give 0.
constexpr std::string_view slotNames[] = {"",     "mainhand", "offhand",   "head", "body",
                                          "neck", "ring",     "accessory", "pet"};
// No empty name stands in front here, so a missing or unknown element gives 0, the same number as
// "physic".
constexpr std::string_view elementNames[] = {"physic", "fire", "air", "electric", "water", "earth"};

// The place of a name in its list, in any letter case; 0 without one.
template <size_t size>
int PlaceOf(std::string_view name, const std::string_view (&names)[size]) {
  auto found = std::ranges::find(names, Util::ToLower(name));
  if (found != std::end(names)) return found - names;
  if (!name.empty()) D::LogWarning(D::ITEMS, fmt::format("Equipment knows no \"{}\"", name));
  return 0;
}

// A reader passed in here may throw std::invalid_argument only for text that is present, because
// the warning dereferences it.
engine::Vector2 ReadOffset(engine::Vector2 (*read)(Util::MaybeText), RawText text) try {
  return read(text);
} catch (const std::invalid_argument&) {
  D::LogWarning(D::ITEMS, fmt::format("Equipment has \"{}\" for an offset", *text));
  return {};
}

}  // namespace

EquipmentSubtypeRef::EquipmentSubtypeRef(int id, const EquipmentBookData::Subtype& raw)
    : BaseRef(id), tooltip(Util::GetBoolFromStringProperty(raw.tooltip)) {
  LoadDetails(raw);
}

EquipmentAssetRef::EquipmentAssetRef(const EquipmentBookData::Asset& raw)
    : url(raw.url.value_or("")),
      bodyPart(raw.bodyPart.value_or("")),
      order(Util::GetIntFromStringProperty(raw.order)),
      underSkin(Util::GetBoolFromStringProperty(raw.underSkin)),
      showHair(Util::GetBoolFromStringProperty(raw.showHair, true)),
      showSkin(Util::GetBoolFromStringProperty(raw.showSkin, true)),
      offset(ReadOffset(Util::GetVector2FromStringProperty, raw.offset)) {
  // Without a list of genders this stays unset, which allowGender takes as fit for everyone.
  if (raw.genders) genders = Util::ToLower(*raw.genders);
}

bool EquipmentAssetRef::allowGender(std::string_view gender) const {
  return !genders || std::ranges::count(Util::Split(*genders, ','), Util::ToLower(gender));
}

EquipmentRef::EquipmentRef(int id, const EquipmentBookData::Equipment& raw)
    : ItemRef(id, ITEM_TYPE_EQUIPMENT),
      power(raw.power),
      stamina(raw.stamina),
      agility(raw.agility),
      kind{.equipmentType = getEquipmentType(raw.type.value_or("")),
           .elemental = getEquipmentElementalType(raw.elemental.value_or("")),
           .projectileCenter = Util::parseBoolean(raw.projectileCenter, true),
           .projectileOffset = ReadOffset(Util::pointFromString, raw.projectileOffset),
           .abilities = AbilityBook::LookupAbilities(raw.abilities),
           .subtypes = EquipmentBook::LookupSubtypeLinks(raw.subtypes),
           .assets = {raw.lstAsset.begin(), raw.lstAsset.end()}},
      ownModifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  // The size is read before the push, so the upgrades are numbered from 0 in the order of the
  // record. They keep an id and a type, and the item itself is looked up when someone asks for it.
  for (const auto& upgrade : raw.lstUpgrade)
    upgrades.push_back({int(upgrades.size()), upgrade.id, type, std::string(upgrade.link.value_or(""))});
  for (const auto& reforge : raw.lstReforge)
    reforges.push_back({reforge.id, type, std::string(reforge.link.value_or(""))});
  LoadDetails(raw);
}

// One modifier of its own is enough to hide those of the source; the two lists are never merged.
// The source answers by the same rule, so the search can go on along the chain.
const GameModifiers& EquipmentRef::modifiers() const {
  return ownModifiers.empty() && source() ? source()->modifiers() : ownModifiers;
}

bool EquipmentRef::hasSubtype(int subtypeID) const {
  return std::ranges::any_of(subtypes(), [&](auto* subtype) { return subtype->id == subtypeID; });
}

// The first flagged subtype in the list wins; null when none is flagged.
const EquipmentSubtypeRef* EquipmentRef::getSubtypeTooltip() const {
  auto found = std::ranges::find_if(subtypes(), &EquipmentSubtypeRef::tooltip);
  return found == subtypes().end() ? nullptr : *found;
}

// One shared subtype is enough. Two items without subtypes match, but one with and one without do
// not.
bool EquipmentRef::subtypesMatch(const EquipmentRef& other) const {
  if (subtypes().empty() && other.subtypes().empty()) return true;
  return std::ranges::any_of(subtypes(), [&](auto* subtype) { return other.hasSubtype(subtype->id); });
}

// Items are related when their roots are equal; null is related to nothing.
bool EquipmentRef::isRelated(const EquipmentRef* other) const {
  return other && root().Equals(&other->root());
}

int EquipmentRef::getEquipmentType(std::string_view name) { return PlaceOf(name, slotNames); }
int EquipmentRef::getEquipmentElementalType(std::string_view name) { return PlaceOf(name, elementNames); }

std::string EquipmentRef::getEquipmentTypeName(int type) {
  return Language::GetString(fmt::format("equipment_type_{}_name", type));
}
std::string EquipmentRef::GetEquipmentTypeNamePlural(int type) {
  return Language::GetString(fmt::format("equipment_type_{}_plural_name", type));
}

}  // namespace stelmaran
