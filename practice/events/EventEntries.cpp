// The ways into the timed modes that have a difficulty, and what their battles count.
#include "practice/events/EventEntries.h"

#include "battle/model/BattleRecord.h"
#include "core/Util.h"
#include "events/model/EventRef.h"
#include "net/areas/EventDALC.h"
#include "practice/Fee.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"
#include "practice/dungeon/Runs.h"
#include "practice/dungeon/Spoils.h"
#include "practice/events/Event.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::BattleRecord;
using stelmaran::EventRef;
using stelmaran::GvEDALC;
using stelmaran::ServerExtension;

namespace {

constexpr int RIFT_DUNGEON = 3, EXPEDITION_DUNGEON = 4;

// Difficulty 1 gives 10.5, 5 gives 20.5 and 20 gives 58.
float StrengthAt(int difficulty) { return 8 + 2.5f * float(difficulty); }  // in stat points

// ---- modes with a difficulty

struct Attempt {
  // Building an attempt may take the price, so build one only after all other checks of the mode.
  // The members are set in the order of their declaration, which lets points use difficulty:
  // difficulty 7 with a multiplier of 2 is worth 140.
  Attempt(Session& s, const Event& event, const ServerObject& request)
      : party(PartyOf(s, request, event.record.attribute("statBalance").as_bool())),
        difficulty(request.GetInt(EVENT_DIFFICULTY)),
        points(10 * difficulty * event.Multiplier(request.GetInt(CURRENCY_BONUS_ID))) {
    // Admit is reached only with a party and an open difficulty, so an impossible attempt costs
    // nothing.
    bool possible = !party.empty() && difficulty >= 1 && difficulty <= event.OpenDifficulty(s.hero);
    refusal = possible ? Admit(s, event, request) : Refuse(Refusal::NOT_OPEN_YET);
  }

