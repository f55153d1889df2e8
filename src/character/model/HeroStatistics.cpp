#include "character/model/HeroStatistics.h"

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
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
    {LanguageLink::STAT_PVE_WINS, CHARACTER_PVE_WINS},
    {LanguageLink::STAT_PVE_LOSSES, CHARACTER_PVE_LOSSES},
    {LanguageLink::STAT_PVP_WINS, CHARACTER_PVP_WINS},
    {LanguageLink::STAT_PVP_LOSSES, CHARACTER_PVP_LOSSES},
    {LanguageLink::STAT_GVG_WINS, CHARACTER_GVG_WINS},
    {LanguageLink::STAT_GVG_LOSSES, CHARACTER_GVG_LOSSES},
    {LanguageLink::STAT_DUEL_WINS, CHARACTER_DUEL_WINS},
    {LanguageLink::STAT_DUEL_LOSSES, CHARACTER_DUEL_LOSSES},
    {LanguageLink::STAT_DUNGEONS_COMPLETED, CHARACTER_DUNGEONS_COMPLETED},
    {LanguageLink::STAT_RAIDS_COMPLETED, CHARACTER_RAIDS_COMPLETED},
    {LanguageLink::STAT_GAUNTLETS_COMPLETED, CHARACTER_GAUNTLETS_COMPLETED},
    {LanguageLink::STAT_RIFTS_COMPLETED, CHARACTER_RIFTS_COMPLETED},
    {LanguageLink::STAT_DAMAGE_GIVEN, CHARACTER_DAMAGE_GIVEN},
    {LanguageLink::STAT_DAMAGE_RECEIVED, CHARACTER_DAMAGE_RECEIVED},
    {LanguageLink::STAT_HEALING_GIVEN, CHARACTER_HEALING_GIVEN},
    {LanguageLink::STAT_HEALING_RECEIVED, CHARACTER_HEALING_RECEIVED},
    {LanguageLink::STAT_CONSUMABLES_USED, CHARACTER_CONSUMABLES_USED},
    {LanguageLink::STAT_ENEMIES_KILLED, CHARACTER_ENEMIES_KILLED}};

std::string InFull(int64_t number) { return Util::NumberFormat(number, false); }
std::string OutOf(int64_t some, int64_t all) { return InFull(some) + " / " + InFull(all); }

void AddModifierRow(CharacterInfoData& section, int type, float total) {
  section.addValue(Modifier::getTypeName(type), Modifier::getTypeValueString(type, total) + "%");
}

CharacterInfoData GeneralSection(const Character& hero, const ServerObject& counters) {
  CharacterInfoData section{.name = Language::GetString(LanguageLink::UI_GENERAL), .offset = 100};
  section.addValue(Language::GetString(LanguageLink::UI_LEVEL), InFull(hero.level));
  section.addValue(Language::GetString(LanguageLink::UI_EXPERIENCE), InFull(hero.exp));
  section.addValue(Language::GetString(LanguageLink::UI_NEXT_LEVEL),
                   InFull(Character::getLevelExp(hero.level + 1)));
  section.addValue(Language::GetString(LanguageLink::UI_TIME_PLAYED),
                   Util::TimeFormatClean(float(counters.GetLong(CHARACTER_LOGIN_SECONDS))));
  section.addValue(Language::GetString(LanguageLink::UI_FRIENDS),
                   OutOf(hero.friends->size(), VariableBook::Get().friendsMax));
  section.addValue(ItemRef::GetItemNamePlural(ItemRef::ITEM_TYPE_FAMILIAR),
                   OutOf(hero.getFamiliarCount(), FamiliarBook::size()));
  return section;
}

CharacterInfoData StatsSection(const Character& hero, const ArmoryEquipment* set,
                               const GameModifiers& modifiers) {
  CharacterInfoData section{.name = Language::GetString(LanguageLink::UI_STATS), .offset = 90};
  int sum = 0;
  for (int stat : {Character::STAT_POWER, Character::STAT_STAMINA, Character::STAT_AGILITY}) {
    int total = set ? hero.getArmoryTotalStat(stat, *set) : hero.getTotalStat(stat);
    section.addValue(Character::getStatName(stat), InFull(total));
    sum += total;
  }
  section.addValue(Language::GetString(LanguageLink::UI_TOTAL_STATS), InFull(sum));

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
  CharacterInfoData bonuses{.name = Language::GetString(LanguageLink::UI_BONUSES), .offset = 90};
  for (int type : bonusModifiers) AddModifierRow(bonuses, type, Modifier::getTypeTotal(modifiers, type));
  CharacterInfoData other{.name = Language::GetString(LanguageLink::UI_OTHER), .offset = 90};
  for (auto [link, key] : lifetimeCounters)
    other.addValue(Language::GetString(link), InFull(counters.GetLong(key)));
  return {GeneralSection(hero, counters), StatsSection(hero, set, modifiers), bonuses, other};
}

}  // namespace stelmaran
