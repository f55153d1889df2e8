#pragma once
#include "character/model/CharacterRecord.h"
#include "character/model/HeroBuild.h"
#include "character/model/Levels.h"

namespace stelmaran {

class ArmoryEquipment;

// What the hero's record comes to: its stats, modifiers and abilities, as it stands, in other equipment or in
// a saved set of gear.
class CharacterTotals : public virtual CharacterRecord, public Levels {
 public:
  enum : int { STAT_POWER, STAT_STAMINA, STAT_AGILITY };
  static constexpr std::string_view STAT_TYPES[] = {"power", "stamina", "agility"};
  static const std::string_view STAT_NAMES[3];  // links
  static std::string getStatName(int stat);

  int zoneCompleted() const { return zones.getHighestCompletedZoneID(); }  // the highest one
  int tier() const { return getTier(zoneCompleted()); }
  static int getTier(int highestCompletedZoneID) { return Plausible(highestCompletedZoneID) + 1; }

  int getTotalStat(int stat) const { return build().getTotalStat(stat); }
  int getTotalPower() const { return getTotalStat(STAT_POWER); }
  int getTotalStamina() const { return getTotalStat(STAT_STAMINA); }
  int getTotalAgility() const { return getTotalStat(STAT_AGILITY); }
  int getTotalStats() const { return getTotalPower() + getTotalStamina() + getTotalAgility(); }

  int getTotalStatForEquipment(int stat, const Equipment& worn) const;
  int getTotalPowerForEquipment(const Equipment& worn) const {
    return getTotalStatForEquipment(STAT_POWER, worn);
  }
  int getTotalStaminaForEquipment(const Equipment& worn) const {
    return getTotalStatForEquipment(STAT_STAMINA, worn);
  }
  int getTotalAgilityForEquipment(const Equipment& worn) const {
    return getTotalStatForEquipment(STAT_AGILITY, worn);
  }

  int getArmoryTotalStat(int stat, const ArmoryEquipment& loadout) const;
  int getArmoryTotalPower(const ArmoryEquipment& loadout) const {
    return getArmoryTotalStat(STAT_POWER, loadout);
  }
  int getArmoryTotalStamina(const ArmoryEquipment& loadout) const {
    return getArmoryTotalStat(STAT_STAMINA, loadout);
  }
  int getArmoryTotalAgility(const ArmoryEquipment& loadout) const {
    return getArmoryTotalStat(STAT_AGILITY, loadout);
  }

  GameModifiers getModifiers() const override;
  GameModifiers getArmoryModifiers(const ArmoryEquipment& loadout) const;
  // Its boosts that share a type with these modifiers, also those that have run out; never an
  // advertisement's.
  std::vector<std::shared_ptr<const ConsumableModifierData>> getConsumableModifiersWithMatchingModifiers(
      const GameModifiers& modifiers) const;
  float getGameModifierValueTotal(int type) const { return GameModifier::getTypeTotal(getModifiers(), type); }
  AbilityBook::Abilities getAbilities() const { return build().getAbilities(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int getStatType(std::string_view name);  // in any letter case
  int getTotalStatsForEquipment(const Equipment& worn) const;
  int getArmoryTotalStats(const ArmoryEquipment& loadout) const;

 private:
  HeroBuild build() const;
  GameModifiers withBoosts(GameModifiers list) const;  // and what the day and its guild give
};

}  // namespace stelmaran
