#include "character/model/HeroStatistics.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

using Modifier = GameModifier;

constexpr int fightingModifiers[] = {
    Modifier::TYPE_STAMINA_MULT,      Modifier::TYPE_AGILITY_MULT,         Modifier::TYPE_CRIT_CHANCE,
    Modifier::TYPE_CRIT_MULT,         Modifier::TYPE_EVADE_CHANCE,         Modifier::TYPE_BLOCK_CHANCE,
    Modifier::TYPE_HEALTH_DRAIN,      Modifier::TYPE_DAMAGE_RETURN,        Modifier::TYPE_DEFLECT_CHANCE,
    Modifier::TYPE_ABSORB_CHANCE,     Modifier::TYPE_DAMAGE_RECEIVE_BONUS, Modifier::TYPE_DOUBLE_TURN_CHANCE,
    Modifier::TYPE_DOUBLE_HIT_CHANCE, Modifier::TYPE_REDIRECT_CHANCE,      Modifier::TYPE_QUAD_TURN_CHANCE,
    Modifier::TYPE_ACCURACY,          Modifier::TYPE_FIRE_DAMAGE,          Modifier::TYPE_FIRE_RESISTANCE,
    Modifier::TYPE_ELECTRIC_DAMAGE,   Modifier::TYPE_ELECTRIC_RESISTANCE,  Modifier::TYPE_WATER_DAMAGE,
    Modifier::TYPE_WATER_RESISTANCE,  Modifier::TYPE_AIR_DAMAGE,           Modifier::TYPE_AIR_RESISTANCE,
    Modifier::TYPE_EARTH_DAMAGE,      Modifier::TYPE_EARTH_RESISTANCE};
constexpr int bonusModifiers[] = {Modifier::TYPE_MAGIC_FIND, Modifier::TYPE_GOLD_MULT,
                                  Modifier::TYPE_EXP_MULT, Modifier::TYPE_MOVEMENT_SPEED_MULT,
                                  Modifier::TYPE_FAMILIAR_CHANCE};
constexpr std::pair<std::string_view, std::string_view> lifetimeCounters[] = {
    {"stat_pve_wins", CHARACTER_PVE_WINS},
    {"stat_pve_losses", CHARACTER_PVE_LOSSES},
    {"stat_pvp_wins", CHARACTER_PVP_WINS},
    {"stat_pvp_losses", CHARACTER_PVP_LOSSES},
    {"stat_gvg_wins", CHARACTER_GVG_WINS},
    {"stat_gvg_losses", CHARACTER_GVG_LOSSES},
    {"stat_duel_wins", CHARACTER_DUEL_WINS},
    {"stat_duel_losses", CHARACTER_DUEL_LOSSES},
    {"stat_dungeons_completed", CHARACTER_DUNGEONS_COMPLETED},
    {"stat_raids_completed", CHARACTER_RAIDS_COMPLETED},
    {"stat_gauntlets_completed", CHARACTER_GAUNTLETS_COMPLETED},
    {"stat_rifts_completed", CHARACTER_RIFTS_COMPLETED},
    {"stat_damage_given", CHARACTER_DAMAGE_GIVEN},
    {"stat_damage_received", CHARACTER_DAMAGE_RECEIVED},
    {"stat_healing_given", CHARACTER_HEALING_GIVEN},
    {"stat_healing_received", CHARACTER_HEALING_RECEIVED},
    {"stat_consumables_used", CHARACTER_CONSUMABLES_USED},
    {"stat_enemies_killed", CHARACTER_ENEMIES_KILLED}};

std::string InFull(int64_t number) { return Util::NumberFormat(number, false); }
std::string OutOf(int64_t some, int64_t all) { return InFull(some) + " / " + InFull(all); }

void AddModifierRow(CharacterInfoData& section, int type, float total) {
  section.addValue(Modifier::getTypeName(type), Modifier::getTypeValueString(type, total) + "%");
}

CharacterInfoData GeneralSection(const Character& hero, const ServerObject& counters) {
  CharacterInfoData section{.name = Language::GetString("ui_general"), .offset = 100};
  section.addValue(Language::GetString("ui_level"), InFull(hero.level));
  section.addValue(Language::GetString("ui_experience"), InFull(hero.exp));
  section.addValue(Language::GetString("ui_next_level"), InFull(Character::getLevelExp(hero.level + 1)));
  section.addValue(Language::GetString("ui_time_played"),
                   Util::TimeFormatClean(float(counters.GetLong(CHARACTER_LOGIN_SECONDS))));
  section.addValue(Language::GetString("ui_friends"),
                   OutOf(hero.friends->size(), VariableBook::Get().friendsMax));
  section.addValue(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_FAMILIAR),
                   OutOf(hero.getFamiliarCount(), FamiliarBook::GetObtainableCount()));
  return section;
}

CharacterInfoData StatsSection(const Character& hero, const ArmoryEquipment* set,
                               const GameModifiers& modifiers) {
  CharacterInfoData section{.name = Language::GetString("ui_stats"), .offset = 90};
  int sum = 0;
  for (int stat : {Character::STAT_POWER, Character::STAT_STAMINA, Character::STAT_AGILITY}) {
    int total = set ? hero.getArmoryTotalStat(stat, *set) : hero.getTotalStat(stat);
    section.addValue(Character::getStatName(stat), InFull(total));
    sum += total;
  }
  section.addValue(Language::GetString("ui_total_stats"), InFull(sum));

  float damage = Modifier::getTypeTotal(modifiers, Modifier::TYPE_POWER_MULT);
  if (!set) damage += Modifier::getTypeTotal(modifiers, Modifier::TYPE_DAMAGE_GIVE_BONUS);
  AddModifierRow(section, Modifier::TYPE_POWER_MULT, damage);
  for (int type : fightingModifiers) AddModifierRow(section, type, Modifier::getTypeTotal(modifiers, type));
  return section;
}

}  // namespace

std::vector<CharacterInfoData> HeroStatistics(const Character& hero, const ArmoryEquipment* set,
                                              const ServerObject& counters) {
  GameModifiers modifiers = set ? hero.getArmoryModifiers(*set) : hero.getModifiers();
  CharacterInfoData bonuses{.name = Language::GetString("ui_bonuses"), .offset = 90};
  for (int type : bonusModifiers) AddModifierRow(bonuses, type, Modifier::getTypeTotal(modifiers, type));
  CharacterInfoData other{.name = Language::GetString("ui_other"), .offset = 90};
  for (auto [link, key] : lifetimeCounters)
    other.addValue(Language::GetString(link), InFull(counters.GetLong(key)));
  return {GeneralSection(hero, counters), StatsSection(hero, set, modifiers), bonuses, other};
}

}  // namespace stelmaran
