#include "practice/battle/Fighter.h"

#include "items/model/ItemRef.h"
#include "net/ServerConstants.h"
#include "practice/Folk.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/battle/AbilityRules.h"

namespace practice {

using namespace stelmaran::ServerConstants;

namespace {

constexpr std::pair<const char*, int Fighter::*> fighterStats[] = {
    {"power", &Fighter::power}, {"stamina", &Fighter::stamina}, {"agility", &Fighter::agility}};

// By power, stamina and agility.
void Raise(Fighter& fighter, const std::array<int, 3>& by) {
  for (size_t i = 0; i < by.size(); ++i) {
    int& stat = fighter.*fighterStats[i].second;
    stat = Saturated(int64_t{stat} + by[i]);
  }
}

Fighter Rested(Documents& books, Fighter fighter) {
  for (auto [name, stat] : fighterStats) fighter.*stat = std::max(fighter.*stat, 1);
  if (fighter.abilities.empty())
    fighter.abilities = AbilityRules::InList(books, books.Variable("abilitiesDefault").text().get());
  fighter.health = fighter.healthTotal();
  fighter.shieldTotal =
      Saturated(int64_t(float(fighter.health) * books.Variable("shieldMult").text().as_float()));
  fighter.potions = books.Variable("dungeonConsumableLimit").text().as_int();
  return fighter;
}

// An upgrade has those of the item that it was made of.
std::string_view AbilityListOf(pugi::xml_node item) {
  if (!item || item.attribute("abilities")) return item.attribute("abilities").value();
  auto upgradesToIt = [&](pugi::xml_node other) {
    return other != item && other.find_child_by_attribute("upgrade", "id", item.attribute("id").value());
  };
  return AbilityListOf(item.parent().find_child(upgradesToIt));
}

void AddEnchants(Fighter& fighter, const ServerObject& enchants) {
  auto slotted = enchants.GetLongs(ENCHANT_SLOTS);
  for (const auto& enchant : enchants.GetObjects(ENCHANT_LIST)) {
    if (!std::ranges::count(slotted, enchant.GetLong(ENCHANT_UID))) continue;
    Raise(fighter,
          {enchant.GetInt(ENCHANT_POWER), enchant.GetInt(ENCHANT_STAMINA), enchant.GetInt(ENCHANT_AGILITY)});
  }
}

// A mount shares out the points of its rarity, its rank and its rider's tier.
int PointsOf(Documents& books, pugi::xml_node kind, int rank, int tier) {
  auto rarity =
      books["MountBook"].child("rarities").find_child_by_attribute("link", kind.attribute("rarity").value());
  return WithID(WithID(rarity, rank), tier).attribute("stats").as_int();
}

void AddMount(Fighter& fighter, const ServerObject& mount, int points) {
  auto share = [&](std::string_view key) { return int(std::nearbyint(mount.GetFloat(key) * float(points))); };
  int power = share(MOUNT_POWER_MULT), stamina = share(MOUNT_STAMINA_MULT),
      agility = share(MOUNT_AGILITY_MULT);
  int& highest = stamina > std::max(power, agility)   ? stamina
                 : agility > std::max(power, stamina) ? agility
                                                      : power;
  highest += points - (power + stamina + agility);  // what the rounding has left over
  Raise(fighter, {power, stamina, agility});
}

// Its runes, and the bonuses of the sets of which it wears enough.
std::vector<pugi::xml_node> BoonsOf(Documents& books, const ServerObject& hero) {
  std::vector<pugi::xml_node> boons;
  for (int rune : hero.GetInts(RUNE_SLOTS))
    boons.push_back(books.Item(rune, stelmaran::ItemRef::ITEM_TYPE_RUNE));
  auto worn = hero.GetInts(CHARACTER_EQUIPMENT);
  for (auto set : books["EquipmentBook"].children("equipmentset")) {
    auto pieces = std::ranges::count_if(worn, [&](int item) { return WithID(set, "equipment", item); });
    for (auto bonus : set.children("bonus"))
      if (bonus.attribute("count").as_int() <= pieces) boons.push_back(bonus);
  }
  return boons;
}

}  // namespace

Fighter Fighter::OfHero(World& world, const ServerObject& record, int controller, int loadout) {
  ServerObject hero = GearSets::Wearing(record, loadout);
  Fighter fighter{.type = HERO,
                  .id = hero.GetInt(CHARACTER_ID),
                  .controller = controller,
                  .loadout = loadout,
                  .hero = PublicHero(hero),
                  .power = hero.GetInt(CHARACTER_POWER),
                  .stamina = hero.GetInt(CHARACTER_STAMINA),
                  .agility = hero.GetInt(CHARACTER_AGILITY)};
  auto add = [&](pugi::xml_node record) {
    Raise(fighter, {record.attribute("power").as_int(), record.attribute("stamina").as_int(),
                    record.attribute("agility").as_int()});
  };
  add(world.books.Variable("characterBase"));
  for (int worn : hero.GetInts(CHARACTER_EQUIPMENT)) {
    auto item = world.books.Item(worn, stelmaran::ItemRef::ITEM_TYPE_EQUIPMENT);
    add(item);
    fighter.modifiers.Add(item);
    std::ranges::copy(AbilityRules::InList(world.books, AbilityListOf(item)),
                      std::back_inserter(fighter.abilities));
  }
  AddEnchants(fighter, hero.GetObject(ENCHANTS));
  auto boons = BoonsOf(world.books, hero);
  auto mounts = hero.GetObject(MOUNTS);
  for (const auto& mount : mounts.GetObjects(MOUNT_LIST)) {
    if (mount.GetLong(MOUNT_UID) != mounts.GetLong(MOUNT_EQUIPPED)) continue;
    boons.push_back(world.books.Item(mount.GetInt(MOUNT_ID), stelmaran::ItemRef::ITEM_TYPE_MOUNT));
    int tier = hero.GetInt(CHARACTER_ZONE_COMPLETED) + 1;
    AddMount(fighter, mount, PointsOf(world.books, boons.back(), mount.GetInt(MOUNT_RANK), tier));
  }
  for (auto boon : boons) fighter.modifiers.Add(boon);
  fighter = Rested(world.books, std::move(fighter));
  for (auto boon : boons)
    for (int ability : AbilityRules::InList(world.books, boon.attribute("abilities").value()))
      if (!std::ranges::count(fighter.abilities, ability)) fighter.abilities.push_back(ability);
  return fighter;
}

bool Fighter::Needs(pugi::xml_node potion) const {
  std::string_view kind = potion.attribute("type").value();
  bool hurt = health < healthTotal();
  if (kind == "superpotion") return hurt || shield < shieldTotal;
  return hurt && kind == (alive() ? "healingpotion" : "revivepotion");
}

std::optional<Fighter> Fighter::OfFamiliar(World& world, int familiar, const Fighter& owner) {
  auto record = world.books.Item(familiar, stelmaran::ItemRef::ITEM_TYPE_FAMILIAR);
  if (!record) return std::nullopt;
  auto npc = FindLink(world.books["NPCBook"], "npc", record.attribute("npc").value()).first;
  Fighter fighter{.type = FAMILIAR,
                  .id = familiar,
                  .controller = owner.controller,
                  .abilities = AbilityRules::InList(world.books, npc.attribute("abilities").value())};
  float total = float(owner.total());
  for (auto [name, stat] : fighterStats)
    fighter.*stat =
        Saturated(int64_t(total * record.attribute((std::string(name) + "Mult").c_str()).as_float()));
  return Rested(world.books, std::move(fighter));
}

std::vector<Fighter> Fighter::OfEncounter(World& world, std::string_view link, float strength) {
  auto encounter = FindLink(world.books["EncounterBook"], "encounter", link).first;
  std::vector<Fighter> enemies;
  for (auto member : encounter.children("npc")) {
    auto [npc, id] = FindLink(world.books["NPCBook"], "npc", member.attribute("link").value());
    if (!npc) continue;
    Fighter enemy{.id = id,
                  .abilities = AbilityRules::InList(world.books, npc.attribute("abilities").value()),
                  .familiar = npc.attribute("familiar").as_int(),
                  .guaranteeCapture = encounter.attribute("guaranteeCapture").as_bool()};
    for (auto [name, stat] : fighterStats)
      enemy.*stat = Saturated(std::lround(npc.attribute(name).as_float() * strength));
    enemies.push_back(Rested(world.books, std::move(enemy)));
  }
  return enemies;
}

}  // namespace practice
