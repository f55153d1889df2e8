// The arena and guild wars: a few opponents are offered, and one of them is fought.
#include "battle/model/BattleRecord.h"
#include "events/model/EventRef.h"
#include "net/areas/EventDALC.h"
#include "practice/Banner.h"
#include "practice/Folk.h"
#include "practice/Hero.h"
#include "practice/SetUp.h"
#include "practice/battle/Fights.h"
#include "practice/dungeon/Runs.h"
#include "practice/events/Event.h"
#include "practice/events/EventEntries.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::BattleRecord;
using stelmaran::EventRef;
using stelmaran::GvGDALC;
using stelmaran::PvPDALC;
using stelmaran::ServerExtension;

namespace {

// Type and id are both in the key, so an offer left over from one event is never taken for one of
// the next.
std::string OfferKey(const Event& event) { return fmt::format("_offer{}_{}", event.type, event.id); }

// How often the hero's strength would have to double to match the other's. Below 0 the other is weaker.
double LeadOf(const ServerObject& other, Session& s) {
  auto total = [&](const ServerObject& hero) { return double(Fighter::OfHero(s.world, hero, 0).total()); };
  // Twice the hero's strength gives 1, equal strength 0 and half of it -1, so the distance is the
  // same in both directions.
  return std::log2(total(other) / total(s.hero));
}

// Friends and guildmates may stand beside the hero, and are fought only when there is nobody else.
bool MayJoin(const ServerObject& hero, const ServerObject& other) {
  // Has is asked first, so that two heroes without a guild don't pass for guildmates.
  return (other.Has(GUILD_ID) && other.GetInt(GUILD_ID) == hero.GetInt(GUILD_ID)) ||
         std::ranges::any_of(hero.GetObjects(CHARACTER_FRIENDS), [&](auto& known) {
           return known.GetInt(CHARACTER_ID) == other.GetInt(CHARACTER_ID);
         });
}

// The hero's closest match among the folk, and three of the next five. A war is fought against other guilds.
std::vector<ServerObject> Rivals(Session& s, const Event& event) {
  constexpr size_t considered = 6, offered = 4;
  std::vector<ServerObject> rivals = Folk();
  if (event.type == EventRef::EVENT_TYPE_GVG)
    std::erase_if(rivals, [&](auto& one) {
      return !one.Has(GUILD_ID) || one.GetInt(GUILD_ID) == s.hero.GetInt(GUILD_ID);
    });
  // False sorts before true, so those who may join the hero come after all others, however close
  // their strength. Within each group the smallest distance leads.
  std::ranges::stable_sort(
      rivals, {}, [&](auto& one) { return std::pair(MayJoin(s.hero, one), std::abs(LeadOf(one, s))); });
  // Of the six left, two are removed at random, but never the first, which is the closest match.
  // With four or fewer, nothing is removed.
  rivals.resize(std::min(rivals.size(), considered));
  while (rivals.size() > offered) rivals.erase(rivals.begin() + 1 + s.world.random.Below(rivals.size() - 1));
  return rivals;
}

// An offer that is still open comes back for nothing.
Reply OfferOpponents(Session& s, const Event& event, const ServerObject& request) {
  // The price is taken only when a new offer is made. Asking again shows the same opponents, so
  // they can't be redrawn for free.
  if (!s.hero.Has(OfferKey(event))) {
    if (auto refusal = Admit(s, event, request)) return refusal;
    int bonus = request.GetInt(CURRENCY_BONUS_ID), times = event.Multiplier(bonus);
    std::vector<ServerObject> offered;
    for (const auto& rival : Rivals(s, event)) {
      // An opponent twice as strong has a lead of 20: a win brings 60 points times the multiplier,
      // a defeat costs 12 - 6 = 6. At half the strength it is 20 and 18. The multiplier never
      // raises the loss.
      int lead = int(20 * LeadOf(rival, s));
      offered.push_back(PublicHero(rival)
                            .Put(EVENT_POINTS_WIN, times * std::clamp(40 + lead, 10, 80))
                            .Put(EVENT_POINTS_LOSE, -std::clamp(12 - lead / 3, 2, 25)));
    }
    // The bonus is kept with the offer because the fight's rewards and price depend on what was
    // chosen at entry.
    s.hero.Put(OfferKey(event), ServerObject{{EVENT_TARGETS, offered}, {CURRENCY_BONUS_ID, bonus}});
  }
  return s.hero.GetObject(OfferKey(event));
}

// OfferOpponents relies on Has being false for this empty value, since only then does it draw new
// opponents.
void DropOffer(Session& s, const Event& event) { s.hero.Put(OfferKey(event), {}); }

// Who has waited until the event was over may leave, too.
Answer Flee(int type) {
  // Not wrapped in InEvent, which would refuse once the event is over. The price isn't given back.
  return [type](Session& s, const ServerObject&) -> Reply {
    if (auto event = Event::Current(s.world, type)) DropOffer(s, *event);
    return ServerObject();
  };
}

struct PastBattle {
  ServerObject opponent;
  int points = 0;
  // Fights use this default; the set-up word passes dates of its own.
  std::string date = Date();
};

void Remember(const Event& event, int hero, const PastBattle& past) {
  const auto& [opponent, points, date] = past;
  Standing standing = event.Of(hero);
  // Numbers count up from 1 while the newest battle goes to the front, so after three battles the
  // next gets 4 and stands first.
  ServerObject battle{{EVENT_HISTORY_ID, int(standing.history.size()) + 1},
                      {EVENT_DATE, date},
                      {CHARACTER_ID, opponent.GetInt(CHARACTER_ID)},
                      {CHARACTER_NAME, opponent.GetText(CHARACTER_NAME)},
                      {EVENT_POINTS, points}};
  if (opponent.Has(GUILD_INITIALS)) battle.Put(GUILD_INITIALS, opponent.GetText(GUILD_INITIALS));
  standing.history.insert(standing.history.begin(), battle);
  event.Store(hero, standing);
  // Has to follow Store: Score reads the standing anew, and storing the older copy after it would
  // undo the points. The history keeps the full loss even when the total stops at 0.
  event.Score(hero, points);
}

Reply FightOpponent(Session& s, const Event& event, const ServerObject& request) {
  auto offer = s.hero.GetObject(OfferKey(event));
  auto offered = offer.GetObjects(EVENT_TARGETS);
  // The opponent is taken from the stored offer, so the request can choose one but can't set the
  // points at stake.
  auto target = std::ranges::find(offered, request.GetInt(CHARACTER_ID),
                                  [](auto& one) { return one.GetInt(CHARACTER_ID); });
  auto party = PartyOf(s, request, event.record.attribute("statBalance").as_bool());
  if (target == offered.end() || party.empty()) return Refuse(Refusal::NOT_ON_OFFER);
  if (int error = BusyError(s)) return Refuse(error);
  // Only now, with all checks passed, is the offer used up; a refusal leaves it open. The target
  // stays valid because it points into the local copy of the list.
  DropOffer(s, event);

  bool arena = event.type == EventRef::EVENT_TYPE_PVP;
  int level = target->GetInt(CHARACTER_LEVEL), bonus = offer.GetInt(CURRENCY_BONUS_ID);
  Fighter opponent = Fighter::OfHero(s.world, *target, 0);
  std::vector defenders{opponent};
  for (int place = 1; place < std::ssize(party); ++place)  // familiars even the numbers
    defenders.push_back(Fighter::OfFamiliar(s.world, 1 + (level + place) % 3, opponent).value());
  FightPlan plan{.type = arena ? BattleRecord::TYPE_PVP_EVENT : BattleRecord::TYPE_GVG_EVENT,
                 .keys = {{EVENT_ID, event.id}},
                 .attackers = party,
                 .waves = {defenders},
                 .rewards = {4 * level, 10 * level * event.Multiplier(bonus)}};
  // The target is copied out of the offer and the hero kept by id, since both the list and this
  // request are gone when the battle ends.
  plan.onEnd = [event, arena, hero = s.heroID(), target = *target](const FightPlan::Outcome& outcome) {
    // Losses are stored as negative points, so the same call serves both outcomes.
    int points = target.GetInt(outcome.won ? EVENT_POINTS_WIN : EVENT_POINTS_LOSE);
    Remember(event, hero, {target, points});
    int news = outcome.won ? Banner::Type::TYPE_PVP_EVENT_WIN : Banner::Type::TYPE_PVP_EVENT_LOSE;
    if (arena)
      Banner::About(target, news, std::to_string(std::abs(points))).ShowTo(event.world->FindHero(hero));
  };
  // The price was paid when the offer was made. It is worked out from the offer's bonus, not from
  // this request.
  FightAfterReply(s, std::move(plan), event.Cost(bonus));
  return {};
}

Reply TellHistory(Session& s, const ServerObject& request) {
  // Looks up by id and not by date, so the history of an arena that is over can still be read.
  auto event = Event::Find(s.world, EventRef::EVENT_TYPE_PVP, request.GetInt(EVENT_ID));
  if (!event) return Refuse(ErrorCode::EVENT_NOT_ACTIVE);
  return ServerObject{{EVENT_ID, event->id}, {EVENT_HISTORY, event->Of(s.heroID()).history}};
}

// "arena 40 -12": the points of past battles in the running event, five hours apart, the oldest first.
void SetArenaPast(World& world, ServerObject& hero, SetUp::Words words) {
  Event event = Event::Current(world, EventRef::EVENT_TYPE_PVP).value();
  // The count starts at the number of words and falls with each battle: for 40 and -12 the dates
  // lie 614 and 307 minutes back. The date is made first because the next line lowers the count.
  for (size_t ago = words.size(); int points : SetUp::Numbers(words)) {
    auto date = Date(engine::WallClock::Now() - std::chrono::minutes(307 * int(ago)));
    Remember(event, hero.GetInt(CHARACTER_ID), {Folk()[ago-- % Folk().size()], points, date});
  }
}
const SetUp arenaWord{"arena", SetArenaPast};

// Flee and the history do without InEvent because they have to answer when no event is running.
const Answers opponentAnswers[] = {
    {ServerExtension::PVP_DALC,
     {{PvPDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_PVP, OfferOpponents)},
      {PvPDALC::EVENT_FLEE, Flee(EventRef::EVENT_TYPE_PVP)},
      {PvPDALC::EVENT_BATTLE, InEvent(EventRef::EVENT_TYPE_PVP, FightOpponent)},
      {PvPDALC::EVENT_HISTORY, TellHistory}}},
    {ServerExtension::GVG_DALC,
     {{GvGDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_GVG, OfferOpponents)},
      {GvGDALC::EVENT_FLEE, Flee(EventRef::EVENT_TYPE_GVG)},
      {GvGDALC::EVENT_BATTLE, InEvent(EventRef::EVENT_TYPE_GVG, FightOpponent)}}}};

}  // namespace

}  // namespace practice
