/*
 * Defines a bonus as a type number, a value and optional triggers and conditions, with static
 * helpers that name, write, add up and search bonuses. GetGameModifierFromData builds them from
 * raw records as shared pointers to const, so one object can stand in several lists and is not
 * changed through them. The type number ties the parts together: it selects the texts, the percent
 * rule and the matches in a list.
 */
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/util/Descriptions.h"
#include "data/records/RawRecord.h"

namespace stelmaran {

class AbilityRef;
class BattleConditionRef;
class BattleTriggerRef;
class GameModifier;
struct GameModifierData;
// The block, one record with a list of modifiers; GameModifierData, one letter shorter, is a
// single modifier.
struct GameModifiersData;

// Shared, since the hero's lists gather the modifiers of whatever grants them.
using GameModifiers = std::vector<std::shared_ptr<const GameModifier>>;

// One bonus with a value: 5% more gold, two more energy, a chance to block.
class GameModifier {
 public:
  // The numbers are part of the language keys, so a changed number would ask for other texts; gaps
  // such as 75 and 77 must not be closed by renumbering. As the enum is unscoped, its constants
  // compare directly with the int in type.
  enum : int {
    TYPE_NONE = 0,
    TYPE_BLOCK_CHANCE = 1,
    TYPE_BLOCK_MULT = 2,
    TYPE_EVADE_CHANCE = 3,
    TYPE_CRIT_CHANCE = 4,
    TYPE_CRIT_MULT = 5,
    TYPE_MAGIC_FIND = 6,
    TYPE_EXP_MULT = 7,
    TYPE_GOLD_MULT = 8,
    TYPE_MOVEMENT_SPEED_MULT = 9,
    TYPE_ZONE_MAGIC_FIND = 10,
    TYPE_ZONE_EXP_MULT = 11,
    TYPE_ZONE_GOLD_MULT = 12,
    TYPE_PVP_MAGIC_FIND = 13,
    TYPE_PVP_EXP_MULT = 14,
    TYPE_PVP_GOLD_MULT = 15,
    TYPE_HEALTH_DRAIN = 16,
    TYPE_POWER_MULT = 17,
    TYPE_STAMINA_MULT = 18,
    TYPE_AGILITY_MULT = 19,
    TYPE_FAMILIAR_CHANCE = 20,
    TYPE_DAMAGE_RETURN = 21,
    TYPE_LOOT_ROLLS = 22,
    TYPE_POINT_MULT = 23,
    TYPE_TARGET_CHANGE = 24,
    TYPE_DEFLECT_CHANCE = 25,
    TYPE_DOUBLE_TURN_CHANCE = 26,
    TYPE_DOUBLE_HIT_CHANCE = 27,
    TYPE_METERLESS_CHANCE = 28,
    TYPE_HEAL_GIVE_BONUS = 29,
    TYPE_HEAL_RECEIVE_BONUS = 30,
    TYPE_DAMAGE_GIVE_BONUS = 31,
    TYPE_DAMAGE_RECEIVE_BONUS = 32,
    TYPE_METER_GAIN_BONUS = 33,
    TYPE_METER_DRAIN = 34,
    TYPE_RICOCHET_CHANCE = 35,
    TYPE_REDIRECT_CHANCE = 36,
    TYPE_ENERGY_MAX = 37,
    TYPE_TICKET_MAX = 38,
    TYPE_SHARD_MAX = 39,
    TYPE_TOKEN_MAX = 40,
    TYPE_BADGE_MAX = 41,
    TYPE_GUILD_MEMBERS = 42,
    TYPE_ABSORB_CHANCE = 43,
    TYPE_SHIELD_REGEN = 44,
    TYPE_HEAL_GIVE_SHIELD_BONUS = 45,
    TYPE_HEAL_RECEIVE_SHIELD_BONUS = 46,
    TYPE_HEAL_GIVE_OVERSHIELD_BONUS = 47,
    TYPE_HEAL_RECEIVE_OVERSHIELD_BONUS = 48,
    TYPE_DOUBLE_HEAL_GIVE_CHANCE = 49,
    TYPE_DOUBLE_HEAL_RECEIVE_CHANCE = 50,
    TYPE_TEAM_ENRAGE = 51,
    TYPE_QUAD_TURN_CHANCE = 52,
    TYPE_FISHING_MAX_DISTANCE = 53,
    TYPE_FISHING_BAR_SIZE = 54,
    TYPE_FISHING_FIND = 55,
    TYPE_BRAWL_MAGIC_FIND = 56,
    TYPE_BRAWL_EXP_MULT = 57,
    TYPE_BRAWL_GOLD_MULT = 58,
    TYPE_GAUNTLET_MAGIC_FIND = 59,
    TYPE_GAUNTLET_EXP_MULT = 60,
    TYPE_GAUNTLET_GOLD_MULT = 61,
    TYPE_RAID_MAGIC_FIND = 62,
    TYPE_RAID_EXP_MULT = 63,
    TYPE_RAID_GOLD_MULT = 64,
    TYPE_RANDOM_SKILL_CHANCE = 65,
    TYPE_HEAL_ENRAGE = 66,
    TYPE_SET_COUNT = 67,
    TYPE_DOUBLE_RUNE = 68,
    TYPE_DOUBLE_ENCHANT = 69,
    TYPE_DOUBLE_MOUNT = 70,
    TYPE_DAMAGE_REMAINING_SPLIT = 71,
    TYPE_DAMAGE_COUNT_RESET = 72,
    TYPE_HEAL_COUNT_RESET = 73,
    TYPE_SHIELD_MULT = 74,
    TYPE_DEFENSE_IGNORE_CHANCE = 76,
    TYPE_ENERGY_REGEN_PERC = 78,
    TYPE_TICKETS_REGEN_PERC = 79,
    TYPE_TOKENS_REGEN_PERC = 80,
    TYPE_BADGES_REGEN_PERC = 81,
    TYPE_SHARDS_REGEN_PERC = 82,
    TYPE_FIRE_DAMAGE = 84,
    TYPE_FIRE_RESISTANCE = 85,
    TYPE_WATER_DAMAGE = 86,
    TYPE_WATER_RESISTANCE = 87,
    TYPE_ELECTRIC_DAMAGE = 88,
    TYPE_ELECTRIC_RESISTANCE = 89,
    TYPE_EARTH_DAMAGE = 90,
    TYPE_EARTH_RESISTANCE = 91,
    TYPE_AIR_DAMAGE = 92,
    TYPE_AIR_RESISTANCE = 93,
    // Has no name in the types table, so GetType does not return it; the same holds for
    // TYPE_REMOVE_STACK.
    TYPE_TRIGGER_DRAIN_SP = 99,
    TYPE_REMOVE_PETS = 100,
    TYPE_INCREASE_COMBUSTION_DAMAGE = 101,
    TYPE_STOP_TURN = 106,
    TYPE_SEALS_MAX = 110,
    TYPE_SEALS_REGEN_PERC = 111,
    TYPE_REMOVE_STACK = 112,
    TYPE_HUNTER_MARK = 119,
    TYPE_ACCURACY = 127,
  };

