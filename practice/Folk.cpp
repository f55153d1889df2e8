/*
 * Supplies a fixed cast of heroes for the sample world, and finds heroes among them and the
 * players. Record turns a row of people into a hero record, and Folk keeps the results. Everybody
 * joins these with the heroes of the sessions and the stored ones; HeroesMeant filters that by id
 * or name. Namesakes packs such a list for a reply and sends it through PublicHero, which blanks
 * what others aren't to see.
 */
#include "practice/Folk.h"

#include "core/util/Parse.h"
#include "net/ServerConstants.h"
#include "practice/GearSets.h"
#include "practice/Hero.h"
#include "practice/Statistics.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

struct GuildTag {
  int id;
  std::string_view name, initials;
};
// The id 0 means no guild: Record then leaves the guild keys out, so that a check with Has, like
// the one for the initials in Chatter::Line, finds nothing.
constexpr GuildTag none{}, owls{901, "Night Owls", "OWL"}, bakers{902, "The Bakers", "BUN"};

struct Person {
  std::string_view name;
  const GuildTag& guild;
  char gender;
  int hair, hairColor, skin, level;
  std::array<int, 8> gear;  // main hand, off hand, head, body, neck, ring, accessory, pet
  int mount = 0;
  bool showHelm = true;
  int weaponLook = 0, mountLook = 0;  // cosmetics
};

// The place in this list makes the id, from 70'001 on, so new people belong at the end; Chatter
// has some of these ids as constants. The two Corvins, 70'010 and 70'013, can be told apart by
// their tags.
const Person people[] = {
    {"Maren", owls, 'F', 1, 3, 0, 24, {9, 20, 0, 43, 50, 55, 60, 0}, 0, true, 83},
    {"Tobias", owls, 'M', 17, 5, 4, 31, {10, 21, 33, 45, 51, 56, 61, 0}, 0, false},
    // Her staff is no look for a bow.
    {"Ilka", bakers, 'F', 4, 8, 7, 12, {6, 0, 32, 41, 50, 0, 62, 65}, 0, true, 84},
    {"Bram", none, 'M', 2, 1, 10, 8, {4, 0, 0, 40, 0, 0, 0, 0}},
    {"Sunniva", owls, 'F', 17, 10, 13, 47, {13, 0, 34, 46, 52, 57, 63, 67}},
    {"Oskar", bakers, 'M', 5, 2, 16, 19, {11, 22, 31, 42, 50, 55, 60, 0}, 1},
    {"Yrsa", none, 'F', 6, 6, 19, 55, {14, 0, 70, 71, 73, 57, 61, 0}},
    {"Fenn", bakers, 'M', 1, 9, 2, 15, {8, 24, 34, 44, 51, 0, 62, 65}},
    {"Alba", owls, 'F', 3, 4, 5, 28, {12, 0, 75, 76, 52, 56, 63, 0}, 2},
    {"Corvin", none, 'M', 7, 0, 8, 36, {9, 21, 35, 45, 53, 57, 62, 66}},
    {"Hedda", bakers, 'F', 2, 7, 11, 21, {5, 20, 30, 42, 51, 55, 0, 0}},
    {"Piers", owls, 'M', 4, 3, 14, 60, {17, 0, 36, 47, 53, 57, 61, 67}, 1, true, 0, 3},
    {"Corvin", bakers, 'M', 9, 5, 6, 11, {4, 20, 30, 41, 0, 55, 0, 0}},  // a namesake
};

constexpr std::string_view yrsasLooks = R"({"name": "Frostcrown 9", "rarity": "legendary",
  "puppet": {"skin": "pale", "outfit": "seraph", "eyes": "amber", "hair": "silver", "hat": "crown"},
  "card": {"gen": 1, "frame": "gold", "background": "moonlit"}})";

