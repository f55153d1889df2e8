#include "battle/model/AbilityActionRef.h"

#include "battle/model/BattleBook.h"
#include "battle/model/BattleProjectileRef.h"
#include "core/D.h"
#include "core/Util.h"
#include "data/records/RecordValues.h"
#include "items/model/equipment/EquipmentRef.h"

namespace stelmaran {
AbilityActionRef::AbilityActionRef(int id, const AbilityBookData::Action& raw)
    : id(id),
      type(getType(raw.type.value_or(""))),
      typeLink(raw.type.value_or("")),
      value(raw.value),
      spread(Util::GetFloatFromStringProperty(raw.spread, 0.1f)),
      random(Util::GetIntFromStringProperty(raw.random)),
      pierce(Util::GetIntFromStringProperty(raw.pierce)),
      bounces(Util::GetIntFromStringProperty(raw.bounces)),
      duration(Util::GetFloatFromStringProperty(raw.duration, DEFAULT_DURATION)),
      animate(Util::parseBoolean(raw.animate)),
      projectileRef(BattleBook::LookupProjectile(raw.projectile)),
      projectileSource(raw.projectileSource ? EquipmentRef::getEquipmentType(*raw.projectileSource) : 0),
      projectileOffset(RecordValues::WholeOffset(raw.projectileOffset)),
      effectStart(BattleBook::LookupEffect(raw.effectStart)),
      effectEnd(BattleBook::LookupEffect(raw.effectEnd)) {}

void AbilityActionRef::loadAssets() const {
  if (projectileRef) projectileRef->loadAssets();
}

int AbilityActionRef::getType(std::string_view name) {
  constexpr std::string_view TYPES[] = {"",
                                        "healthchange",
                                        "shieldchange",
                                        "meterchange",
                                        "healthset",
                                        "shieldset",
                                        "damagegainchange",
                                        "healthpercchange",
                                        "shieldpercchange",
                                        "healthtoshieldpercchange",
                                        "shieldtohealthpercchange",
                                        "firehealthchange",
                                        "waterhealthchange",
                                        "electrichealthchange",
                                        "earthhealthchange",
                                        "airhealthchange",
                                        "buffdamage",
                                        "skipturn"};
  // Capitals are understood, but not how the document should have it.
  if (std::ranges::find(TYPES, name) == std::end(TYPES))
    D::LogWarning(D::BATTLE, fmt::format("Ability Type not found: {}", name));
  return RecordValues::PlaceOf(name, TYPES);
}

std::string AbilityActionRef::getStackLabel(int type, int status) {
  constexpr std::string_view STACK_TYPES[] = {"combustion", "shock",   "freeze", "bleed",
                                              "root",       "corrupt", "blinded"};
  if (type < STACK_TYPE_COMBUSTION || type > STACK_TYPE_BLINDED) return "";
  return fmt::format("stack_ability_{}_stack_{}", STACK_TYPES[type - 1],
                     status == STACK_STATUS_CONSUMED      ? "consumed"
                     : status == STACK_STATUS_UNAVAILABLE ? "unavailable"
                                                          : "added");
}

AbilityActionRef::Range AbilityActionRef::getValueRange(int power, float mult) const {
  float middle = getValueAdjusted(value, power, mult), reach = std::max(spread, 0.f) * std::abs(middle);
  return {(middle - reach) / VALUE_DIVIDER, (middle + reach) / VALUE_DIVIDER};
}

float AbilityActionRef::getValueRandom(int power, float mult) const {
  auto [min, max] = getValueRange(power, mult);
  return Util::RandomNumber(min, max);
}

int AbilityActionRef::getValueTotal(int power, float mult) const {
  float exact = getValueRandom(power, mult);
  int whole = int(std::nearbyint(exact));
  return whole ? whole : exact > 0 ? 1 : -1;
}

AbilityActionRef::Range AbilityActionRef::getTotalValueRange(int power, bool rounded, float normalize) const {
  auto [min, max] = getValueRange(power, normalize);
  if (!rounded) return {min, max};
  Range whole{std::nearbyint(std::abs(min)), std::nearbyint(std::abs(max))};
  if (min < 0 || max < 0) std::swap(whole.min, whole.max);
  return whole;
}

Util::ActionValues AbilityActionRef::getDescriptionValues(int power) const {
  auto [min, max] = getTotalValueRange(power, true);
  return {type, min, max, pierce, random, bounces};
}

}  // namespace stelmaran
