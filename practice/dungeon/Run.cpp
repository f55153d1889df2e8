/*
 * Builds one hero's dungeon from its definition and a seed, keeps it in the world under the hero's
 * ID, and tells his client of it. Constructing a run lays out the maze, furnishes its rooms and
 * then walks to the start, in that order, since furnishing needs the finished maze and both draw
 * from the same random sequence. StartRun and ResumeRun each lead through Enter, which sends the
 * whole state in one push; later changes go out as single actions through Say. The fighters live
 * in the plan's party and are named everywhere by their index there, while a separate list holds
 * their order.
 */
#include "practice/dungeon/Run.h"

#include "character/model/teams/TeammateData.h"
#include "core/ErrorCode.h"
#include "dungeon/map/DungeonObject.h"
#include "net/areas/GameDALC.h"
#include "practice/Ledger.h"
#include "practice/Scenes.h"
#include "practice/battle/AbilityRules.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::DungeonObject;
using stelmaran::ServerExtension;
using stelmaran::TeammateData;

namespace {

// Counts for a dungeon without a strength attribute: a statMult of 2 then gives 18 points, and no
// statMult at all gives 9, before the plan's own factor.
constexpr float pointsPerStatMult = 9;

// By the names that counts, pools and definitions have for them.
constexpr std::pair<int, const char*> thingKinds[] = {
    {DungeonObject::TYPE_ENEMY, "enemy"},   {DungeonObject::TYPE_TREASURE, "treasure"},
    {DungeonObject::TYPE_SHRINE, "shrine"}, {DungeonObject::TYPE_MERCHANT, "merchant"},
    {DungeonObject::TYPE_AD, "ad"},         {DungeonObject::TYPE_LOOTABLE, "lootable"}};

// Scales an ally by the ratio of the two totals. With 300 for the hero and 200 for the ally the
// factor is 1.5, so a power of 50 becomes 75.
Fighter Balanced(Fighter ally, const Fighter& hero) {
  float factor = float(hero.total()) / float(ally.total());
  for (int* stat : {&ally.power, &ally.stamina, &ally.agility, &ally.shieldTotal})
    *stat = std::max(1, stelmaran::Util::Rounded(factor * float(*stat)));
  // Read after the scaling, so that the ally starts with the full health of his new stats and not
  // of his old ones.
  ally.health = ally.healthTotal();
  return ally;
}

// The room must be joined before the push is built, because EnterPush reads its number from the
// run.
void Enter(Session& session, Run& run) {
  LeaveScene(session);
  run.room = session.JoinRoom(fmt::format("dungeon {}", run.hero));
  session.Push(ServerExtension::GAME_DALC, stelmaran::GameDALC::ENTER_DUNGEON, run.EnterPush());
}

}  // namespace

// ---- a new one

Run::Run(World& world, int hero, RunPlan wanted, unsigned seed)
    : world(world),
      hero(hero),
      plan(std::move(wanted)),
      record(FindLink(world.books["DungeonBook"], "dungeon", plan.dungeon).first),
      dungeonID(FindLink(world.books["DungeonBook"], "dungeon", plan.dungeon).second),
      strength(plan.strength * record.attribute("strength")
                                   .as_float(pointsPerStatMult * record.attribute("statMult").as_float(1))),
      random(seed),
      spoils(world.books, random, strength),
      maze(MazePlan(), random),
      order(plan.party.size()) {
  // A party of three gives 0, 1, 2. These are indexes into the plan's party, so another order
  // needs no fighter to be moved.
  std::iota(order.begin(), order.end(), 0);
  Furnish();
  WalkTo(maze.start);
}

// Follows a reference of the dungeon's record: the attribute holds a link, and the element with
// that link is sought under the record's parent.
pugi::xml_node Run::Linked(const char* element, const char* attribute) const {
  return FindLink(record.parent(), element, record.attribute(attribute).value()).first;
}

