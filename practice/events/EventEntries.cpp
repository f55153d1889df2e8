// The ways into the timed modes, and what their battles count.
#include "practice/events/EventEntries.h"
#include "practice/Fee.h"

#include "battle/BattleRecord.h"
#include "core/ErrorCode.h"
#include "core/Util.h"
#include "events/model/EventRef.h"
#include "net/EventDALC.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"
#include "practice/SetUp.h"
#include "practice/dungeon/Runs.h"
#include "practice/dungeon/Spoils.h"
#include "practice/events/Event.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::BattleRecord;
using stelmaran::ErrorCode;
using stelmaran::EventRef;
using stelmaran::GvEDALC;
using stelmaran::GvGDALC;
using stelmaran::PvPDALC;
using stelmaran::ServerExtension;

namespace {

constexpr int NOT_ON_OFFER = 230, NOT_OPEN_YET = 231;  // refusals
constexpr int RIFT_DUNGEON = 3, EXPEDITION_DUNGEON = 4;

int IdOf(const Session& s) { return s.hero.GetInt(CHARACTER_ID); }
float StrengthAt(int difficulty) { return 8 + 2.5f * float(difficulty); }  // in stat points

// Every answer to an entry tells of the currency, a refusal too.
Answer InEvent(int type, Reply (*answer)(Session&, const Event&, const ServerObject&)) {
  return [=](Session& s, const ServerObject& request) -> Reply {
    auto event = Event::Current(s.world, type);
    Reply reply = event ? answer(s, *event, request) : Refuse(ErrorCode::EVENT_NOT_ACTIVE);
    return Ledger(s).WithRefills(reply.value_or(ServerObject()));
  };
}

Reply Admit(Session& s, const Event& event, const ServerObject& request) {
  if (IsInDungeon(s)) return Refuse(ErrorCode::ALREADY_IN_DUNGEON);
  if (IsFighting(s.world, IdOf(s))) return Refuse(ErrorCode::ALREADY_IN_BATTLE);
  Standing standing = event.Of(IdOf(s));
  if (event.type == EventRef::EVENT_TYPE_GVG || event.type == EventRef::EVENT_TYPE_GVE) {
    if (!Guild::Of(s.world, s.hero)) return Refuse(ErrorCode::NOT_IN_A_GUILD);
    if (!standing.entered && !request.GetBool(ACTION_CONFIRM))
      return Refuse(ErrorCode::ENTER_GUILD_EVENT_CONFIRM);
  }
  if (auto refusal = Ledger(s).Pay({event.Cost(request.GetInt(CURRENCY_BONUS_ID))})) return refusal;
  standing.entered = true;
  event.Store(IdOf(s), standing);
  return {};
}

// The battle's push closes every window, so the reply goes first. A battle that can't start pays the entry
// back.
void FightAfterReply(Session& s, FightPlan plan, Stack paid) {
  Fee::Note(s.hero, paid);  // which may have been for an offer of opponents, some requests ago
  s.AfterReply([&s, plan, paid] {
    if (StartFight(s.world, plan) == 0) return;
    Ledger(s).Give({paid});
    s.Save();
  });
}

// ---- the arena and guild wars

std::string OfferKey(const Event& event) { return fmt::format("_offer{}_{}", event.type, event.id); }

// How often the hero's strength would have to double to match the other's. Below 0 the other is weaker.
double LeadOf(const ServerObject& other, Session& s) {
  auto total = [&](const ServerObject& hero) {
    Fighter fighter = Fighter::OfHero(s.world, hero, 0);
    return double(fighter.power + fighter.stamina + fighter.agility);
  };
  return std::log2(total(other) / total(s.hero));
}

// The hero's closest match among the folk, and three of the next five. A war is fought against other guilds.
std::vector<ServerObject> Rivals(Session& s, const Event& event) {
  constexpr size_t considered = 6, offered = 4;
  std::vector<ServerObject> rivals = Folk();
  if (event.type == EventRef::EVENT_TYPE_GVG)
    std::erase_if(rivals, [&](auto& one) {
      return !one.Has(GUILD_ID) || one.GetInt(GUILD_ID) == s.hero.GetInt(GUILD_ID);
    });
  std::ranges::stable_sort(rivals, {}, [&](auto& one) { return std::abs(LeadOf(one, s)); });
  rivals.resize(std::min(rivals.size(), considered));
  while (rivals.size() > offered)
    rivals.erase(rivals.begin() + 1 + std::ptrdiff_t(s.world.random() % (rivals.size() - 1)));
  return rivals;
}

// An offer that is still open comes back for nothing.
Reply OfferOpponents(Session& s, const Event& event, const ServerObject& request) {
  if (!s.hero.Has(OfferKey(event))) {
    if (auto refusal = Admit(s, event, request)) return refusal;
    int bonus = request.GetInt(CURRENCY_BONUS_ID), times = event.Multiplier(bonus);
    std::vector<ServerObject> offered;
    for (const auto& rival : Rivals(s, event)) {
      int lead = int(20 * LeadOf(rival, s));
      offered.push_back(PublicHero(rival)
                            .Put(EVENT_POINTS_WIN, times * std::clamp(40 + lead, 10, 80))
                            .Put(EVENT_POINTS_LOSE, -std::clamp(12 - lead / 3, 2, 25)));
    }
    s.hero.Put(OfferKey(event), ServerObject{{EVENT_TARGETS, offered}, {CURRENCY_BONUS_ID, bonus}});
  }
  return s.hero.GetObject(OfferKey(event));
}

Reply DropOffer(Session& s, const Event& event, const ServerObject&) {
  s.hero.Put(OfferKey(event), {});
  return {};
}

void Remember(const Event& event, int hero, const ServerObject& opponent, int points, std::string date) {
  Standing standing = event.Of(hero);
  ServerObject battle{{EVENT_HISTORY_ID, int(standing.history.size()) + 1},
                      {EVENT_DATE, date},
                      {CHARACTER_ID, opponent.GetInt(CHARACTER_ID)},
                      {CHARACTER_NAME, opponent.GetText(CHARACTER_NAME)},
                      {EVENT_POINTS, points}};
  if (opponent.Has(GUILD_INITIALS)) battle.Put(GUILD_INITIALS, opponent.GetText(GUILD_INITIALS));
  standing.history.insert(standing.history.begin(), battle);
  event.Store(hero, standing);
  event.Score(hero, points);
}

Reply FightOpponent(Session& s, const Event& event, const ServerObject& request) {
  auto offer = s.hero.GetObject(OfferKey(event));
  auto offered = offer.GetObjects(EVENT_TARGETS);
  auto target = std::ranges::find(offered, request.GetInt(CHARACTER_ID),
                                  [](auto& one) { return one.GetInt(CHARACTER_ID); });
  auto party = PartyOf(s, request, false);
  if (target == offered.end() || party.empty()) return Refuse(NOT_ON_OFFER);
  if (IsFighting(s.world, IdOf(s))) return Refuse(ErrorCode::ALREADY_IN_BATTLE);
  DropOffer(s, event, request);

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
  plan.onEnd = [event, hero = IdOf(s), target = *target](const FightPlan::Outcome& outcome) {
    Remember(event, hero, target, target.GetInt(outcome.won ? EVENT_POINTS_WIN : EVENT_POINTS_LOSE), Date());
  };
  FightAfterReply(s, std::move(plan), event.Cost(bonus));
  return {};
}

Reply TellHistory(Session& s, const ServerObject& request) {
  auto event = Event::Find(s.world, EventRef::EVENT_TYPE_PVP, request.GetInt(EVENT_ID));
  if (!event) return Refuse(ErrorCode::EVENT_NOT_ACTIVE);
  return ServerObject{{EVENT_ID, event->id}, {EVENT_HISTORY, event->Of(IdOf(s)).history}};
}

// "arena 40 -12": the points of past battles in the running event, five hours apart, the oldest first.
void SetArenaPast(World& world, ServerObject& hero, SetUp::Words words) {
  Event event = Event::Current(world, EventRef::EVENT_TYPE_PVP).value();
  for (size_t ago = words.size(); int points : SetUp::Numbers(words)) {
    auto date = Date(engine::WallClock::Now() - std::chrono::minutes(307 * int(ago)));
    Remember(event, hero.GetInt(CHARACTER_ID), Folk()[ago-- % Folk().size()], points, date);
  }
}
const SetUp arenaWord{"arena", SetArenaPast};

// ---- modes with a difficulty

struct Attempt {
  Attempt(Session& s, const Event& event, const ServerObject& request)
      : party(PartyOf(s, request, event.record.attribute("statBalance").as_bool())),
        difficulty(request.GetInt(EVENT_DIFFICULTY)),
        points(10 * difficulty * event.Multiplier(request.GetInt(CURRENCY_BONUS_ID))) {
    bool possible = !party.empty() && difficulty >= 1 && difficulty <= event.OpenDifficulty(s.hero);
    refusal = possible ? Admit(s, event, request) : Refuse(NOT_OPEN_YET);
  }