  // Explicit, so that a raw record does not silently turn into a modifier.
  explicit GameModifier(const GameModifierData& raw);
  // Defined in the source file, because destroying the vectors needs the complete trigger and
  // condition types, which are only declared here.
  ~GameModifier();

  // The single modifiers first, then those of the block.
  static GameModifiers GetGameModifierFromData(const GameModifiersData* block,
                                               const RawList<GameModifierData>& list);

  std::string desc() const;  // its own description; most show that of their type instead
  // Its line in lists of bonuses; an owned augment fills its own values in.
  std::string GetTileDesc(const Util::DescriptionValues& augment = {}) const;

  static int GetType(std::string_view name);  // in any letter case
  static std::string getTypeName(int type);
  // The plain number, in percent for some types but never with a percent mark.
  static std::string getTypeValueString(int type, float value, bool colored = false, bool identifier = false);
  static std::string getTypeDescriptionShort(int type, float value, bool colored);
  static std::string getTypeDescriptionLong(int type, float value, bool colored);

  static float getTypeTotal(const GameModifiers& list, int type);
  static GameModifiers getTypeModifiers(const GameModifiers& list, int type);
  static bool listHasType(const GameModifiers& list, int type);
  // The modifier, trigger and condition pointers from the getFirst functions are borrowed from the
  // list's modifiers; something has to keep those modifiers alive while they are used.
  static const GameModifier* getFirstModifier(const GameModifiers& list);
  static const AbilityRef* getFirstAbility(const GameModifiers& list);
  static const std::vector<BattleTriggerRef>* getFirstTriggers(const GameModifiers& list);
  static const std::vector<BattleConditionRef>* getFirstConditions(const GameModifiers& list);
  static std::vector<std::string> getFirstConditionModifierValues(const GameModifiers& list);

  // type is a plain int, so it can also be handed to the static helpers, which take a type without
  // a modifier.
  int id, type;
  // A fraction for the percent types, where 0.05 stands for 5 percent; for the others the number
  // as it is shown, apart from its sign.
  float value;
  // Both are true when the record does not mention them.
  bool tooltip, tooltipFull;
  std::vector<std::string> values;  // for the placeholders of its own description
  // Often empty, so the getFirst functions search on to the next modifier until they find some.
  std::vector<BattleTriggerRef> triggers;
  std::vector<BattleConditionRef> conditions;

 private:
  // The language key of its own description; when it is empty, GetTileDesc falls back to the short
  // line of the type.
  std::string descLink;
};

}  // namespace stelmaran
