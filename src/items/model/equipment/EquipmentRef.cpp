/*
 * Turns the raw records of equipment, subtypes and worn pictures into items, and answers questions
 * about them. Slot, element, abilities, subtypes and pictures are read through root(), which
 * follows assetsSource back to the first item, so an upgraded item's own kind is passed over while
 * it has a source. Modifiers go the other way: the item's own come first, and its source is asked
 * only when it has none.
 */
#include "items/model/equipment/EquipmentRef.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/records/RecordValues.h"
#include "items/model/armory/ArmoryRef.h"
#include "items/model/equipment/EquipmentBook.h"

namespace stelmaran {

namespace {

// The place in this list is the type's number, so the order must follow the EQUIPMENT_TYPE enum:
// "ring" stands at 6, which is EQUIPMENT_TYPE_RING. The empty name at 0 catches records without a
// type.
constexpr std::string_view EQUIPMENT_TYPES[] = {"",     "mainhand", "offhand",   "head", "body",
                                                "neck", "ring",     "accessory", "pet"};
constexpr std::string_view ELEMENTAL_TYPES[] = {"physic", "fire", "air", "electric", "water", "earth"};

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
      offset(RecordValues::Offset(raw.offset)) {
  // Lowered once here, since allowGender lowers only the gender that it is asked about.
  if (raw.genders) genders = Util::ToLower(*raw.genders);
}

bool EquipmentAssetRef::allowGender(std::string_view gender) const {
  return !genders || std::ranges::count(Util::Split(*genders, ','), Util::ToLower(gender));
}

// Subtype links are resolved during construction and unknown ones are dropped, so the subtypes
// must be in EquipmentBook before any equipment is built.
EquipmentRef::EquipmentRef(int id, const EquipmentBookData::Equipment& raw)
    : ItemRef(id, ITEM_TYPE_EQUIPMENT),
      power(raw.power),
      stamina(raw.stamina),
      agility(raw.agility),
      kind{.equipmentType = getEquipmentType(raw.type.value_or("")),
           .elemental = getEquipmentElementalType(raw.elemental.value_or("")),
           .projectileCenter = Util::parseBoolean(raw.projectileCenter, true),
           .projectileOffset = RecordValues::WholeOffset(raw.projectileOffset),
           .abilities = AbilityBook::LookupAbilities(raw.abilities),
           .subtypes = EquipmentBook::LookupSubtypeLinks(raw.subtypes),
           .assets = {raw.lstAsset.begin(), raw.lstAsset.end()}},
      ownModifiers(GameModifier::GetGameModifierFromData(raw.modifiers, raw.lstModifier)) {
  // The size before the insertion numbers the upgrade by its place: the first gets 0, the second
  // 1.
  for (const auto& upgrade : raw.lstUpgrade)
    upgrades.push_back({int(upgrades.size()), upgrade.id, type, std::string(upgrade.link.value_or(""))});
  for (const auto& reforge : raw.lstReforge)
    reforges.push_back({reforge.id, type, std::string(reforge.link.value_or(""))});
  LoadDetails(raw);
}

// If C grew from B and B from A, and only A has modifiers, C answers with A's. When none has any,
// the empty list of the first item comes back.
const GameModifiers& EquipmentRef::modifiers() const {
  return ownModifiers.empty() && source() ? source()->modifiers() : ownModifiers;
}

bool EquipmentRef::hasSubtype(int subtypeID) const {
  return std::ranges::any_of(subtypes(), [&](auto* subtype) { return subtype->id == subtypeID; });
}

const EquipmentSubtypeRef* EquipmentRef::getSubtypeTooltip() const {
  auto found = std::ranges::find_if(subtypes(), &EquipmentSubtypeRef::tooltip);
  return found == subtypes().end() ? nullptr : *found;
}

// Two items without subtypes match, but one without never matches one that has some; otherwise a
// single shared subtype is enough.
bool EquipmentRef::subtypesMatch(const EquipmentRef& other) const {
  if (subtypes().empty() && other.subtypes().empty()) return true;
  return std::ranges::any_of(subtypes(), [&](auto* subtype) { return other.hasSubtype(subtype->id); });
}

bool EquipmentRef::isRelated(const EquipmentRef* other) const {
  return other && root().Equals(&other->root());
}

// An armory item already is an ArmoryRef. For others the counterpart is built once and kept, so
// later calls give the same pointer, which the caller must not delete.
const ArmoryRef* EquipmentRef::GetArmoryRefFromEquipmentRef() const {
  if (type == ITEM_TYPE_ARMORY) return static_cast<const ArmoryRef*>(this);
  if (!armoryRef) armoryRef = std::make_shared<ArmoryRef>(*this);
  return armoryRef.get();
}

int EquipmentRef::getEquipmentType(std::string_view name) {
  return RecordValues::PlaceOf(name, EQUIPMENT_TYPES);
}
int EquipmentRef::getEquipmentElementalType(std::string_view name) {
  return RecordValues::PlaceOf(name, ELEMENTAL_TYPES);
}

std::string EquipmentRef::getEquipmentTypeName(int type) {
  return Language::GetString(fmt::format("equipment_type_{}_name", type));
}
std::string EquipmentRef::GetEquipmentTypeNamePlural(int type) {
  return Language::GetString(fmt::format("equipment_type_{}_plural_name", type));
}

}  // namespace stelmaran