// With runes and enchants, of which its first set has some, too.
void Adorn(ServerObject& hero) {
  std::vector<ServerObject> enchants;
  // The kind serves as uid and as id, and the slots below hold the uids. Kind 3, for instance,
  // gets power 6, stamina 3, agility 3 and the modifier 6.
  for (int kind : {2, 3, 4})
    enchants.push_back({{ENCHANT_UID, int64_t{kind}},
                        {ENCHANT_ID, kind},
                        {ENCHANT_POWER, 2 * kind},
                        {ENCHANT_STAMINA, kind},
                        {ENCHANT_AGILITY, kind},
                        {ENCHANT_MODIFIERS, std::vector{2 * kind}}});
  hero.Put(RUNE_SLOTS, std::vector{1, 3, 4, 5, 6, 8, 9, 10, 11})
      .Put(ENCHANTS,
           ServerObject{{ENCHANT_SLOTS, std::vector<int64_t>{2, 3, 4, 0, 0, 0}}, {ENCHANT_LIST, enchants}});
  // This is a copy, so the changes reach the hero only with Store. front() needs at least one set;
  // Record calls this after it has unlocked some.
  auto sets = GearSets::Of(hero);
  GearSets::PutRunes(sets.front(), {1, 0, 4, 0, 6, 0, 9, 0, 0});
  GearSets::PutEnchants(sets.front(), hero, {4, 0, 2, 0, 0, 0});
  GearSets::Store(hero, sets);
}

// Much is derived from id and level. Piers, 70'012 at level 60, gets the player id 71'012, the tag
// "70012", power and stamina 60, agility 30 and 60 / 20 = 3 completed zones. His login time is
// 70'012 % 7 = 5 hours in milliseconds; the remainder spreads the folk over 0 to 6 hours.
ServerObject Record(const Person& person, int id) {
  ServerObject hero{{CHARACTER_ID, id},
                    {PLAYER_ID, id + 1000},
                    {CHARACTER_NAME, person.name},
                    {CHARACTER_HEROTAG, std::to_string(id)},
                    {CHARACTER_NAMEHASCHANGED, true},
                    {CHARACTER_GENDER, std::string(1, person.gender)},
                    {CHARACTER_HAIR, person.hair},
                    {CHARACTER_HAIR_COLOR, person.hairColor},
                    {CHARACTER_SKIN_COLOR, person.skin},
                    {CHARACTER_LEVEL, person.level},
                    {CHARACTER_POWER, person.level},
                    {CHARACTER_STAMINA, person.level},
                    {CHARACTER_AGILITY, person.level / 2},
                    {CHARACTER_ZONE_COMPLETED, person.level / 20},
                    {CHARACTER_EQUIPMENT, std::vector<int>(person.gear.begin(), person.gear.end())},
                    {CHARACTER_COSMETICS, std::vector{person.weaponLook, 0, 0, 0, 0, 0, 0, 0}},
                    {CHARACTER_SHOW_HELM, person.showHelm},
                    {CHARACTER_SHOW_MOUNT, true},
                    {CHARACTER_SHOW_BODY, true},
                    {CHARACTER_SHOW_ACCESSORY, true},
                    {CHARACTER_LOGIN_MILLISECONDS, int64_t{id % 7 * 3'600'000}}};
  if (person.mount) {
    // The hero's id doubles as the uid of its mount, so no two of the folk share one, and
    // MOUNT_EQUIPPED below points to it.
    ServerObject mount{{MOUNT_UID, int64_t{id}},
                       {MOUNT_ID, person.mount},
                       {MOUNT_RANK, 1},
                       {MOUNT_POWER_MULT, 0.5f},
                       {MOUNT_STAMINA_MULT, 0.3f},
                       {MOUNT_AGILITY_MULT, 0.2f},
                       {MOUNT_MODIFIERS, std::vector<int>()}};
    hero.Put(MOUNTS, ServerObject{{MOUNT_EQUIPPED, int64_t{id}},
                                  {MOUNT_COSMETIC, person.mountLook},
                                  {MOUNT_LIST, std::vector{mount}}});
  }
  if (person.guild.id)
    hero.Put(GUILD_ID, person.guild.id)
        .Put(GUILD_NAME, person.guild.name)
        .Put(GUILD_INITIALS, person.guild.initials);
  // Extras go by name, which works as long as one row has it; "Corvin" would hit two.
  if (person.name == "Yrsa")
    hero.Put(NFT_CHARACTER_STATE, 2)
        .Put(NFT_CHARACTER_TOKEN, "token-yrsa")
        .Put(NFT_CHARACTER_RAW_DATA, yrsasLooks);
  if (person.name == "Tobias") {
    GearSets::Unlock(hero, 1, {"Shield Wall", {9, 72, 70, 71, 73, 56, 61, 0}});
    GearSets::Unlock(hero, 2,
                     {.name = "Up My Sleeve", .gear = {12, 0, 75, 76, 52, 56, 63, 0}, .isPrivate = true});
    GearSets::Unlock(hero, 3, {"Stargazer", {13, 24, 34, 46, 52, 57, 62, 66}});
    Adorn(hero);
  }
  return hero;
}

}  // namespace

