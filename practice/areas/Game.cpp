#include "net/areas/GameDALC.h"

#include "net/ServerConstants.h"
#include "net/areas/CharacterDALC.h"
#include "practice/Answers.h"
#include "practice/Banner.h"
#include "practice/Folk.h"
#include "practice/Presence.h"
#include "practice/Scenes.h"
#include "practice/dungeon/Runs.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::GameDALC;
using stelmaran::ServerExtension;

// The places of the world, and who is there.
namespace practice {

namespace {

Reply EnterInstance(Session& s, const ServerObject& request) {
  return EnterScene(s, request.GetInt(INSTANCE_ID),
                    request.Has(CHARACTER_ID) ? request.GetInt(CHARACTER_ID) : -1);
}

// The first question of a hero who has just logged in. It brings him into the town, or back to his party.
Reply PlayersOnline(Session& s, const ServerObject& request) {
  if (request.GetBool(ACTION_UPDATE)) {
    if (!ResumeRun(s)) s.Push(ServerExtension::GAME_DALC, GameDALC::ENTER_INSTANCE, EnterScene(s, TOWN));
    Banner{Banner::Type::TYPE_GLOBAL_MESSAGE, 0, s.hero.GetText(CHARACTER_NAME), "notification_welcome"}
        .ShowTo(&s);
    OfferRunElsewhere(s);
    Presence::Arrive(s);
  }
  return ServerObject{{CHARACTER_IDS, Presence::ContactsOnline(s.world, s.hero)}};
}

Reply Nothing(Session&, const ServerObject&) { return {}; }

// Who wants to go back needs no request: he logs in there.
Reply ReconnectDungeon(Session& s, const ServerObject& request) {
  if (request.GetBool(ACTION_CANCEL)) AbandonRunElsewhere(s);
  return {};
}

const Answers game(ServerExtension::GAME_DALC, {{GameDALC::ENTER_INSTANCE, EnterInstance},
                                                {GameDALC::PLAYERS_ONLINE, PlayersOnline},
                                                {GameDALC::IDLE_RESPONSE, Nothing},
                                                {GameDALC::RECONNECT_DUNGEON, ReconnectDungeon}});

}  // namespace

}  // namespace practice