// Runs while the constructor still initializes members, so it may use only what is declared before
// the maze; it needs the record.
Maze::Plan Run::MazePlan() const {
  // Called with "Rows", this reads minRows and maxRows.
  auto range = [size = Linked("size", "size")](const std::string& of) {
    return Maze::Range{size.attribute(("min" + of).c_str()).as_int(),
                       size.attribute(("max" + of).c_str()).as_int()};
  };
  Maze::Plan shape{range("Rows"), range("Columns"), range("Tiles"), {}};
  // A count of 1 to 4 goes to index 0 to 3, and a count that isn't listed keeps odds of 0. A
  // missing count or one of 0 wraps around to a huge index, for which at() throws.
  for (auto direction : Linked("path", "path").child("directions"))
    shape.exitOdds.at(direction.attribute("count").as_uint() - 1) = direction.attribute("perc").as_double();
  return shape;
}

// The start stays empty, and as long as there is room so do its neighbours of enemies.
void Run::Furnish() {
  // The boss is not drawn. His record is the element that names his encounter, which is where
  // EnemiesOf looks for it.
  things[maze.lair] = {DungeonObject::TYPE_BOSS, 0, record.child("boss")};
  std::vector<Cell> free;
  for (const auto& [cell, exits] : maze.rooms)
    if (cell != maze.start && cell != maze.lair) free.push_back(cell);
  // The map yields its cells by row and then by column, so the list is the same before each
  // shuffle and the seed alone decides the outcome.
  std::ranges::shuffle(free, random);
  // Rooms are taken from the back below, so the start's neighbour, moved to the front, is filled
  // last. If the lair is that neighbour, it isn't in the list and nothing moves.
  std::ranges::stable_partition(
      free, [first = maze.Joined(maze.start).front()](Cell cell) { return cell == first; });
  // Enemies come first in the table, so they are the last to go short of rooms. With 6 free rooms,
  // 5 enemies and 3 treasures, one treasure is placed and nothing after it.
  for (auto [type, kind] : thingKinds) {
    int count = Linked("count", "counts").child(kind).attribute("count").as_int();
    for (int number = 0; number < count && !free.empty(); ++number, free.pop_back())
      things[free.back()] = Draw(type, kind, number);
  }
}

// By its odds in the dungeon's pool. What is always there comes first.
Run::Thing Run::Draw(int type, const char* kind, int number) {
  // For "treasure" this is "treasurePool", which names both the attribute of the dungeon and the
  // element to which it links.
  std::string poolName = std::string(kind) + "Pool";
  bool fights = type == DungeonObject::TYPE_ENEMY;
  auto pool = fights ? record.child("enemies") : Linked(poolName.c_str(), poolName.c_str());
  std::vector<pugi::xml_node> entries(pool.begin(), pool.end());
  std::vector<double> odds;
  for (auto entry : entries) odds.push_back(entry.attribute("perc").as_double());
  // Each number looks only at the entry in its own place. If the first two entries are marked,
  // things 0 and 1 are those, and thing 2 is drawn by the odds, in which the marked ones still
  // take part.
  bool always = number < std::ssize(entries) && entries[size_t(number)].attribute("always").as_bool();
  int drawn = always ? number : std::discrete_distribution(odds.begin(), odds.end())(random);
  // An enemy's ID is its place in the dungeon's own list. The other kinds take ID and definition
  // from the element to which their entry links.
  if (fights) return {type, drawn, entries.at(size_t(drawn))};

  auto [definition, id] =
      FindLink(record.parent(), kind, entries.at(size_t(drawn)).attribute("link").value());
  // What the thing holds is drawn here, when it is placed, and kept with it, so the client hears
  // of the same items each time it enters.
  Thing thing{type, id, definition};
  if (type == DungeonObject::TYPE_LOOTABLE) thing.items = {spoils.Coins()};
  if (type == DungeonObject::TYPE_MERCHANT) {
    // Within this block the name means the hero's record and hides the dungeon's. The ledger over
    // it lets Gear pass over what he already owns.
    ServerObject record = world.HeroRecord(hero);
    Ledger buyer(world, record);
    thing.items = {spoils.Gear(Spoils::LUCKY, &buyer)};
  }
  if (type == DungeonObject::TYPE_TREASURE)
    thing.items = spoils.Chest(definition.attribute("locked").as_bool());
  if (type == DungeonObject::TYPE_AD) thing.items = spoils.Wish("adChestItem", world.HeroRecord(hero));
  return thing;
}