const std::vector<ServerObject>& Folk() {
  // Built once, at the first call. The size is read before the push, so the first hero gets 70'001
  // + 0.
  static auto folk = [] {
    std::vector<ServerObject> heroes;
    for (const Person& person : people) heroes.push_back(Record(person, 70'001 + int(heroes.size())));
    return heroes;
  }();
  return folk;
}

std::vector<ServerObject> Everybody(World& world) {
  std::vector<ServerObject> heroes = Folk();
  for (const Session* session : world.sessions)
    if (!session->hero.Empty()) heroes.push_back(session->hero);
  // A hero who is online is in the list already, as its session has it; the stored record would
  // make it appear twice.
  for (const auto& name : world.records.Names("hero/"))
    if (auto hero = world.records.Get(name); !world.FindHero(hero.GetInt(CHARACTER_ID)))
      heroes.push_back(hero);
  return heroes;
}

// A positive id decides alone, and the name is ignored. Otherwise "corvin" finds both Corvins, and
// "Corvin#70013" just the second. Heroes without a name are passed over, or a request without one
// would match them.
std::vector<ServerObject> HeroesMeant(World& world, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  auto sought = stelmaran::Util::ToLower(request.GetText(CHARACTER_NAME));
  auto heroes = Everybody(world);
  std::erase_if(heroes, [&](const ServerObject& hero) {
    if (id > 0) return hero.GetInt(CHARACTER_ID) != id;
    auto name = stelmaran::Util::ToLower(hero.GetText(CHARACTER_NAME));
    return name.empty() || (sought != name && sought != name + "#" + hero.GetText(CHARACTER_HEROTAG));
  });
  return heroes;
}

ServerObject Namesakes(std::vector<ServerObject> heroes) {
  // The list was taken by value, so it can be overwritten in place with the public forms.
  std::ranges::transform(heroes, heroes.begin(), PublicHero);
  return {{CHARACTERS_DATA, heroes}, {TOTAL_CHARACTERS_NAMES, int(heroes.size())}};
}

bool IsFolk(int id) {
  return std::ranges::any_of(Folk(), [id](auto& one) { return one.GetInt(CHARACTER_ID) == id; });
}

ServerObject PublicHero(const ServerObject& hero) {
  static constexpr std::string_view secrets[] = {
      CHARACTER_GOLD,       CHARACTER_CREDITS,      CHARACTER_INVENTORY, CHARACTER_FRIENDS,
      CHARACTER_REQUESTS,   CHARACTER_TUTORIAL,     CHARACTER_AD_ITEM,   DAILY_QUESTS,
      CHAR_ACHIEVEMENT,     CHARACTER_CHAT_IGNORES, CHARACTER_ZONES,     CHARACTER_EXTRAINFO,
      CHARACTER_ENERGY,     CHARACTER_TICKETS,      CHARACTER_SHARDS,    CHARACTER_TOKENS,
      CHARACTER_BADGES,     CHARACTER_SEALS,        CHARACTER_EXP,       CHARACTER_POINTS,
      CHARACTER_TEAMS,      GUILD_PERMISSIONS,      GUILD_MEMBERS,       GUILD_PERKS,
      CHARACTER_AUTO_PILOT, CHARACTER_LOCKED_ITEMS};
  // The blanks go into a copy, and the hero keeps its values. Secrets are named one by one, so a
  // new private key has to be added above unless WithoutOwnKeys already drops it; otherwise other
  // players get to see it.
  ServerObject seen = WithoutOwnKeys(hero);
  for (auto key : secrets) seen.Put(key, {});
  for (auto key : statistics::sums) seen.Put(key, {});
  for (auto key : statistics::counts) seen.Put(key, {});
  return seen;
}

}  // namespace practice
