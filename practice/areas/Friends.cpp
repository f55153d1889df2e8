/*
 * Keeps friendships between heroes and answers the client's requests about them. A request is
 * written into the record of the hero who is asked; accepting it turns it into an entry in the
 * friend lists of both. The session's own hero is changed directly, while the other one is changed
 * through World::ChangeHero and gets a push if online. A list entry is a snapshot made by
 * Presence::Entry, so RenewFriends rebuilds the entries at each login. One of the folk who is
 * asked accepts by timer, and the fame deed lets some of them ask first.
 */
#include "net/areas/FriendDALC.h"
#include "practice/Answers.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/Presence.h"
#include "practice/SetUp.h"

using namespace stelmaran::ServerConstants;
using stelmaran::FriendDALC;
using stelmaran::ServerExtension;

// Friendships stand in the records of both heroes, a request in that of whom it asks. The folk accept
// anybody.
namespace practice {

namespace {

// Ids of heroes who once were friends. Unfriend adds to them and Befriend reads them, so ending a
// friendship and making it again doesn't count as a new friend.
constexpr auto formerFriends = "_formerFriends";

bool ListsHero(const ServerObject& hero, std::string_view list, int id) {
  return std::ranges::any_of(hero.GetObjects(list),
                             [id](auto& one) { return one.GetInt(CHARACTER_ID) == id; });
}

// The list is edited as a local copy, so nothing changes in the record until Put writes it back.
// An id that isn't listed leaves the list as it was.
void Unlist(ServerObject& hero, std::string_view list, int id) {
  auto heroes = hero.GetObjects(list);
  std::erase_if(heroes, [id](auto& one) { return one.GetInt(CHARACTER_ID) == id; });
  hero.Put(list, heroes);
}

// Taking the id out first keeps each hero in a list at most once. A repeated call therefore
// replaces the old snapshot with a fresh one at the end of the list.
void Enlist(World& world, ServerObject& hero, std::string_view list, int id) {
  Unlist(hero, list, id);
  auto heroes = hero.GetObjects(list);
  heroes.push_back(Presence::Entry(world, id));
  hero.Put(list, heroes);
}

// A list longer than the limit also counts as full, which matters if friendsMax is lowered later.
bool HasAllFriends(World& world, const ServerObject& hero) {
  return std::ssize(hero.GetObjects(CHARACTER_FRIENDS)) >= world.books.Variable("friendsMax").text().as_int();
}

void PushToFriend(World& world, int id, int action, const ServerObject& push) {
  if (Session* online = world.FindHero(id)) online->Push(ServerExtension::FRIEND_DALC, action, push);
}

// Whoever was a friend before is no new one.
void Befriend(World& world, ServerObject& hero, int other) {
  // This must be settled before Enlist below, which puts the other hero into the very list that is
  // searched here.
  bool isNew = !ListsHero(hero, CHARACTER_FRIENDS, other) &&
               std::ranges::count(hero.GetInts(formerFriends), other) == 0;
  Unlist(hero, CHARACTER_REQUESTS, other);
  Enlist(world, hero, CHARACTER_FRIENDS, other);
  if (isNew) Deed::Tell(world, hero, "friend");
}

// Works on one side only, so RemoveFriend calls it once for each hero. The former id is added only
// if absent, so the list holds no duplicates however often the two part.
void Unfriend(ServerObject& hero, int other) {
  Unlist(hero, CHARACTER_FRIENDS, other);
  auto former = hero.GetInts(formerFriends);
  if (std::ranges::count(former, other) == 0) former.push_back(other);
  hero.Put(formerFriends, former);
}

// Does the asker's half of a friendship: the record first, then the news. AcceptFriend does the
// other half itself; for one of the folk this half is all there is.
void GrantRequest(World& world, int asker, int asked) {
  world.ChangeHero(asker, [&](ServerObject& hero) { Befriend(world, hero, asked); });
  PushToFriend(world, asker, FriendDALC::FRIEND_ADDED, Presence::Entry(world, asked));
}

Reply AskForFriendship(Session& s, const ServerObject& request) {
  World& world = s.world;
  auto heroes = HeroesMeant(world, request);
  if (heroes.empty()) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  if (heroes.size() > 1) return Namesakes(heroes);
  int own = s.heroID(), id = heroes[0].GetInt(CHARACTER_ID);
  if (id == own) return Refuse(Refusal::ONESELF);
  // The request would stand in the other hero's record, so a second asking is found there and not
  // in the session's hero.
  if (ListsHero(s.hero, CHARACTER_FRIENDS, id) || ListsHero(heroes[0], CHARACTER_REQUESTS, own))
    return Refuse(Refusal::FRIENDS_ALREADY);
  if (HasAllFriends(world, s.hero)) return Refuse(Refusal::FRIENDS_FULL);
  // The folk need no request entry. The callback holds ids rather than the session, which may have
  // ended after three seconds. Without a timer the request is answered but no friendship follows.
  if (IsFolk(id)) {
    if (world.after)
      world.after(std::chrono::seconds(3), [&world, own, id] { GrantRequest(world, own, id); });
    return ServerObject();
  }
  if (!heroes[0].GetBool(CHARACTER_FRIEND_REQUESTS_ENABLED)) return Refuse(Refusal::TAKES_NO_FRIENDS);
  world.ChangeHero(id, [&](ServerObject& hero) { Enlist(world, hero, CHARACTER_REQUESTS, own); });
  PushToFriend(world, id, FriendDALC::RECEIVE_REQUEST, Presence::Entry(world, own));
  return ServerObject();
}

Reply AcceptFriend(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  // Only a hero who has asked can be accepted, so a client can't gain friends by naming any id.
  if (!ListsHero(s.hero, CHARACTER_REQUESTS, id)) return Refuse(ErrorCode::UNKNOWN_HERO);
  // Both lists grow by one, so both need room before either is changed.
  if (HasAllFriends(s.world, s.hero) || HasAllFriends(s.world, s.world.HeroRecord(id)))
    return Refuse(Refusal::FRIENDS_FULL);
  Befriend(s.world, s.hero, id);
  // Here the other hero is the asker and the session's hero the asked, so the arguments stand the
  // other way round than in AskForFriendship.
  GrantRequest(s.world, id, s.heroID());
  return Presence::Entry(s.world, id);
}

// Only the own record changes; the asker gets no push about it.
Reply DenyFriend(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  if (!ListsHero(s.hero, CHARACTER_REQUESTS, id)) return Refuse(ErrorCode::UNKNOWN_HERO);
  Unlist(s.hero, CHARACTER_REQUESTS, id);
  return ServerObject{{CHARACTER_ID, id}};
}

Reply DenyAllFriends(Session& s, const ServerObject&) {
  s.hero.Put(CHARACTER_REQUESTS, std::vector<ServerObject>());
  return ServerObject{{CHARACTER_REQUESTS, std::vector<ServerObject>()}};
}

// Both records drop the entry and both remember the other id as a former friend. The reply names
// the hero who was removed, while the push names the one who removed him.
Reply RemoveFriend(Session& s, const ServerObject& request) {
  int own = s.heroID(), id = request.GetInt(CHARACTER_ID);
  if (!ListsHero(s.hero, CHARACTER_FRIENDS, id)) return Refuse(ErrorCode::UNKNOWN_HERO);
  Unfriend(s.hero, id);
  s.world.ChangeHero(id, [own](ServerObject& hero) { Unfriend(hero, own); });
  PushToFriend(s.world, id, FriendDALC::FRIEND_REMOVED, {{CHARACTER_ID, own}});
  return ServerObject{{CHARACTER_ID, id}};
}

Reply RecommendFriends(Session& s, const ServerObject&) {
  std::vector<ServerObject> strangers;
  for (const auto& one : Folk())
    if (int id = one.GetInt(CHARACTER_ID);
        !ListsHero(s.hero, CHARACTER_FRIENDS, id) && !ListsHero(s.hero, CHARACTER_REQUESTS, id))
      strangers.push_back(Presence::Entry(s.world, id));
  return ServerObject{{CHARACTER_FRIENDS, strangers}};
}

// The lists hold the heroes as they were when last seen.
void RenewFriends(World& world, ServerObject& hero) {
  // Only the id of an old entry is carried over; the rest is built anew. The order of the list
  // stays the same.
  for (auto list : {CHARACTER_FRIENDS, CHARACTER_REQUESTS}) {
    auto heroes = hero.GetObjects(list);
    for (auto& one : heroes) one = Presence::Entry(world, one.GetInt(CHARACTER_ID));
    hero.Put(list, heroes);
  }
}

// Whoever wins gets known: after each of the first dungeons one of the folk asks for a friendship.
const Deed fame{[](World& world, ServerObject& hero, std::string_view deed, int) {
  // The number of completed dungeons picks who asks: at 0, 1 or 2 it is Folk()[0], Folk()[1] or
  // Folk()[2], and from 3 on nobody. The test has to stay before the lookup, and the folk must
  // number at least three.
  constexpr int admirers = 3;
  int won = hero.GetInt(CHARACTER_DUNGEONS_COMPLETED);
  if (deed != "dungeon" || won >= admirers || !hero.GetBool(CHARACTER_FRIEND_REQUESTS_ENABLED)) return;
  int id = Folk()[size_t(won)].GetInt(CHARACTER_ID);
  // If the deed is told again at the same count, this keeps the same hero from asking twice.
  if (ListsHero(hero, CHARACTER_FRIENDS, id) || ListsHero(hero, CHARACTER_REQUESTS, id)) return;
  Enlist(world, hero, CHARACTER_REQUESTS, id);
  PushToFriend(world, hero.GetInt(CHARACTER_ID), FriendDALC::RECEIVE_REQUEST, Presence::Entry(world, id));
}};

//   friends 70001 70002      and "asked" by those who want to be
const SetUp friendsWord{"friends", [](World& world, ServerObject& hero, SetUp::Words words) {
                          // Writes only into the record being set up. For a friendship seen from
                          // both sides, the other hero needs the word too.
                          for (int id : SetUp::Numbers(words)) Befriend(world, hero, id);
                        }};
const SetUp askedWord{"asked", [](World& world, ServerObject& hero, SetUp::Words words) {
                        for (int id : SetUp::Numbers(words)) Enlist(world, hero, CHARACTER_REQUESTS, id);
                      }};

const HeroHook friendsAtLogin{HeroHook::EachLogin, RenewFriends};
const Answers friendAnswers(ServerExtension::FRIEND_DALC, {{FriendDALC::SEND_REQUEST, AskForFriendship},
                                                           {FriendDALC::ACCEPT_REQUEST, AcceptFriend},
                                                           {FriendDALC::DENY_REQUEST, DenyFriend},
                                                           {FriendDALC::FRIEND_REMOVE, RemoveFriend},
                                                           {FriendDALC::FRIEND_RECOMMEND, RecommendFriends},
                                                           {FriendDALC::DENY_ALL_REQUESTS, DenyAllFriends}});

}  // namespace

}  // namespace practice
