/*
 * Builds bonuses from raw records and turns them into numbers and texts. The constructor maps the
 * type name in the data to a number through the types table, and that number then picks the
 * percent rule and the language keys. getTypeValueString writes the value, and the short and long
 * descriptions put it into their sentence. The list helpers pass over null entries and give an
 * empty, zero, false or null result when nothing fits.
 */
#include "data/GameModifier.h"

#include "battle/model/AbilityBook.h"
#include "battle/model/BattleConditionRef.h"
#include "battle/model/BattleTriggerRef.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/records/GameModifierData.h"

namespace stelmaran {

namespace {

constexpr bool PERCENT = true;

// percent marks a value kept as a fraction, which getTypeValueString multiplies by 100; without
// the flag the value is shown as it is.
struct Type {
  std::string_view name;
  int type;
  bool percent = false;
};

// The names have to be in lower case here, since GetType retries with the lowered name and would
// miss an entry with a capital. A type without an entry cannot come out of GetType.
constexpr Type types[] = {
    {"none", GameModifier::TYPE_NONE},
    {"blockchance", GameModifier::TYPE_BLOCK_CHANCE},
    {"blockmult", GameModifier::TYPE_BLOCK_MULT},
    {"evadechance", GameModifier::TYPE_EVADE_CHANCE},
    {"critchance", GameModifier::TYPE_CRIT_CHANCE},
    {"critmult", GameModifier::TYPE_CRIT_MULT},
    {"magicfind", GameModifier::TYPE_MAGIC_FIND, PERCENT},
    {"expmult", GameModifier::TYPE_EXP_MULT, PERCENT},
    {"goldmult", GameModifier::TYPE_GOLD_MULT, PERCENT},
    {"movementspeedmult", GameModifier::TYPE_MOVEMENT_SPEED_MULT, PERCENT},
    {"zonemagicfind", GameModifier::TYPE_ZONE_MAGIC_FIND, PERCENT},
    {"zoneexpmult", GameModifier::TYPE_ZONE_EXP_MULT, PERCENT},
    {"zonegoldmult", GameModifier::TYPE_ZONE_GOLD_MULT, PERCENT},
    {"pvpmagicfind", GameModifier::TYPE_PVP_MAGIC_FIND, PERCENT},
    {"pvpexpmult", GameModifier::TYPE_PVP_EXP_MULT, PERCENT},
    {"pvpgoldmult", GameModifier::TYPE_PVP_GOLD_MULT, PERCENT},
    {"healthdrain", GameModifier::TYPE_HEALTH_DRAIN},
    {"powermult", GameModifier::TYPE_POWER_MULT, PERCENT},
    {"staminamult", GameModifier::TYPE_STAMINA_MULT, PERCENT},
    {"agilitymult", GameModifier::TYPE_AGILITY_MULT, PERCENT},
    {"familiarchance", GameModifier::TYPE_FAMILIAR_CHANCE, PERCENT},
    {"damagereturn", GameModifier::TYPE_DAMAGE_RETURN},
    {"lootrolls", GameModifier::TYPE_LOOT_ROLLS},
    {"pointmult", GameModifier::TYPE_POINT_MULT},
    {"targetchange", GameModifier::TYPE_TARGET_CHANGE},
    {"deflectchance", GameModifier::TYPE_DEFLECT_CHANCE},
    {"doubleturnchance", GameModifier::TYPE_DOUBLE_TURN_CHANCE},
    {"doublehitchance", GameModifier::TYPE_DOUBLE_HIT_CHANCE},
    {"meterlesschance", GameModifier::TYPE_METERLESS_CHANCE},
    {"healgivebonus", GameModifier::TYPE_HEAL_GIVE_BONUS, PERCENT},
    {"healreceivebonus", GameModifier::TYPE_HEAL_RECEIVE_BONUS, PERCENT},
    {"damagegivebonus", GameModifier::TYPE_DAMAGE_GIVE_BONUS, PERCENT},
    {"damagereceivebonus", GameModifier::TYPE_DAMAGE_RECEIVE_BONUS, PERCENT},
    {"metergainbonus", GameModifier::TYPE_METER_GAIN_BONUS, PERCENT},
    {"meterdrain", GameModifier::TYPE_METER_DRAIN, PERCENT},
    {"ricochetchance", GameModifier::TYPE_RICOCHET_CHANCE},
    {"redirectchance", GameModifier::TYPE_REDIRECT_CHANCE},
    {"energymax", GameModifier::TYPE_ENERGY_MAX},
    {"ticketmax", GameModifier::TYPE_TICKET_MAX},
    {"shardmax", GameModifier::TYPE_SHARD_MAX},
    {"tokenmax", GameModifier::TYPE_TOKEN_MAX},
    {"badgemax", GameModifier::TYPE_BADGE_MAX},
    {"guildmembers", GameModifier::TYPE_GUILD_MEMBERS},
    {"absorbchance", GameModifier::TYPE_ABSORB_CHANCE},
    {"shieldregen", GameModifier::TYPE_SHIELD_REGEN},
    {"healgiveshieldbonus", GameModifier::TYPE_HEAL_GIVE_SHIELD_BONUS, PERCENT},
    {"healreceiveshieldbonus", GameModifier::TYPE_HEAL_RECEIVE_SHIELD_BONUS},
    {"healgiveovershieldbonus", GameModifier::TYPE_HEAL_GIVE_OVERSHIELD_BONUS},
    {"healreceiveovershieldbonus", GameModifier::TYPE_HEAL_RECEIVE_OVERSHIELD_BONUS},
    {"doublehealgivechance", GameModifier::TYPE_DOUBLE_HEAL_GIVE_CHANCE},
    {"doublehealreceivechance", GameModifier::TYPE_DOUBLE_HEAL_RECEIVE_CHANCE},
    {"teamenrage", GameModifier::TYPE_TEAM_ENRAGE},
    {"quadturnchance", GameModifier::TYPE_QUAD_TURN_CHANCE},
    {"fishingmaxdistance", GameModifier::TYPE_FISHING_MAX_DISTANCE, PERCENT},
    {"fishingbarsize", GameModifier::TYPE_FISHING_BAR_SIZE, PERCENT},
    {"fishingfind", GameModifier::TYPE_FISHING_FIND, PERCENT},
    {"brawlmagicfind", GameModifier::TYPE_BRAWL_MAGIC_FIND, PERCENT},
    {"brawlexpmult", GameModifier::TYPE_BRAWL_EXP_MULT, PERCENT},
    {"brawlgoldmult", GameModifier::TYPE_BRAWL_GOLD_MULT, PERCENT},
    {"gauntletmagicfind", GameModifier::TYPE_GAUNTLET_MAGIC_FIND, PERCENT},
    {"gauntletexpmult", GameModifier::TYPE_GAUNTLET_EXP_MULT, PERCENT},
    {"gauntletgoldmult", GameModifier::TYPE_GAUNTLET_GOLD_MULT, PERCENT},
    {"raidmagicfind", GameModifier::TYPE_RAID_MAGIC_FIND, PERCENT},
    {"raidexpmult", GameModifier::TYPE_RAID_EXP_MULT, PERCENT},
    {"raidgoldmult", GameModifier::TYPE_RAID_GOLD_MULT, PERCENT},
    {"randomskillchance", GameModifier::TYPE_RANDOM_SKILL_CHANCE},
    {"healenrage", GameModifier::TYPE_HEAL_ENRAGE},
    {"setcount", GameModifier::TYPE_SET_COUNT},
    {"doublerune", GameModifier::TYPE_DOUBLE_RUNE},
    {"doubleenchant", GameModifier::TYPE_DOUBLE_ENCHANT},
    {"doublemount", GameModifier::TYPE_DOUBLE_MOUNT},
    {"damageremainingsplit", GameModifier::TYPE_DAMAGE_REMAINING_SPLIT},
    {"damagecountreset", GameModifier::TYPE_DAMAGE_COUNT_RESET},
    {"healcountrreset", GameModifier::TYPE_HEAL_COUNT_RESET},
    {"shieldmult", GameModifier::TYPE_SHIELD_MULT},
    {"defenseignorechance", GameModifier::TYPE_DEFENSE_IGNORE_CHANCE},
    {"energyregenperc", GameModifier::TYPE_ENERGY_REGEN_PERC, PERCENT},
    {"ticketsregenperc", GameModifier::TYPE_TICKETS_REGEN_PERC, PERCENT},
    {"tokensregenperc", GameModifier::TYPE_TOKENS_REGEN_PERC, PERCENT},
    {"badgesregenperc", GameModifier::TYPE_BADGES_REGEN_PERC, PERCENT},
    {"shardsregenperc", GameModifier::TYPE_SHARDS_REGEN_PERC, PERCENT},
    {"firedamage", GameModifier::TYPE_FIRE_DAMAGE, PERCENT},
    {"fireresistance", GameModifier::TYPE_FIRE_RESISTANCE, PERCENT},
    {"waterdamage", GameModifier::TYPE_WATER_DAMAGE, PERCENT},
    {"waterresistance", GameModifier::TYPE_WATER_RESISTANCE, PERCENT},
    {"electricdamage", GameModifier::TYPE_ELECTRIC_DAMAGE, PERCENT},
    {"electricresistance", GameModifier::TYPE_ELECTRIC_RESISTANCE, PERCENT},
    {"earthdamage", GameModifier::TYPE_EARTH_DAMAGE, PERCENT},
    {"earthresistance", GameModifier::TYPE_EARTH_RESISTANCE, PERCENT},
    {"airdamage", GameModifier::TYPE_AIR_DAMAGE, PERCENT},
    {"airresistance", GameModifier::TYPE_AIR_RESISTANCE, PERCENT},
    {"removepets", GameModifier::TYPE_REMOVE_PETS},
    {"increasecombustiondamage", GameModifier::TYPE_INCREASE_COMBUSTION_DAMAGE},
    {"stopturn", GameModifier::TYPE_STOP_TURN},
    {"sealsmax", GameModifier::TYPE_SEALS_MAX},
    {"sealsregenperc", GameModifier::TYPE_SEALS_REGEN_PERC, PERCENT},
    {"huntermark", GameModifier::TYPE_HUNTER_MARK, PERCENT},
    {"accuracy", GameModifier::TYPE_ACCURACY},
};

// The type number is part of the language key: type 8 with "name" asks for "modifier_8_name".
std::string TypeText(int type, std::string_view suffix, const Language::Values& values = {}) {
  return Language::GetString(fmt::format("modifier_{}_{}", type, suffix), values);
}

}  // namespace

// A record without a type becomes TYPE_NONE, since the empty name is not in the table. Each raw
// trigger and condition is converted here, in the order of the record.
GameModifier::GameModifier(const GameModifierData& raw)
    : id(raw.id),
      type(GetType(raw.type.value_or(""))),
      value(raw.value),
      tooltip(Util::GetBoolFromStringProperty(raw.tooltip, true)),
      tooltipFull(Util::GetBoolFromStringProperty(raw.tooltipFull, true)),
      values(Util::GetStringArrayFromStringProperty(raw.values)),
      triggers(raw.lstTrigger.begin(), raw.lstTrigger.end()),
      conditions(raw.lstCondition.begin(), raw.lstCondition.end()),
      descLink(raw.desc.value_or("")) {}

GameModifier::~GameModifier() = default;

GameModifiers GameModifier::GetGameModifierFromData(const GameModifiersData* block,
                                                    const RawList<GameModifierData>& list) {
  GameModifiers modifiers;
  // One reservation covers both sources: two single modifiers and a block of three make five. A
  // null block counts as none.
  modifiers.reserve(list.size() + (block ? block->lstModifier.size() : 0));
  for (const auto& raw : list) modifiers.push_back(std::make_shared<GameModifier>(raw));
  if (block)
    for (const auto& raw : block->lstModifier) modifiers.push_back(std::make_shared<GameModifier>(raw));
  return modifiers;
}

// The text is fetched without values; GetTileDesc has ParseModifierString work the augment into
// it.
std::string GameModifier::desc() const { return Language::GetString(descLink); }

std::string GameModifier::GetTileDesc(const Util::DescriptionValues& augment) const {
  // Without a text of its own the bonus takes the coloured short line of its type, and augment is
  // then not used.
  return descLink.empty() ? getTypeDescriptionShort(type, value, true)
                          : Util::ParseModifierString(desc(), augment);
}

int GameModifier::GetType(std::string_view name) {
  // Built once, at the first call. Its keys are views of the literals in types, which live as long
  // as the program.
  static const auto byName = [] {
    std::unordered_map<std::string_view, int> map;
    for (const auto& t : types) map[t.name] = t.type;
    return map;
  }();
  auto found = byName.find(name);  // nearly every name comes as it is kept
  // "GoldMult" misses at first and is then found as "goldmult", type 8. The lowered text is a
  // temporary, but only this search needs it. An unknown name costs both searches and gives
  // TYPE_NONE.
  if (found == byName.end()) found = byName.find(Util::ToLower(name));
  return found == byName.end() ? TYPE_NONE : found->second;
}

std::string GameModifier::getTypeName(int type) { return TypeText(type, "name"); }

std::string GameModifier::getTypeValueString(int type, float value, bool colored, bool identifier) {
  // Searched by type, so a number that is not in the table gets no percent factor.
  bool percent = std::ranges::any_of(types, [&](const Type& t) { return t.type == type && t.percent; });
  // As the bonus is written: 0.05 is a twentieth, not the float nearest to it.
  double magnitude = Util::roundedValue(std::abs(value) * (percent ? 100.0 : 1.0), 1000);
  // Traced for gold at 0.05: the float times 100 is a hair above 5, and the rounding brings it
  // back to 5. The sign is already gone, so without identifier -0.05 reads the same as 0.05.
  std::string text = Util::NumberFormat(magnitude);
  // Coloured before the sign is joined on, so the sign stays outside the colour.
  if (colored) text = Util::NumberColor(text);
  if (!identifier) return text;
  // For these two types the sign is turned round: a TYPE_DAMAGE_RECEIVE_BONUS of 0.1 is written as
  // 10 with a minus, and -0.1 as 10 with a plus. Zero gets a plus with every type.
  bool less = type == TYPE_HEAL_RECEIVE_BONUS || type == TYPE_DAMAGE_RECEIVE_BONUS ? -value < 0 : value < 0;
  return (less ? "-" : "+") + text;
}

std::string GameModifier::getTypeDescriptionShort(int type, float value, bool colored) {
  // Loot rolls and point multipliers are written without a sign; every other type gets its plus or
  // minus.
  bool sign = type != TYPE_LOOT_ROLLS && type != TYPE_POINT_MULT;
  return TypeText(type, "short_desc", {getTypeValueString(type, value, colored, sign)});
}

std::string GameModifier::getTypeDescriptionLong(int type, float value, bool colored) {
  // Here only TYPE_TARGET_CHANGE has a sign: gold at 0.05 is written as 5, where the short line
  // has +5.
  return TypeText(type, "long_desc", {getTypeValueString(type, value, colored, type == TYPE_TARGET_CHANGE)});
}

// Adds up the raw values, so fractions stay fractions: gold bonuses of 0.05 and 0.1 give about
// 0.15. Zero may mean that there is no such modifier or that the values cancel out; listHasType
// tells the two apart.
float GameModifier::getTypeTotal(const GameModifiers& list, int type) {
  float total = 0;
  for (const auto& modifier : list)
    if (modifier && modifier->type == type) total += modifier->value;
  return total;
}

// The result shares its modifiers with the given list and keeps their order; no modifier is
// copied.
GameModifiers GameModifier::getTypeModifiers(const GameModifiers& list, int type) {
  GameModifiers modifiers;
  std::ranges::copy_if(list, std::back_inserter(modifiers), [&](auto& m) { return m && m->type == type; });
  return modifiers;
}

// Stops at the first match and does not look at the value, so a bonus of zero counts too.
bool GameModifier::listHasType(const GameModifiers& list, int type) {
  return std::ranges::any_of(list, [&](auto& m) { return m && m->type == type; });
}

const GameModifier* GameModifier::getFirstModifier(const GameModifiers& list) {
  for (const auto& modifier : list)
    if (modifier) return modifier.get();
  return nullptr;
}

// Goes through the modifiers and their triggers in order, passes over triggers without abilities,
// and takes the front ability of the first trigger that has one.
const AbilityRef* GameModifier::getFirstAbility(const GameModifiers& list) {
  for (const auto& modifier : list)
    if (modifier)
      for (const auto& trigger : modifier->triggers)
        if (!trigger.abilities.empty()) return trigger.abilities.front();
  return nullptr;
}

// Gives the whole vector of one modifier, not a merged one; when the result is not null, it holds
// at least one trigger.
const std::vector<BattleTriggerRef>* GameModifier::getFirstTriggers(const GameModifiers& list) {
  for (const auto& modifier : list)
    if (modifier && !modifier->triggers.empty()) return &modifier->triggers;
  return nullptr;
}

// Later modifiers with conditions are not looked at once one has been found.
const std::vector<BattleConditionRef>* GameModifier::getFirstConditions(const GameModifiers& list) {
  for (const auto& modifier : list)
    if (modifier && !modifier->conditions.empty()) return &modifier->conditions;
  return nullptr;
}

// Reads the conditions of the first modifier that has some, and writes the modifiers within them
// as bare numbers without colour or sign. If those are gold at 0.05, one of TYPE_NONE and a
// TYPE_ENERGY_MAX of 2, the result is 5 and 2.
std::vector<std::string> GameModifier::getFirstConditionModifierValues(const GameModifiers& list) {
  std::vector<std::string> values;
  if (auto* conditions = getFirstConditions(list))
    for (const auto& condition : *conditions)
      for (const auto& modifier : condition.modifiers)
        if (modifier->type != TYPE_NONE)
          values.push_back(getTypeValueString(modifier->type, modifier->value));
  return values;
}

}  // namespace stelmaran
