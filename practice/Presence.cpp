/*
 * Keeps a record under "presence/<id>" with the online flag and the moment of its last change, and
 * tells contacts about it. Arrivals, departures and the switch for the folk all go through Note,
 * which writes the record first and then pushes the news. Questions about the folk are answered
 * from these records, those about players from the heroes in the world.
 */
#include "practice/Presence.h"

#include <set>

#include "net/ServerConstants.h"
#include "net/areas/GameDALC.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Statistics.h"

using namespace stelmaran::ServerConstants;
using stelmaran::GameDALC;

namespace practice::Presence {

namespace {

constexpr int folkAway[] = {70'003, 70'005, 70'006, 70'011, 70'012};  // until they come

std::string PresenceName(int id) { return fmt::format("presence/{}", id); }

// A set, so that a friend who is also in the guild counts once. The guild's members include the
// hero itself, hence the erase at the end.
std::set<int> ContactsOf(World& world, const ServerObject& hero) {
  std::set<int> contacts;
  for (const auto& known : hero.GetObjects(CHARACTER_FRIENDS)) contacts.insert(known.GetInt(CHARACTER_ID));
  if (auto guild = Guild::Of(world, hero))
    for (const auto& member : guild->members) contacts.insert(member.id);
  contacts.erase(hero.GetInt(CHARACTER_ID));
  return contacts;
}

// Asked from the listener's side: a session hears of the id if its own hero has it among its
// friends or guild members.
void TellContacts(World& world, int id, int action, const ServerObject& push) {
  for (Session* other : world.sessions)
    if (other->hero.GetInt(CHARACTER_ID) != id && ContactsOf(world, other->hero).contains(id))
      other->Push(stelmaran::ServerExtension::GAME_DALC, action, push);
}

// "since" is overwritten at both changes: it is the time of coming while online, and of going
// afterwards.
void Note(World& world, int id, bool online) {
  world.records.Put(PresenceName(id), {{"online", online}, {"since", Moment()}});
  TellContacts(world, id, online ? GameDALC::PLAYER_LOGIN : GameDALC::PLAYER_LOGOUT, {{CHARACTER_ID, id}});
}

}  // namespace

// Folk without a record count as online unless they are listed in folkAway.
bool IsOnline(World& world, int id) {
  if (!IsFolk(id)) return id > 0 && world.FindHero(id);
  auto noted = world.records.Get(PresenceName(id));
  return noted.Empty() ? std::ranges::count(folkAway, id) == 0 : noted.GetBool("online");
}

int64_t SecondsOnline(World& world, int id) {
  auto noted = world.records.Get(PresenceName(id));
  return noted.GetBool("online") ? (Moment() - noted.GetLong("since")) / 1000 : 0;
}

// Who is online has just been seen: the client reads it where somebody only asks for a friendship.
ServerObject Entry(World& world, int id) {
  auto hero = PublicHero(world.HeroRecord(id));
  auto noted = world.records.Get(PresenceName(id));
  bool online = IsOnline(world, id);
  if (online) {
    hero.Put(CHARACTER_LOGIN_MILLISECONDS, int64_t{1000});
  } else if (!noted.Empty()) {
    hero.Put(CHARACTER_LOGIN_MILLISECONDS, Moment() - noted.GetLong("since"));
  }
  return hero.Put(USER_ONLINE, online);
}

std::vector<int> ContactsOnline(World& world, const ServerObject& hero) {
  std::vector<int> online;
  std::ranges::copy_if(ContactsOf(world, hero), std::back_inserter(online),
                       [&](int id) { return IsOnline(world, id); });
  return online;
}

void Arrive(Session& s) {
  Note(s.world, s.heroID(), true);
  Chatter::Wake(s.world);
}

// Nothing happens while the world still finds this hero. The seconds must be added up before Note,
// which overwrites "since" and clears the flag, after which SecondsOnline would give 0.
void Leave(Session& s) {
  int id = s.heroID();
  if (!id || s.world.FindHero(id)) return;
  s.world.ChangeHero(id,
                     [&](auto& hero) { CountUp(hero, CHARACTER_LOGIN_SECONDS, SecondsOnline(s.world, id)); });
  Note(s.world, id, false);
}

void TellOfChange(Session& s) {
  auto hero = PublicHero(s.hero);
  s.Push(stelmaran::ServerExtension::GAME_DALC, GameDALC::PLAYER_UPDATE, hero);
  TellContacts(s.world, s.heroID(), GameDALC::PLAYER_UPDATE, hero);
}

void SetFolkOnline(World& world, int id, bool online) { Note(world, id, online); }

}  // namespace practice::Presence