// Gives a new list on each call, so a change to these fighters doesn't reach the run.
std::vector<Fighter> Run::EnemiesOf(const Thing& thing) const {
  return Fighter::OfEncounter(world, thing.record.attribute("encounter").value(), strength);
}

// Moves the hero as well: the assignment inside the insert sets his position. Whether the step is
// allowed is for the caller to decide, and the client isn't told.
void Run::WalkTo(Cell cell) {
  seen.insert(at = cell);
  for (Cell next : maze.Joined(cell)) seen.insert(next);
}

// ---- what the client hears

ServerObject Run::Where(Cell cell) {
  return {{DUNGEON_NODE_ROW, cell.row}, {DUNGEON_NODE_COLUMN, cell.column}};
}

// The index is the place in the plan's party, not the place in the order. The current values are
// put on a copy of the hero's object, so the party itself stays as it is.
ServerObject Run::Member(int index) const {
  const Fighter& member = plan.party[size_t(index)];
  return ServerObject(member.hero)
      .Put(DUNGEON_ENTITY_INDEX, index)
      .Put(DUNGEON_ENTITY_ID, member.id)
      .Put(DUNGEON_ENTITY_TYPE, member.type)
      .Put(DUNGEON_ENTITY_POWER, member.power)
      .Put(DUNGEON_ENTITY_STAMINA, member.stamina)
      .Put(DUNGEON_ENTITY_AGILITY, member.agility)
      .Put(DUNGEON_ENTITY_HEALTH_CURRENT, member.health)
      .Put(DUNGEON_ENTITY_HEALTH_TOTAL, member.healthTotal())
      .Put(DUNGEON_ENTITY_SHIELD_CURRENT, member.shield)
      .Put(DUNGEON_ENTITY_SHIELD_TOTAL, member.shieldTotal)
      .Put(DUNGEON_ENTITY_METER, member.meter)
      .Put(DUNGEON_ENTITY_CONSUMABLES, member.potions);
}

// With what stands in it.
ServerObject Run::Describe(Cell cell) const {
  auto told = Where(cell).Put(DUNGEON_NODE_EMPTY, !things.contains(cell));
  if (!things.contains(cell)) return told;
  const Thing& thing = things.at(cell);
  told.Put(DUNGEON_OBJECT_ID, thing.id).Put(DUNGEON_OBJECT_TYPE, thing.type);
  std::vector<int> npcs;
  // Asked of every kind of thing, not just enemies; the key is left out where no fighters come of
  // it.
  for (const Fighter& enemy : EnemiesOf(thing)) npcs.push_back(enemy.id);
  if (!npcs.empty()) told.Put(NPCS, npcs);
  // Treasures and ad chests have their items by now too, but the client isn't told of them here.
  if (thing.type == DungeonObject::TYPE_LOOTABLE || thing.type == DungeonObject::TYPE_MERCHANT)
    told.Put(ITEM_LIST, ToList(thing.items));
  return told;
}

