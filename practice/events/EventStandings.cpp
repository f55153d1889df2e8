// What all timed modes answer alike: standings, loot and boards.
#include "events/model/EventRef.h"
#include "net/areas/EventDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "practice/Hero.h"
#include "practice/SetUp.h"
#include "practice/events/Event.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::EventRef;
using stelmaran::LeaderboardDALC;
using stelmaran::ServerExtension;

namespace {

// By event type, which counts from 1.
constexpr std::pair<std::string_view, std::string_view> wordsAndLootKeys[] = {
    {"pvp", PVP_EVENT_LOOT_ID}, {"rift", RIFT_EVENT_LOOT_ID},         {"gauntlet", GAUNTLET_EVENT_LOOT_ID},
    {"gvg", GVG_EVENT_LOOT_ID}, {"invasion", INVASION_EVENT_LOOT_ID}, {"fishing", FISHING_EVENT_LOOT_ID},
    {"gve", GVE_EVENT_LOOT_ID}};

int DueEvent(World& world, int type, const ServerObject& hero) {
  auto event = Event::WithLootFor(world, type, hero.GetInt(CHARACTER_ID));
  // The protocol's answer for no loot due is -1.
  return event ? event->id : -1;
}

// The type is a template argument so that each mode gets a plain function to register. Ended
// events are answered too, since Find doesn't look at dates.
template <int type>
Reply TellStanding(Session& s, const ServerObject& request) {
  auto event = Event::Find(s.world, type, request.GetInt(EVENT_ID));
  return event ? event->Stats(s.hero) : Refuse(ErrorCode::EVENT_NOT_ACTIVE);
}

template <int type>
Reply CheckLoot(Session& s, const ServerObject&) {
  return ServerObject{{EVENT_ID, DueEvent(s.world, type, s.hero)}};
}

template <int type>
Reply PayLoot(Session& s, const ServerObject& request) {
  int hero = s.heroID();
  auto event = Event::WithLootFor(s.world, type, hero);
  // Only the event that CheckLoot names is paid, so loot is collected one event at a time and a
  // repeated request is refused.
  if (!event || event->id != request.GetInt(EVENT_ID)) return Refuse(Refusal::NO_LOOT_DUE);
  Stacks loot = event->Loot(s.hero);
  Standing standing = event->Of(hero);
  standing.paid = true;
  // Stored before the answer is built: DueEvent then skips this event and names the next one due,
  // or -1.
  event->Store(hero, standing);
  Ledger ledger(s);
  ledger.Give(loot);
  return ledger.WithTotals(ItemList(loot).Put(EVENT_ID, DueEvent(s.world, type, s.hero)));
}

// Each area class has its own request codes under the same three names, which lets one template
// register all modes.
template <class Area, int type>
Answers StandingsOf(int area) {
  return Answers(area, {{Area::EVENT_STATS, TellStanding<type>},
                        {Area::EVENT_LOOT_CHECK, CheckLoot<type>},
                        {Area::EVENT_LOOT_ITEMS, PayLoot<type>}});
}

Reply TellEventBoard(Session& s, const ServerObject& request) {
  // Type and id come from the request. An unknown type finds no event and is refused just like an
  // unknown id.
  auto event = Event::Find(s.world, request.GetInt(EVENT_TYPE), request.GetInt(EVENT_ID));
  int board = request.GetInt(LEADERBOARD_TYPE);
  if (!event || board < 0 || board > LeaderboardDALC::TYPE_GUILD_MEMBERS)
    return Refuse(ErrorCode::EVENT_NOT_ACTIVE);
  // The guild matters only for the board of guild members; the other boards ignore it.
  return event->Stats(s.hero).Put(LEADERBOARD_LIST, event->Ranking(board, s.hero.GetInt(GUILD_ID)).Rows());
}

const Answers standingAnswers[] = {
    StandingsOf<stelmaran::PvPDALC, EventRef::EVENT_TYPE_PVP>(ServerExtension::PVP_DALC),
    StandingsOf<stelmaran::RiftDALC, EventRef::EVENT_TYPE_RIFT>(ServerExtension::RIFT_DALC),
    StandingsOf<stelmaran::GauntletDALC, EventRef::EVENT_TYPE_GAUNTLET>(ServerExtension::GAUNTLET_DALC),
    StandingsOf<stelmaran::GvGDALC, EventRef::EVENT_TYPE_GVG>(ServerExtension::GVG_DALC),
    StandingsOf<stelmaran::InvasionDALC, EventRef::EVENT_TYPE_INVASION>(ServerExtension::INVASION_DALC),
    StandingsOf<stelmaran::FishingDALC, EventRef::EVENT_TYPE_FISHING>(ServerExtension::FISHING_DALC),
    StandingsOf<stelmaran::GvEDALC, EventRef::EVENT_TYPE_GVE>(ServerExtension::GVE_DALC),
    Answers(ServerExtension::LEADERBOARD_DALC, {{LeaderboardDALC::GET_EVENT, TellEventBoard}})};

// The type counts along with the rows, so the table has to keep the order of the event types. Each
// login puts one key per mode, with -1 where nothing waits.
const HeroHook waitingLoot{HeroHook::EachLogin, [](World& world, ServerObject& hero) {
                             for (int type = 1; auto [word, key] : wordsAndLootKeys)
                               hero.Put(key, DueEvent(world, type++, hero));
                           }};

// "standing rift 2 640 21": the mode, the event, its points and its best result.
void SetStanding(World& world, ServerObject& hero, SetUp::Words words) {
  // The first word is the mode and is left out of the numbers.
  auto numbers = SetUp::Numbers(words.subspan(std::min<size_t>(1, words.size())));
  int id = numbers.at(0);
  auto mode = std::ranges::find(wordsAndLootKeys, words[0], [](auto& row) { return row.first; });
  // The row's place plus 1 is the type. An unknown mode gives 8, for which no event exists, so
  // value() throws, as it does for an unknown id.
  Event event = Event::Find(world, int(mode - std::begin(wordsAndLootKeys)) + 1, id).value();
  // Starts a new standing: any history is dropped and the loot counts as unpaid. The example gives
  // event 2 of type 2 with 640 points and a best result of 21; without a third number the best is
  // 0.
  event.Store(hero.GetInt(CHARACTER_ID), {numbers.at(1), numbers.size() > 2 ? numbers[2] : 0});
}
const SetUp standingWord{"standing", SetStanding};

}  // namespace

}  // namespace practice