  std::vector<Fighter> party;
  int difficulty, points;
  Reply refusal;  // without one it is paid for
};

Reply EnterRift(Session& s, const Event& event, const ServerObject& request) {
  Attempt attempt(s, event, request);
  if (attempt.refusal) return attempt.refusal;
  StartRun(s, {.type = RIFT_DUNGEON,
               .battleType = BattleRecord::TYPE_RIFT_EVENT,
               .dungeon = "rift",
               .keys = {{EVENT_ID, event.id}},
               .party = attempt.party,
               .strength = StrengthAt(attempt.difficulty) / StrengthAt(1),
               .onComplete = [event, attempt](ServerObject& hero) {
                 event.Score(hero.GetInt(CHARACTER_ID), attempt.points, attempt.difficulty);
                 return Stacks();
               }});
  return {};
}

Reply EnterWaves(Session& s, const Event& event, const ServerObject& request) {
  Attempt attempt(s, event, request);
  if (attempt.refusal) return attempt.refusal;
  bool gauntlet = event.type == EventRef::EVENT_TYPE_GAUNTLET;
  float strength = StrengthAt(attempt.difficulty);
  FightPlan plan{.type = gauntlet ? BattleRecord::TYPE_GAUNTLET_EVENT : BattleRecord::TYPE_INVASION_EVENT,
                 .keys = {{EVENT_ID, event.id}},
                 .attackers = attempt.party,
                 .potions = gauntlet};
  for (auto* link : gauntlet ? std::vector{"goblin_band", "bones", "orcs"} : std::vector{"hollow_patrol"})
    plan.waves.push_back(Fighter::OfEncounter(s.world, link, strength));
  plan.rewards = Spoils(s.world.books, s.world.random, strength).Battle(plan.waves.back(), true);
  plan.onEnd = [event, attempt, hero = IdOf(s)](const FightPlan::Outcome& outcome) {
    if (outcome.won) event.Score(hero, attempt.points, attempt.difficulty);
  };
  FightAfterReply(s, std::move(plan), event.Cost(request.GetInt(CURRENCY_BONUS_ID)));
  return {};
}

// ---- expeditions

pugi::xml_node PlaceOf(const Event& event, int node) {
  auto zones = event.world->books["GvEEventBook"].child("zones");
  return zones.find_child_by_attribute("id", event.record.attribute("zoneID").value())
      .child("nodes")
      .find_child_by_attribute("id", std::to_string(node).c_str());
}

std::string ProgressName(const Event& event, int guild) {
  return event.RecordName(fmt::format("guild/{}", guild));
}

// By node id. The folk's guilds have set out already.
std::vector<int> ProgressOf(const Event& event, int guild) {
  auto points = event.world->records.Get(ProgressName(event, guild)).GetInts(GVE_EVENT_NODE_POINTS);
  if (points.empty() && (guild == Guild::NIGHT_OWLS || guild == Guild::BAKERS)) return {0, 500, 1450, 400};
  return points;
}

bool IsOpen(const Event& event, pugi::xml_node place, const std::vector<int>& progress) {
  auto won = [&](int node) {
    return node < std::ssize(progress) &&
           progress[size_t(node)] >= PlaceOf(event, node).attribute("points").as_int();
  };
  auto listed = [&](const char* name) {
    auto ids = place.attribute(name);
    return ids ? stelmaran::Util::GetIntListFromStringProperty(ids.value()) : std::vector<int>();
  };
  auto openers = listed("unlockNodes");
  return place && std::ranges::all_of(listed("requiredNodes"), won) &&
         (openers.empty() || std::ranges::any_of(openers, won));
}

Reply TellProgress(Session& s, const Event& event, const ServerObject&) {
  auto guild = Guild::Of(s.world, s.hero);
  if (!guild) return Refuse(ErrorCode::NOT_IN_A_GUILD);
  return event.Stats(s.hero)
      .Put(GVE_EVENT_ID, event.id)
      .Put(GVE_EVENT_NODE_POINTS, ProgressOf(event, guild->id));
}

// The run that completes a place brings its rewards.
Stacks Advance(const Event& event, int guild, int node, int points) {
  auto progress = ProgressOf(event, guild);
  progress.resize(std::max(progress.size(), size_t(node) + 1));
  auto place = PlaceOf(event, node);
  int missing = place.attribute("points").as_int() - progress[size_t(node)];
  progress[size_t(node)] += points;
  event.world->records.Put(ProgressName(event, guild), {{GVE_EVENT_NODE_POINTS, progress}});
  return missing > 0 && points >= missing ? Documents::StacksIn(place.child("rewards")) : Stacks();
}

Reply EnterExpedition(Session& s, const Event& event, const ServerObject& request) {
  int node = request.GetInt(ZONE_NODE_ID), guild = s.hero.GetInt(GUILD_ID);
  auto place = PlaceOf(event, node);
  if (!IsOpen(event, place, ProgressOf(event, guild))) return Refuse(NOT_OPEN_YET);
  Attempt attempt(s, event, request);
  if (attempt.refusal) return attempt.refusal;
  StartRun(s, {.type = EXPEDITION_DUNGEON,
               .battleType = BattleRecord::TYPE_GVE_EVENT,
               .dungeon = place.attribute("dungeons").value(),
               .keys = {{EVENT_ID, event.id}},
               .party = attempt.party,
               .strength = StrengthAt(attempt.difficulty) / StrengthAt(20),
               .onComplete = [=](ServerObject& hero) {
                 event.Score(hero.GetInt(CHARACTER_ID), attempt.points, attempt.difficulty);
                 return Advance(event, guild, node, attempt.points);
               }});
  return {};
}

const Answers entryAnswers[] = {
    {ServerExtension::PVP_DALC,
     {{PvPDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_PVP, OfferOpponents)},
      {PvPDALC::EVENT_FLEE, InEvent(EventRef::EVENT_TYPE_PVP, DropOffer)},
      {PvPDALC::EVENT_BATTLE, InEvent(EventRef::EVENT_TYPE_PVP, FightOpponent)},
      {PvPDALC::EVENT_HISTORY, TellHistory}}},
    {ServerExtension::GVG_DALC,
     {{GvGDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_GVG, OfferOpponents)},
      {GvGDALC::EVENT_FLEE, InEvent(EventRef::EVENT_TYPE_GVG, DropOffer)},
      {GvGDALC::EVENT_BATTLE, InEvent(EventRef::EVENT_TYPE_GVG, FightOpponent)}}},
    {ServerExtension::RIFT_DALC,
     {{stelmaran::RiftDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_RIFT, EnterRift)}}},
    {ServerExtension::GAUNTLET_DALC,
     {{stelmaran::GauntletDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_GAUNTLET, EnterWaves)}}},
    {ServerExtension::INVASION_DALC,
     {{stelmaran::InvasionDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_INVASION, EnterWaves)}}},
    {ServerExtension::GVE_DALC,
     {{GvEDALC::EVENT_ENTER, InEvent(EventRef::EVENT_TYPE_GVE, EnterExpedition)},
      {GvEDALC::EVENT_ZONE_DATA, InEvent(EventRef::EVENT_TYPE_GVE, TellProgress)},
      {GvEDALC::EVENT_ZONE_NODE_DATA, InEvent(EventRef::EVENT_TYPE_GVE, TellProgress)}}}};

}  // namespace

// A handful of what the spoils hold, the same each time.
std::optional<Stacks> PossibleEventLoot(World& world, int battleType) {
  constexpr int types[] = {BattleRecord::TYPE_RIFT_EVENT, BattleRecord::TYPE_GAUNTLET_EVENT,
                           BattleRecord::TYPE_INVASION_EVENT, BattleRecord::TYPE_GVE_EVENT};
  if (std::ranges::find(types, battleType) == std::end(types)) return {};
  std::minstd_rand luck{unsigned(battleType)};
  return Spoils(world.books, luck, StrengthAt(20)).Samples();
}

}  // namespace practice