ServerObject Run::EnterPush() const {
  std::vector<ServerObject> rooms, members;
  for (const auto& [cell, exits] : maze.rooms) {
    // The reference holds only for this turn of the loop, since the next emplace_back may move the
    // vector's elements.
    ServerObject& told = rooms.emplace_back(Describe(cell));
    told.Put(DUNGEON_NODE_UP, exits[Maze::UP])
        .Put(DUNGEON_NODE_DOWN, exits[Maze::DOWN])
        .Put(DUNGEON_NODE_LEFT, exits[Maze::LEFT])
        .Put(DUNGEON_NODE_RIGHT, exits[Maze::RIGHT])
        .Put(DUNGEON_NODE_SEEN, seen.contains(cell));
  }
  // Listed in marching order, yet each member carries its party index, by which later messages
  // name it.
  for (int index : order) members.push_back(Member(index));
  ServerObject party{{CHARACTER_ID, hero},
                     {DUNGEON_PLAYER_ROW, at.row},
                     {DUNGEON_PLAYER_COLUMN, at.column},
                     {DUNGEON_ENTITIES, members}};
  // Starts from a copy of the plan's keys, which stay intact for later use.
  return ServerObject(plan.keys)
      .Put(ROOM_ID, room)
      .Put(ROOM_ZONE_ID, 1)
      .Put(DUNGEON_ID, dungeonID)
      .Put(DUNGEON_TYPE, plan.type)
      .Put(DUNGEON_ROWS, maze.rows)
      .Put(DUNGEON_COLUMNS, maze.columns)
      .Put(DUNGEON_NODES, rooms)
      .Put(DUNGEON_PLAYERS, std::vector{party});
}

// Without a session for the hero the message is dropped, not stored. Nothing is lost by it, as
// Enter sends the full state when he returns.
void Run::Say(Action action, ServerObject keys) const {
  if (Session* session = world.FindHero(hero))
    session->Send(ServerExtension::DUNGEON_EXTENSION,
                  keys.Put(ACTION_TYPE, action).Put(DUNGEON_PLAYER_CHARID, hero), room);
}

void Run::SayValues(bool display) const {
  std::vector<ServerObject> members;
  for (int index : order) members.push_back(Member(index));
  Say(Action::ENTITY_VALUES, {{DUNGEON_DISPLAY, display}, {DUNGEON_ENTITIES, members}});
}

// An empty cell is no error: nothing is erased, but the client is told all the same.
void Run::Remove(Cell cell, bool used) {
  things.erase(cell);
  Say(Action::OBJECT_REMOVE, Where(cell).Put(DUNGEON_OBJECT_USED, used));
}

// Does nothing if the start is already occupied, so calling it again while the guard stands there
// adds no second one.
void Run::WakeGuard() {
  if (!record.attribute("haunted").as_bool() || things.contains(maze.start)) return;
  // Must be placed before it is announced, because Describe reads it from the things. Number 0
  // lets a marked first entry be taken without a draw.
  things[maze.start] = Draw(DungeonObject::TYPE_ENEMY, "enemy", 0);
  Say(Action::OBJECT_ADD, {{DUNGEON_NODES, std::vector{Describe(maze.start)}}});
}

// ---- for the modes

std::shared_ptr<Run> Run::Of(const Session& session) {
  // The caller gets a share in the run, which keeps it alive even if it is erased from the world
  // meanwhile.
  auto found = session.world.runs.find(session.heroID());
  return found == session.world.runs.end() ? nullptr : found->second;
}

// Also true for a run that is defeated but not yet erased, and for one on another instance.
bool IsInDungeon(const Session& session) { return Run::Of(session) != nullptr; }

int BusyError(const Session& session) {
  if (IsInDungeon(session)) return stelmaran::ErrorCode::ALREADY_IN_DUNGEON;
  return IsFighting(session.world, session.heroID()) ? stelmaran::ErrorCode::ALREADY_IN_BATTLE : 0;
}

