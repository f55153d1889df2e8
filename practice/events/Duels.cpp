// A player has one challenge open at a time. Both sides hear of it, and of its end by a push without a hero.
#include "practice/events/Duels.h"

#include "battle/model/BattleRecord.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "practice/Answers.h"
#include "practice/Folk.h"
#include "practice/Presence.h"
#include "practice/battle/Fights.h"
#include "practice/brawl/BrawlHall.h"
#include "practice/dungeon/Runs.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::PvPDALC;
using stelmaran::ServerExtension;

namespace {

void WithdrawChallenge(Session& challenger) {
  // Cleared before anything is sent, because the loop below passes this session too and would
  // otherwise announce the withdrawn challenge again.
  int target = std::exchange(challenger.challenged, 0);
  if (target == 0) return;
  challenger.Push(ServerExtension::PVP_DALC, PvPDALC::DUEL_TARGET);
  Session* other = challenger.world.FindHero(target);
  // One of the folk, or a player who has left, has no session and needs no message.
  if (!other) return;
  // That takes all his banners away, so he hears anew of the challenges that still stand.
  other->Push(ServerExtension::PVP_DALC, PvPDALC::DUEL_SOURCE);
  for (Session* rival : challenger.world.sessions)
    if (rival->challenged == target)
      other->Push(ServerExtension::PVP_DALC, PvPDALC::DUEL_SOURCE, PublicHero(rival->hero));
}

bool TooNew(const Session& s) { return s.hero.GetInt(CHARACTER_LEVEL) < s.world.books.OpeningLevel("pvp"); }

// The error that keeps a player from a duel, or 0.
int DuelHindrance(const Session& s) {
  // Being in a dungeon or a battle takes precedence over the brawl room.
  if (int error = BusyError(s)) return error;
  const Gathering* room = s.world.brawls ? s.world.brawls->RoomOf(s.heroID()) : nullptr;
  // Only a room whose brawl hasn't begun counts here.
  return room && !room->fighting ? Refusal::IN_A_BRAWL_ROOM : 0;
}

// The server commands one of the folk.
void BeginDuel(Session& challenger) {
  World& world = challenger.world;
  // Must be read first, since withdrawing the challenge sets it to 0.
  int target = challenger.challenged;
  WithdrawChallenge(challenger);
  // Checked again because the challenger may have become busy since he sent the challenge. The
  // challenge is gone by then, whether a fight follows or not.
  if (DuelHindrance(challenger)) return;
  // The target may have challenged someone else, and that challenge ends as well, now that he
  // fights.
  if (Session* other = world.FindHero(target)) WithdrawChallenge(*other);
  StartFight(world,
             {.type = stelmaran::BattleRecord::TYPE_PVP_DUEL,
              .attackers = {Fighter::OfHero(world, challenger.hero, challenger.hero.GetInt(CHARACTER_ID))},
              .waves = {{Fighter::OfHero(world, world.HeroRecord(target), IsFolk(target) ? 0 : target)}}});
}

void AwaitFolk(World& world, int hero, int target) {
  constexpr std::chrono::seconds thinking{4};
  // Holds IDs and not sessions, as the challenger may leave during the wait. Comparing the target
  // drops the duel if he has withdrawn or turned to someone else.
  world.after(thinking, [&world, hero, target] {
    if (Session* challenger = world.FindHero(hero); challenger && challenger->challenged == target)
      BeginDuel(*challenger);
  });
}

Reply Challenge(Session& s, const ServerObject& request) {
  int hero = s.heroID(), target = request.GetInt(CHARACTER_ID);
  if (int error = DuelHindrance(s)) return Refuse(error);
  if (target == hero) return Refuse(Refusal::ONESELF);
  if (!Presence::IsOnline(s.world, target)) return Refuse(ErrorCode::PLAYER_OFFLINE);
  if (TooNew(s)) return Refuse(Refusal::TOO_NEW_FOR_DUELS);
  // The folk have no session, so these checks concern real players only.
  if (Session* other = s.world.FindHero(target)) {
    if (!other->hero.GetBool(CHARACTER_DUEL_REQUESTS_ENABLED)) return Refuse(Refusal::TAKES_NO_DUELS);
    if (TooNew(*other)) return Refuse(Refusal::TOO_NEW_FOR_DUELS);
    if (DuelHindrance(*other)) return Refuse(Refusal::HERO_BUSY);
    if (other->instance != s.instance)
      return Refuse(ErrorCode::DUEL_TARGET_ANOTHER_SERVER)->Put(CHARACTER_ID, target);
  }
  // Repeating a standing challenge succeeds without a second push to either side.
  if (s.challenged == target) return ServerObject();
  s.AfterReply([&s, hero, target] {
    // The target may have gone offline between the check and the end of the reply. For a real
    // player the lookup further down relies on this test, as it uses the session without asking
    // whether there is one.
    if (!Presence::IsOnline(s.world, target)) return;
    // Comes before the new target is set: it tells the former target, and it would clear the new
    // one if the order were reversed.
    WithdrawChallenge(s);
    s.challenged = target;
    s.Push(ServerExtension::PVP_DALC, PvPDALC::DUEL_TARGET, PublicHero(s.world.HeroRecord(target)));
    if (IsFolk(target)) return AwaitFolk(s.world, hero, target);
    s.world.FindHero(target)->Push(ServerExtension::PVP_DALC, PvPDALC::DUEL_SOURCE, PublicHero(s.hero));
  });
  return ServerObject();
}

// Whom the request names, if his challenge to the asker stands.
Session* ChallengerOf(Session& s, const ServerObject& request) {
  // Gives null both for a player without a session and for one whose challenge is to somebody
  // else, so nobody can answer a challenge that wasn't made to him.
  Session* other = s.world.FindHero(request.GetInt(CHARACTER_ID));
  return other && other->challenged == s.heroID() ? other : nullptr;
}

Reply AcceptDuel(Session& s, const ServerObject& request) {
  Session* challenger = ChallengerOf(s, request);
  if (!challenger) return Refuse(Refusal::CHALLENGE_IS_OVER);
  // If the challenger is the one who is busy, the asker only hears that the challenge is over;
  // otherwise his own hindrance is named.
  int error = DuelHindrance(*challenger) ? Refusal::CHALLENGE_IS_OVER : DuelHindrance(s);
  // Looks the challenger up again after the reply, since his session or his challenge may be gone
  // by then. With an error the challenge is withdrawn, so that it doesn't stay open on either
  // side.
  s.AfterReply([&s, request, error] {
    if (Session* still = ChallengerOf(s, request)) error ? WithdrawChallenge(*still) : BeginDuel(*still);
  });
  return error ? Refuse(error) : ServerObject();
}

Reply DeclineDuel(Session& s, const ServerObject& request) {
  if (Session* challenger = ChallengerOf(s, request)) WithdrawChallenge(*challenger);
  return ServerObject();
}

Reply CancelDuel(Session& s, const ServerObject& request) {
  // The comparison keeps a late cancel for an earlier target from ending a newer challenge.
  if (s.challenged == request.GetInt(CHARACTER_ID)) WithdrawChallenge(s);
  return ServerObject();
}

// For who is nowhere it names the asker's own.
Reply TellServerInstance(Session& s, const ServerObject& request) {
  Session* other = s.world.FindHero(request.GetInt(CHARACTER_ID));
  return ServerObject{{CHARACTER_ID, request.GetInt(CHARACTER_ID)},
                      {SERVER_ID, (other ? *other : s).instance}};
}

const Answers duelAnswers[] = {
    {ServerExtension::PVP_DALC,
     {{PvPDALC::DUEL_SEND, Challenge},
      {PvPDALC::DUEL_ACCEPT, AcceptDuel},
      {PvPDALC::DUEL_DECLINE, DeclineDuel},
      {PvPDALC::DUEL_CANCEL, CancelDuel}}},
    {ServerExtension::CHARACTER_DALC, {{stelmaran::CharacterDALC::GET_SERVER_INSTANCE, TellServerInstance}}}};

}  // namespace

void LeaveDuels(Session& session) {
  // Ends his own challenge first and then each one made to him, so that no other session keeps
  // pointing at a hero who has left.
  WithdrawChallenge(session);
  for (Session* other : session.world.sessions)
    if (other->challenged == session.heroID()) WithdrawChallenge(*other);
}

}  // namespace practice