  std::vector<Fighter> party;
  int difficulty, points;
  Reply refusal;  // without one it is paid for
};

Reply EnterRift(Session& s, const Event& event, const ServerObject& request) {
  Attempt attempt(s, event, request);
  if (attempt.refusal) return attempt.refusal;
  // A run takes its strength as a factor, here relative to difficulty 1: difficulty 5 gives 20.5 /
  // 10.5, about 1.95. The callback holds copies of the event and the attempt because it runs after
  // this request is over.
  StartRun(s, {.type = RIFT_DUNGEON,
               .battleType = BattleRecord::TYPE_RIFT_EVENT,
               .dungeon = "rift",
               .keys = {{EVENT_ID, event.id}},
               .party = attempt.party,
               .strength = StrengthAt(attempt.difficulty) / StrengthAt(1),
               .onComplete = [event, attempt](ServerObject& hero) {
                 // The difficulty is stored as the result, and so opens the next one through
                 // OpenDifficulty.
                 event.Score(hero.GetInt(CHARACTER_ID), attempt.points, attempt.difficulty);
                 // The event adds no stacks of its own at the end of a rift.
                 return Stacks();
               }});
  return {};
}

// The highest that the community's points have reached; only an invasion has any.
pugi::xml_node LevelOf(const Event& event) {
  auto pools = event.world->books["InvasionEventBook"].child("levelPools");
  pugi::xml_node reached;
  // The last level reached in document order wins, so a pool has to list its levels by rising
  // points.
  for (auto level :
       pools.find_child_by_attribute("link", event.record.child("levels").attribute("pool").value()))
    if (level.attribute("points").as_llong() <= event.CommunityPoints()) reached = level;
  return reached;
}

// Serves both gauntlet and invasion. They differ in battle type, potions and waves: the gauntlet
// has three fixed waves, the invasion the one encounter its record names.
Reply EnterWaves(Session& s, const Event& event, const ServerObject& request) {
  Attempt attempt(s, event, request);
  if (attempt.refusal) return attempt.refusal;
  bool gauntlet = event.type == EventRef::EVENT_TYPE_GAUNTLET;
  float strength = StrengthAt(attempt.difficulty);
  FightPlan plan{.type = gauntlet ? BattleRecord::TYPE_GAUNTLET_EVENT : BattleRecord::TYPE_INVASION_EVENT,
                 .keys = {{EVENT_ID, event.id}},
                 .attackers = attempt.party,
                 .potions = gauntlet};
  // The level is that of the moment of entry; points the community gains during the fight don't
  // change it.
  for (Fighter& fighter : plan.attackers) fighter.modifiers.Add(LevelOf(event));
  std::vector<const char*> waves{"goblin_band", "bones", "orcs"};
  if (!gauntlet) waves = {event.record.attribute("encounter").value()};
  for (auto* link : waves) plan.waves.push_back(Fighter::OfEncounter(s.world, link, strength));
  // Rewards are drawn from the last wave, so this has to follow the filling of the waves.
  plan.rewards = Spoils(s.world.books, s.world.random, strength).Battle(plan.waves.back(), true);
  // The hero is kept by id and the rest by copy, since the fight ends long after this call. A lost
  // battle scores nothing, and the price stays paid.
  plan.onEnd = [event, attempt, hero = s.heroID()](const FightPlan::Outcome& outcome) {
    if (outcome.won) event.Score(hero, attempt.points, attempt.difficulty);
  };
  // Admit has already taken this price; it is passed on only to be noted when the fight starts.
  FightAfterReply(s, std::move(plan), event.Cost(request.GetInt(CURRENCY_BONUS_ID)));
  return {};
}

// ---- expeditions

pugi::xml_node PlaceOf(const Event& event, int node) {
  // The event's record picks the zone, and the node id is looked up within it. IsOpen turns away a
  // node that isn't there.
  auto zones = event.world->books["GvEEventBook"].child("zones");
  auto zone = zones.find_child_by_attribute("id", event.record.attribute("zoneID").value());
  return WithID(zone.child("nodes"), node);
}

std::string ProgressName(const Event& event, int guild) {
  // For guild 12 in event 3 of type 7 the name is event/7/3/guild/12, apart from the heroes'
  // standings in the same event.
  return event.RecordName(fmt::format("guild/{}", guild));
}

// By node id. The folk's guilds have set out already.
std::vector<int> ProgressOf(const Event& event, int guild) {
  auto points = event.world->records.Get(ProgressName(event, guild)).GetInts(GVE_EVENT_NODE_POINTS);
  // The place in the list is the node id, so node 2 starts with 1450 points. This holds only until
  // the guild's first run is stored; Advance then writes these numbers with its own added.
  if (points.empty() && (guild == Guild::NIGHT_OWLS || guild == Guild::BAKERS)) return {0, 500, 1450, 400};
  return points;
}

bool IsOpen(const Event& event, pugi::xml_node place, const std::vector<int>& progress) {
  auto won = [&](int node) {
    // A node beyond the end of the list has no points yet and counts as not won.
    return node < std::ssize(progress) &&
           progress[size_t(node)] >= PlaceOf(event, node).attribute("points").as_int();
  };
  auto listed = [&](const char* name) {
    auto ids = place.attribute(name);
    return ids ? stelmaran::Util::GetIntListFromStringProperty(ids.value()) : std::vector<int>();
  };
  auto openers = listed("unlockNodes");
  // All required nodes have to be won, and at least one of the unlocking nodes if any are listed.
  // With neither list, a place is open from the start.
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
  // Makes room for a node that nobody has played, with 0 points for the gaps. The list never
  // shrinks.
  progress.resize(std::max(progress.size(), size_t(node) + 1));
  auto place = PlaceOf(event, node);
  // Taken before the points are added, so that only the run that crosses the line is rewarded. At
  // 450 of 500, a run of 100 has 50 missing and brings the rewards; the next finds -50 missing and
  // brings none.
  int missing = place.attribute("points").as_int() - progress[size_t(node)];
  progress[size_t(node)] += points;
  event.world->records.Put(ProgressName(event, guild), {{GVE_EVENT_NODE_POINTS, progress}});
  return missing > 0 && points >= missing ? Documents::StacksIn(place.child("rewards")) : Stacks();
}

Reply EnterExpedition(Session& s, const Event& event, const ServerObject& request) {
  int node = request.GetInt(ZONE_NODE_ID), guild = s.hero.GetInt(GUILD_ID);
  // Guild and place are checked before the attempt is built, because that takes the price.
  if (guild == 0) return Refuse(ErrorCode::NOT_IN_A_GUILD);
  auto place = PlaceOf(event, node);
  if (!IsOpen(event, place, ProgressOf(event, guild))) return Refuse(Refusal::NOT_OPEN_YET);
  Attempt attempt(s, event, request);
  if (attempt.refusal) return attempt.refusal;
  // Strength is relative to difficulty 5 here, so that one gives a factor of 1.
  StartRun(s, {.type = EXPEDITION_DUNGEON,
               .battleType = BattleRecord::TYPE_GVE_EVENT,
               .dungeon = place.attribute("dungeons").value(),
               .keys = {{EVENT_ID, event.id}},
               .party = attempt.party,
               .strength = StrengthAt(attempt.difficulty) / StrengthAt(5),
               .onComplete = [=](ServerObject& hero) {
                 // The hero and the guild both gain the attempt's points. The guild is the one
                 // held at entry, even if the hero has changed it during the run.
                 event.Score(hero.GetInt(CHARACTER_ID), attempt.points, attempt.difficulty);
                 return Advance(event, guild, node, attempt.points);
               }});
  return {};
}

// InEvent finds the running event for each of these, so the handlers needn't ask whether there is
// one.
const Answers entryAnswers[] = {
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

Answer InEvent(int type, Reply (*answer)(Session&, const Event&, const ServerObject&)) {
  return [=](Session& s, const ServerObject& request) -> Reply {
    auto event = Event::Current(s.world, type);
    Reply reply = event ? answer(s, *event, request) : Refuse(ErrorCode::EVENT_NOT_ACTIVE);
    // A handler that succeeds with nothing to tell returns an empty reply, which becomes an empty
    // object here so that the currency can be added.
    return Ledger(s).WithRefills(reply.value_or(ServerObject()));
  };
}

Reply Admit(Session& s, const Event& event, const ServerObject& request) {
  if (int error = BusyError(s)) return Refuse(error);
  Standing standing = event.Of(s.heroID());
  if (event.type == EventRef::EVENT_TYPE_GVG || event.type == EventRef::EVENT_TYPE_GVE) {
    if (!Guild::Of(s.world, s.hero)) return Refuse(ErrorCode::NOT_IN_A_GUILD);
    // Asked only until the first entry is stored; later entries into the same event pass without
    // the confirmation.
    if (!standing.entered && !request.GetBool(ACTION_CONFIRM))
      return Refuse(ErrorCode::ENTER_GUILD_EVENT_CONFIRM);
  }
  // Payment comes after all other checks, so no refusal from here costs anything.
  if (auto refusal = Ledger(s).Pay({event.Cost(request.GetInt(CURRENCY_BONUS_ID))})) return refusal;
  standing.entered = true;
  // Storing also puts the hero among the event's players, with 0 points if nothing is won.
  event.Store(s.heroID(), standing);
  return {};
}

void FightAfterReply(Session& s, FightPlan plan, Stack paid) {
  // Plan and price are copied because the caller's are gone by then. The session is held by
  // reference and has to be alive when this runs.
  s.AfterReply([&s, plan, paid] {
    Fee::Note(s.hero, paid);  // which may have been for an offer of opponents, some requests ago
    StartFight(s.world, plan);
  });
}

// A handful of what the spoils hold, the same each time.
std::optional<Stacks> PossibleEventLoot(World& world, int battleType) {
  constexpr int types[] = {BattleRecord::TYPE_RIFT_EVENT, BattleRecord::TYPE_GAUNTLET_EVENT,
                           BattleRecord::TYPE_INVASION_EVENT, BattleRecord::TYPE_GVE_EVENT};
  // The arena and guild wars aren't in the list, so they get no value, which is not the same as an
  // empty list of loot.
  if (std::ranges::find(types, battleType) == std::end(types)) return {};
  // Dice of their own, seeded with the battle type, leave the world's random sequence untouched.
  Dice luck{unsigned(battleType)};
  return Spoils(world.books, luck, StrengthAt(20)).Samples();
}

}  // namespace practice