// Keeps the order of the request. A familiar that can't be made and a hero without a record are
// left out, so the party may be shorter than the request, or empty.
std::vector<Fighter> PartyOf(Session& s, const ServerObject& request, bool statBalance) {
  int id = s.heroID();
  Fighter hero = Fighter::OfHero(s.world, s.hero, id);
  std::vector<Fighter> party;
  for (const auto& named : request.GetObjects(TEAMMATES)) {
    auto member = TeammateData::fromServerObject(named);
    int loadout = int(named.GetFloat(TEAMMATE_ARMORY_ID));
    if (member.type == TeammateData::TYPE_FAMILIAR) {
      if (auto familiar = Fighter::OfFamiliar(s.world, member.id, hero)) party.push_back(*familiar);
    } else if (member.id == id) {
      // The asker comes from his live session record and is never balanced, being the measure for
      // the others.
      party.push_back(Fighter::OfHero(s.world, s.hero, id, loadout));
    } else if (auto record = s.world.HeroRecord(member.id); !record.Empty()) {
      Fighter ally = Fighter::OfHero(s.world, record, id, loadout);
      party.push_back(statBalance ? Balanced(ally, hero) : ally);
    }
  }
  return party;
}

// Its luck is its own, so that a hero finds the same rooms whatever else has happened in the world.
void StartRun(Session& s, RunPlan plan) {
  constexpr auto runsKey = "_runs";
  // The count is kept in the hero's record and raised before use, so his first run is number 1.
  int runs = s.hero.Put(runsKey, s.hero.GetInt(runsKey) + 1).GetInt(runsKey);
  std::string luck = fmt::format("{} {}", s.hero.GetText(CHARACTER_NAME), runs);
  unsigned seed;
  // The text, for instance "Ana 3" for the third run of Ana, is mixed into one number, so the same
  // name and count give the same dungeon.
  std::seed_seq(luck.begin(), luck.end()).generate(&seed, &seed + 1);
  int hero = s.heroID();
  // Replaces any run stored for this hero. It is stored before the reply, so from here on he
  // counts as being in a dungeon.
  auto run = s.world.runs[hero] = std::make_shared<Run>(s.world, hero, std::move(plan), seed);
  run->instance = s.instance;
  s.AfterReply([&s, run] { Enter(s, *run); });
}

bool ResumeRun(Session& s) {
  auto run = Run::Of(s);
  // A defeated run is dropped instead of resumed. The exchange empties the local pointer, while
  // its result keeps the run alive until erase has finished reading the key from it.
  if (run && run->defeated) s.world.runs.erase(std::exchange(run, nullptr)->hero);
  // A run on another instance stays stored, so that it can still be offered or abandoned.
  if (!run || run->instance != s.instance) return false;
  Enter(s, *run);
  return true;
}

void OfferRunElsewhere(Session& s) {
  if (auto run = Run::Of(s); run && run->instance != s.instance)
    s.Push(ServerExtension::GAME_DALC, stelmaran::GameDALC::RECONNECT_DUNGEON,
           {{SERVER_RECONNECT_ID, run->instance}});
}

void AbandonRunElsewhere(Session& s) {
  // A run on the session's own instance is left alone.
  if (auto run = Run::Of(s); run && run->instance != s.instance) s.world.runs.erase(run->hero);
}

// His wounds stay as deep as they are.
void UpdateRun(Session& s) {
  auto run = Run::Of(s);
  if (!run || run->defeated) return;
  for (int index : run->order) {
    Fighter& before = run->plan.party[size_t(index)];
    // Befriended heroes have the type HERO as well, so only the ID tells the run's own hero from
    // them.
    if (before.type != Fighter::HERO || before.id != run->hero) continue;
    Fighter now = Fighter::OfHero(s.world, s.hero, run->hero, before.loadout);
    // Keeps the missing points, not the share. At 60 of 100, a new total of 130 leaves 90, still
    // 40 short. With a new total of 30 the sum is -10, and he is left with 1, so that a change of
    // gear can't kill him. The fallen stay at 0.
    now.health = before.alive() ? std::max(1, now.health - before.healthTotal() + before.health) : 0;
    // A higher total doesn't refill the shield, while a lower one cuts it: 50 becomes 30 if the
    // new total is 30.
    now.shield = std::min(before.shield, now.shieldTotal);
    now.meter = before.meter;
    now.potions = before.potions;
    before = now;
    run->Say(Run::Action::ENTITY_UPDATE, run->Member(index));
  }
}

}  // namespace practice
