/*
 * Keeps guilds as records of their own and copies what members need to know into the heroes'
 * records. A guild is read with Find, Of or All, changed in memory and written by Save, which
 * renews every member's copy through Membership. The folk's two guilds are founded at the first
 * lookup. Experience comes in through a deed counter, logins refresh the copy through a hook, and
 * two set-up words put a hero into a guild or invite it.
 */
#include "practice/Guilds.h"

#include <nlohmann/json.hpp>

#include "core/util/Parse.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "practice/Banner.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Presence.h"
#include "practice/SetUp.h"
#include "social/model/guild/Guild.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

using GuildRules = stelmaran::Guild;

std::string GuildRecordName(int id) { return fmt::format("guild/{}", id); }

// State leaves the member list null, so it is put in full here, along with ranks and the keys that
// State does not have. GuildIn reads the same keys back: a new field needs a line in both.
ServerObject GuildRecord(const Guild& guild) {
  std::vector<ServerObject> members, ranks;
  for (auto [id, rank, exp] : guild.members)
    members.push_back({{CHARACTER_ID, id}, {GUILD_RANK, rank}, {GUILD_EXP, exp}});
  for (const auto& flags : guild.permissions) ranks.push_back({{GUILD_RANK_PERMISSIONS, flags}});
  return guild.State()
      .Put(GUILD_MEMBERS, members)
      .Put(GUILD_PERMISSIONS, ranks)
      .Put("created", guild.created)
      .Put("applicants", guild.applicants)
      .Put("invited", guild.invited);
}

// A record without members gives a guild without members, which Find and All take to mean that
// there is no such guild.
Guild GuildIn(const ServerObject& record) {
  Guild guild{.id = record.GetInt(GUILD_ID),
              .name = record.GetText(GUILD_NAME),
              .initials = record.GetText(GUILD_INITIALS),
              .message = record.GetText(GUILD_MESSAGE),
              .created = record.GetText("created"),
              .open = record.GetBool(GUILD_OPEN),
              .exp = record.GetLong(GUILD_EXP),
              .points = record.GetInt(GUILD_POINTS),
              .applicants = record.GetInts("applicants"),
              .invited = record.GetInts("invited"),
              .perks = record.GetInts(GUILD_PERKS),
              .cosmetics = record.GetInts(GUILD_HALL_COSMETICS),
              .placed = {record.GetInt(GUILD_HALL_THRONE), record.GetInt(GUILD_HALL_LEFT_ROOM),
                         record.GetInt(GUILD_HALL_RIGHT_ROOM)},
              .items = FromList(record.GetObjects(CHARACTER_INVENTORY))};
  for (const auto& one : record.GetObjects(GUILD_MEMBERS))
    guild.members.push_back({one.GetInt(CHARACTER_ID), one.GetInt(GUILD_RANK), one.GetLong(GUILD_EXP)});
  for (const auto& rank : record.GetObjects(GUILD_PERMISSIONS))
    guild.permissions.push_back(rank.GetBools(GUILD_RANK_PERMISSIONS));
  return guild;
}

// ---- the guilds of the folk

constexpr int absentLeader = 70'006;  // Oskar
// Comes to 2,592,000,000 milliseconds, more than 32 bits hold, hence the int64_t where Entry puts
// it.
constexpr std::chrono::milliseconds absence = std::chrono::days(30);

Guild FolksGuild(int id, int level, int leader) {
  Guild guild = Guild::Founded(id, "", "");
  guild.created = "2025-02-14 19:30:00";
  int64_t shares = 0;  // of its experience: the strong have brought in more
  for (const auto& one : Folk()) {
    if (one.GetInt(GUILD_ID) != id) continue;
    guild.name = one.GetText(GUILD_NAME);
    guild.initials = one.GetText(GUILD_INITIALS);
    int hero = one.GetInt(CHARACTER_ID), heroLevel = one.GetInt(CHARACTER_LEVEL);
    // The leader is rank 0. Others go by level: 41 and up is 1, 25 to 40 is 2, and the rest are 3.
    int rank = heroLevel > 40 ? 1 : heroLevel > 24 ? 2 : 3;
    // The squared level stands in the experience field for now, as a weight; the loop below turns
    // it into real experience.
    guild.members.push_back({hero, hero == leader ? 0 : rank, heroLevel * heroLevel});
    shares += heroLevel * heroLevel;
  }
  // A third of the way from this level to the next. If they began at 900 and 1200, this would be
  // 1000.
  const int64_t exp = (2 * GuildRules::getLevelExp(level) + GuildRules::getLevelExp(level + 1)) / 3;
  // The inner assignment runs first, so the guild adds up the rounded shares and matches its
  // members exactly. With 1000 to share, levels 50 and 20 weigh 2500 and 400 and get 862 and 137,
  // so the guild has 999.
  for (auto& member : guild.members) guild.exp += member.exp = member.exp * exp / shares;
  return guild;
}

void FoundFolksGuilds(World& world) {
  // The first guild's record stands for both, so they are founded once and later changes to them
  // are kept.
  if (!world.records.Get(GuildRecordName(Guild::NIGHT_OWLS)).Empty()) return;
  Guild owls = FolksGuild(Guild::NIGHT_OWLS, 6, 70'012);
  owls.message = "Welcome to the roost!\rWe raid when the moon is up. Bring your own soup.";
  owls.points = 480;
  owls.applicants = {70'004, 70'007, 70'010};
  owls.perks = {1};
  owls.cosmetics = {0, 1, 1, 1};
  owls.placed = {0, 3, 4};
  for (int item : {1, 3, 4}) owls.items.push_back({item, ItemRef::ITEM_TYPE_GUILD, 1});
  owls.Save(world);

  Guild bakers = FolksGuild(Guild::BAKERS, 3, absentLeader);
  bakers.message = "Gone for flour. Back soon. Oskar";
  bakers.open = true;
  bakers.points = 300;
  bakers.Save(world);
}

// The pointer to a member lets one search serve both names and initials. Both sides are lowered
// before comparing, and the first match wins.
std::optional<Guild> GuildCalled(World& world, std::string Guild::* field, std::string_view text) {
  for (auto& guild : Guild::All(world))
    if (stelmaran::Util::ToLower(guild.*field) == stelmaran::Util::ToLower(text)) return guild;
  return {};
}

// These are the keys that Membership puts. One that is added there belongs here too, or a hero
// would keep it after leaving.
void ForgetGuild(ServerObject& hero) {
  for (auto key :
       {GUILD_ID, GUILD_RANK, GUILD_NAME, GUILD_INITIALS, GUILD_PERMISSIONS, GUILD_MEMBERS, GUILD_PERKS})
    hero.Put(key, nullptr);
}

// Fetches the current state of the guild into the record at login, including who is online.
const HeroHook guildAtLogin{HeroHook::EachLogin, [](World& world, ServerObject& hero) {
                              if (auto guild = Guild::Of(world, hero))
                                hero = guild->Membership(world, hero.GetInt(CHARACTER_ID), hero);
                            }};

// A guild gets all the experience that its members get, and with each level points for its perks. The member
// earns honour by it.
void ShareExperience(World& world, ServerObject& hero, std::string_view deed, int amount) {
  constexpr int pointsPerLevel = 150, expPerHonor = 10;
  // Counters hear of every deed, so others than "exp" are dropped here, as are heroes without a
  // guild.
  auto guild = deed == "exp" && hero.Has(GUILD_ID) ? Guild::Of(world, hero) : std::nullopt;
  if (!guild) return;
  Ledger(world, hero).Give({Money(CurrencyRef::CURRENCY_HONOR, amount / expPerHonor)});
  int before = guild->level();
  guild->exp += amount;
  // Get finds the member here, because Of returns a guild only when the hero is in it.
  guild->Get(hero.GetInt(CHARACTER_ID))->exp += amount;
  // Counts every level passed, not just whether there was one: going from 3 to 5 brings 300
  // points.
  guild->points += (guild->level() - before) * pointsPerLevel;
  world.records.Put(GuildRecordName(guild->id), GuildRecord(*guild));  // nothing of it is in their records
  if (guild->level() == before) return;
  Banner news{.type = Banner::Type::TYPE_GUILD_LEVEL, .data = std::to_string(guild->level())};
  for (const auto& member : guild->members) news.ShowTo(world.FindHero(member.id));
}
const Deed guildsGrow{ShareExperience};

// "guild 901 1": its id and the hero's rank; "guild 0" for none.
void SetUpGuild(World& world, ServerObject& hero, SetUp::Words words) {
  auto numbers = SetUp::Numbers(words);
  int id = hero.GetInt(CHARACTER_ID);
  // Leaving comes before Find, so that a hero set up again in the same guild is read from a record
  // without it and does not end up there twice.
  if (auto former = Guild::Of(world, hero)) former->Remove(world, id);
  // Remove changes the hero through the world; this clears the record in hand, which also covers
  // "guild 0".
  ForgetGuild(hero);
  auto guild = Guild::Find(world, numbers.at(0));
  if (!guild) return;
  // A newcomer brings 250 experience for each level, 5000 at level 20, and the guild's total grows
  // by the same, so that total and shares stay in step.
  guild->members.push_back({id, numbers.at(1), 250 * hero.GetInt(CHARACTER_LEVEL)});
  guild->exp += guild->members.back().exp;
  guild->Save(world);
  hero = guild->Membership(world, id, hero);
}
const SetUp guildWord{"guild", SetUpGuild};
const SetUp invitedWord{"invited", [](World& world, ServerObject& hero, SetUp::Words ids) {
                          for (int id : SetUp::Numbers(ids)) {
                            auto guild = Guild::Find(world, id).value();
                            // The first member of the list appears as the one who invites. An id
                            // without a guild makes value() throw.
                            auto host = world.HeroRecord(guild.members.front().id);
                            guild.Invite(world, hero.GetInt(CHARACTER_ID), host);
                          }
                        }};

}  // namespace

std::vector<Guild> Guild::All(World& world) {
  FoundFolksGuilds(world);
  std::vector<Guild> all;
  // Disbanded guilds still have a record, so those without members are left out.
  for (const auto& name : world.records.Names("guild/"))
    if (auto guild = GuildIn(world.records.Get(name)); !guild.members.empty()) all.push_back(guild);
  return all;
}

std::optional<Guild> Guild::Find(World& world, int id) {
  FoundFolksGuilds(world);
  auto guild = GuildIn(world.records.Get(GuildRecordName(id)));
  if (guild.members.empty()) return {};
  return guild;
}

std::optional<Guild> Guild::Named(World& world, std::string_view name) {
  return GuildCalled(world, &Guild::name, name);
}

std::optional<Guild> Guild::WithInitials(World& world, std::string_view initials) {
  return GuildCalled(world, &Guild::initials, initials);
}

std::optional<Guild> Guild::Of(World& world, const ServerObject& hero) {
  int id = hero.GetInt(CHARACTER_ID);
  // The id in the hero's record is a shortcut that counts only if the guild lists the hero.
  // Otherwise all guilds are searched, since the member lists decide who belongs where.
  if (auto named = Find(world, hero.GetInt(GUILD_ID)); named && named->Get(id)) return named;
  for (auto& guild : All(world))  // one of the folk who has moved
    if (guild.Get(id)) return guild;
  return {};
}

ServerObject Guild::Tagged(World& world, ServerObject folk) {
  auto guild = Of(world, folk);
  // The old tags go even when no guild is found, so that none of them outlives a membership.
  ForgetGuild(folk);
  if (guild) folk.Put(GUILD_ID, guild->id).Put(GUILD_NAME, guild->name).Put(GUILD_INITIALS, guild->initials);
  return folk;
}

Guild Guild::Founded(int id, std::string name, std::string initials) {
  Guild guild{.id = id, .name = std::move(name), .initials = std::move(initials), .created = Date()};
  // One row for each rank: those up to officer may do everything, the lower ones nothing, except
  // that the next line lets plain members invite.
  for (int rank = 0; rank < GuildRules::RANKS; ++rank)
    guild.permissions.emplace_back(GuildRules::PERMISSIONS, rank <= GuildRules::RANK_OFFICER);
  guild.permissions[GuildRules::RANK_MEMBER][GuildRules::PERMISSION_INVITE] = true;
  return guild;
}

// Renews every member's record even for a small change, since each holds a copy of the name,
// ranks, perks and member list.
void Guild::Save(World& world) const {
  world.records.Put(GuildRecordName(id), GuildRecord(*this));
  for (const auto& member : members)
    world.ChangeHero(member.id, [&](ServerObject& hero) { hero = Membership(world, member.id, hero); });
}

// Its record stays, without members.
void Guild::Disband(World& world) {
  while (!members.empty()) Remove(world, members.back().id);
}

void Guild::Invite(World& world, int hero, const ServerObject& by) {
  invited.push_back(hero);
  Save(world);
  nlohmann::json card{{GUILD_ID, id}, {GUILD_NAME, name}, {GUILD_INITIALS, initials}};
  Banner::About(by, Banner::Type::TYPE_GUILD_INVITE, card.dump()).ShowTo(world.FindHero(hero));
}

void Guild::Remove(World& world, int hero) {
  std::erase_if(members, [&](const Member& member) { return member.id == hero; });
  // Once erased, the hero is no longer among those whom Save brings up to date, so its record is
  // cleared separately.
  world.ChangeHero(hero, ForgetGuild);
  Save(world);
}

int Guild::level() const {
  // The highest level whose threshold is reached, with 1 as the least. If levels 2, 3 and 4 began
  // at 100, 250 and 500, then 250 to 499 would be level 3.
  int level = 1;
  while (GuildRules::getLevelExp(level + 1) <= exp) ++level;
  return level;
}

void Guild::AddPerks(World& world, Modifiers& bonuses) const {
  auto book = world.books["GuildBook"].child("perks");
  // A perk's place in the list is its id in the book, and the number there picks the entry below
  // it: {1} means entry 1 of perk 0.
  for (int id = 0; id < std::ssize(perks); ++id) bonuses.Add(WithID(WithID(book, id), perks[size_t(id)]));
}

int Guild::MemberLimit(World& world) const {
  Modifiers bonuses;
  AddPerks(world, bonuses);
  // The book's base limit plus whatever the guild's perks add to it.
  return world.books.Variable("guildMemberLimit").text().as_int() + int(bonuses["guildmembers"]);
}

// The pointer leads into `members` and is good until that list changes.
Guild::Member* Guild::Get(int hero) {
  auto found = std::ranges::find(members, hero, &Member::id);
  return found == members.end() ? nullptr : &*found;
}

bool Guild::Allows(int rank, int permission) const {
  // The leader passes before the table is looked at. For the others the rank must have a row, or
  // at() throws.
  return rank == GuildRules::RANK_LEADER || GuildRules::hasPermission(permission, permissions.at(rank));
}

ServerObject Guild::Info() const {
  return {{GUILD_ID, id},
          {GUILD_NAME, name},
          {GUILD_INITIALS, initials},
          {GUILD_MEMBERS, int(members.size())},
          {GUILD_LEVEL, level()},
          {GUILD_OPEN, open}};
}

ServerObject Guild::State() const {
  return Hall(Info())
      .Put(GUILD_MEMBERS, nullptr)
      .Put(GUILD_EXP, exp)
      .Put(GUILD_POINTS, points)
      .Put(GUILD_MESSAGE, message)
      .Put(GUILD_PERKS, perks)
      .Put(CHARACTER_INVENTORY, ToList(items));
}

ServerObject Guild::Hall(ServerObject into) const {
  return into.Put(GUILD_ID, id)
      .Put(GUILD_HALL_COSMETICS, cosmetics)
      .Put(GUILD_HALL_THRONE, placed[0])
      .Put(GUILD_HALL_LEFT_ROOM, placed[1])
      .Put(GUILD_HALL_RIGHT_ROOM, placed[2]);
}

ServerObject Guild::Entry(World& world, const Member& member) const {
  auto hero = PublicHero(world.HeroRecord(member.id));
  if (member.id == absentLeader) hero.Put(CHARACTER_LOGIN_MILLISECONDS, int64_t{absence.count()});
  return hero.Put(GUILD_ID, id)
      .Put(GUILD_NAME, name)
      .Put(GUILD_INITIALS, initials)
      .Put(GUILD_RANK, member.rank)
      .Put(USER_ONLINE, Presence::IsOnline(world, member.id));
}

std::vector<ServerObject> Guild::Members(World& world) const {
  std::vector<ServerObject> entries;
  for (const auto& member : members) entries.push_back(Entry(world, member));
  return entries;
}

ServerObject Guild::Membership(World& world, int hero, ServerObject into) const {
  // The hero must be a member, as the entry found is read at once. Save and Of see to that by
  // starting from the member list.
  int rank = std::ranges::find(members, hero, &Member::id)->rank;
  return into.Put(GUILD_ID, id)
      .Put(GUILD_NAME, name)
      .Put(GUILD_INITIALS, initials)
      .Put(GUILD_RANK, rank)
      .Put(GUILD_PERMISSIONS, permissions.at(rank))
      .Put(GUILD_MEMBERS, Members(world))
      .Put(GUILD_PERKS, perks);
}

void Guild::Tell(World& world, int action, const ServerObject& push, int except) const {
  for (const auto& member : members)
    if (Session* online = member.id == except ? nullptr : world.FindHero(member.id))
      online->Push(stelmaran::ServerExtension::GUILD_DALC, action, push);
}

}  // namespace practice
