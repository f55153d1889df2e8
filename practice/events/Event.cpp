/*
 * Turns the event records of the books into a calendar, standings, boards, prices and loot. The
 * static finders all walk the list that All builds from the book of one type, and the Event they
 * yield keeps a pointer to the world and a handle into that book. Standings come from Of, computed
 * for the folk and read from the world's records for other heroes, and the boards, community
 * points and difficulty are worked out from them on each call, with nothing cached. Stats gathers
 * those figures, and Loot reads its ranks and points from there. Paying is left to the caller, who
 * has to store the paid mark.
 */
#include "practice/events/Event.h"

#include "core/Util.h"
#include "events/model/EventRef.h"
#include "net/areas/LeaderboardDALC.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::EventRef;
using stelmaran::LeaderboardDALC;

namespace {

// The place in this list is the event type less 1, so a new mode has to be added in the order of
// the type numbers.
constexpr const char* eventBooks[] = {"PvPEventBook", "RiftEventBook",     "GauntletEventBook",
                                      "GvGEventBook", "InvasionEventBook", "FishingEventBook",
                                      "GvEEventBook"};

bool InRange(pugi::xml_node range, int value) {
  // Both ends belong to the range, and a missing one leaves it open: a row with only min 101 holds
  // 101 and everything above.
  return range.attribute("min").as_int(INT_MIN) <= value && value <= range.attribute("max").as_int(INT_MAX);
}

// The first of the rows that holds the value.
pugi::xml_node RowFor(pugi::xml_node table, const char* element, int value) {
  for (auto row : table.children(element))
    if (InRange(row, value)) return row;
  // The empty node can be searched like any other, so nested lookups end in no loot without checks
  // in between.
  return {};
}

Stacks SegmentedLoot(pugi::xml_node book, const char* link, int tier, int value) {
  auto reward = book.child("rewards").find_child_by_attribute("link", link);
  // Reward tables come in two shapes: tiers that hold ranks, or ranks that hold rows by completed
  // zones. A reward with a tier child is read the first way.
  auto row = reward.child("tier")
                 ? RowFor(RowFor(reward, "tier", tier), "rank", value)
                 : RowFor(RowFor(reward.child("ranks"), "rank", value), "zonecomplete", tier);
  Stacks loot;
  // The quantity comes from the share, not from the pool's own stacks, so one pool can serve
  // several ranks with different amounts.
  for (auto share : row.children("pool"))
    for (Stack stack : Documents::StacksIn(
             book.child("pools").find_child_by_attribute("link", share.attribute("link").value())))
      loot.push_back({stack.id, stack.type, share.attribute("qty").as_int(1)});
  return loot;
}

// A hero who has completed no zone is in tier 1.
int TierOfHero(const ServerObject& hero) { return hero.GetInt(CHARACTER_ZONE_COMPLETED) + 1; }

}  // namespace

// ---- the calendar

std::vector<Event> Event::All(World& world, int type) {
  std::vector<Event> events;
  // Keeps the index into eventBooks valid. Requests can bring their own type, so a wrong one has
  // to end in an empty list here.
  if (type < 1 || type > std::ssize(eventBooks)) return events;
  for (auto record : world.books[eventBooks[type - 1]].child("events").children("event"))
    events.push_back({&world, type, record.attribute("id").as_int(), record});
  return events;
}

bool Event::Reached(const char* date) const {
  auto when = stelmaran::Util::GetDateFromString(record.attribute(date).value());
  // A date that gives no value counts as not reached, so an event without a start never runs and
  // one without an end is never over.
  return when && *when <= engine::WallClock::Now();
}

std::optional<Event> Event::Find(World& world, int type, int id) {
  for (const Event& event : All(world, type))
    if (event.id == id) return event;
  return {};
}

// The start belongs to the event and the end doesn't. If two overlap, the first in the book is
// taken.
std::optional<Event> Event::Current(World& world, int type) {
  for (const Event& event : All(world, type))
    if (event.Reached("startDate") && !event.Reached("endDate")) return event;
  return {};
}

std::optional<Event> Event::LastEnded(World& world, int type) {
  std::optional<Event> last;
  // Dates aren't compared with each other: the last ended one in book order wins, so the book has
  // to list its events by time.
  for (const Event& event : All(world, type))
    if (event.Reached("endDate")) last = event;
  return last;
}

std::optional<Event> Event::WithLootFor(World& world, int type, int hero) {
  // The first in book order comes first. Once it is stored as paid, the same call finds the next
  // one.
  for (const Event& event : All(world, type))
    if (Standing own = event.Of(hero); event.Reached("endDate") && own.points > 0 && !own.paid) return event;
  return {};
}

// ---- standings

Standing Event::Of(int hero) const {
  for (const ServerObject& one : Folk()) {
    if (one.GetInt(CHARACTER_ID) != hero) continue;
    // The folk's results follow from hero, type and event alone, so they are the same on each call
    // and nothing stored for them is read. Level 20 with luck 10 gives highest 20 / 2 + 10 / 3 =
    // 13 and 20 * 22 + 10 = 450 points; in fishing the weight is 169 / 3 + 10 = 66 and the points
    // are 516.
    int level = one.GetInt(CHARACTER_LEVEL), luck = (hero * 37 + type * 11 + id * 53) % 23;
    int highest = level / 2 + luck / 3;
    int points = level * (12 + luck) + luck;
    if (type != EventRef::EVENT_TYPE_FISHING) return {points, highest};
    int weight = highest * highest / 3 + luck;  // of fish that the lake really holds
    return {points + weight, weight};
  }
  auto kept = world->records.Get(RecordName(HeroName(hero)));
  return {kept.GetInt(EVENT_POINTS), kept.GetInt(EVENT_HIGHEST), kept.GetBool("entered"),
          kept.GetBool("paid"), kept.GetObjects(EVENT_HISTORY)};
}

void Event::Store(int hero, const Standing& standing) const {
  // The whole standing is replaced. Change a copy from Of rather than a fresh one, or the flags
  // and the history are lost. The id is kept because Players reads it back from here.
  world->records.Put(RecordName(HeroName(hero)), {{CHARACTER_ID, hero},
                                                  {EVENT_POINTS, standing.points},
                                                  {EVENT_HIGHEST, standing.highest},
                                                  {"entered", standing.entered},
                                                  {"paid", standing.paid},
                                                  {EVENT_HISTORY, standing.history}});
}

// Reads and writes the stored standing itself, so a copy taken before this call is stale
// afterwards. With 5 points, a loss of 12 leaves 0, and a weaker result leaves the best one as it
// was.
void Event::Score(int hero, int points, int result) const {
  Standing standing = Of(hero);
  standing.points = std::max(0, standing.points + points);
  standing.highest = std::max(standing.highest, result);
  Store(hero, standing);
}

std::vector<int> Event::Players() const {
  bool ofGuilds = type == EventRef::EVENT_TYPE_GVG || type == EventRef::EVENT_TYPE_GVE;
  std::vector<int> players;
  for (const auto& one : Folk())
    if (!ofGuilds || one.Has(GUILD_ID)) players.push_back(one.GetInt(CHARACTER_ID));
  // Whoever has a standing takes part, even with 0 points. Guild progress is kept under another
  // prefix and stays out.
  for (const auto& name : world->records.Names(RecordName("hero/")))
    players.push_back(world->records.Get(name).GetInt(CHARACTER_ID));
  return players;
}

int64_t Event::CommunityPoints() const {
  int64_t points = 60'000;  // of all who are on no board
  for (int hero : Players()) points += Of(hero).points;
  return points;
}

int Event::OpenDifficulty(const ServerObject& hero) const {
  // One step above the best result, but at least half the level, so a strong newcomer needn't
  // start at 1.
  int open = std::max(Of(hero.GetInt(CHARACTER_ID)).highest + 1, hero.GetInt(CHARACTER_LEVEL) / 2);
  if (type != EventRef::EVENT_TYPE_GVE) return open;
  int interval = world->books.Variable("gveEventDifficultyIntervals").text().as_int(1);
  // Rounds up to a full interval: with 5, an open difficulty of 12 becomes 15, and 15 stays 15.
  return (open + interval - 1) / interval * interval;
}

ServerObject Event::Stats(const ServerObject& hero) const {
  int heroID = hero.GetInt(CHARACTER_ID);
  Standing own = Of(heroID);
  auto [guildRank, guildPoints] = Ranking(LeaderboardDALC::TYPE_GUILDS).RankAndValue(hero.GetInt(GUILD_ID));
  return {{EVENT_TYPE, type},
          {EVENT_ID, id},
          {EVENT_RANK, Ranking(LeaderboardDALC::TYPE_PLAYERS).RankAndValue(heroID).first},
          {EVENT_POINTS, own.points},
          {EVENT_HIGHEST, own.highest},
          {EVENT_DIFFICULTY, OpenDifficulty(hero)},
          {EVENT_GUILD_RANK, guildRank},
          {EVENT_GUILD_POINTS, guildPoints},
          {EVENT_START_ZONE, TierOfHero(hero)},
          {INVASION_EVENT_COMMUNITY_POINTS, CommunityPoints()}};
}

// ---- boards

bool Event::RanksByPoints() const { return record.attribute("type").value() == std::string_view("points"); }

Board Event::Ranking(int boardType, int guild) const {
  Board board;
  if (boardType == LeaderboardDALC::TYPE_GUILDS) {
    for (const Guild& each : Guild::All(*world)) {
      int points = 0;
      // Guilds are ranked by the sum of their members' points, also in events that rank heroes by
      // their best result.
      for (const auto& member : each.members) points += Of(member.id).points;
      board.Add(each, points);
    }
    return board;
  }
  for (int player : Players()) {
    auto hero = world->HeroRecord(player);
    // A player without a hero record has nothing to show on the board and is left out.
    if (hero.Empty()) continue;
    if (boardType == LeaderboardDALC::TYPE_GUILD_MEMBERS && hero.GetInt(GUILD_ID) != guild) continue;
    board.Add(hero, RanksByPoints() ? Of(player).points : Of(player).highest);
  }
  return board;
}

// ---- what it costs and pays

int Event::Multiplier(int bonusID) const {
  auto bonuses = world->books[eventBooks[type - 1]].child("bonuses");
  return WithID(bonuses, bonusID).attribute("multiplier").as_int(1);
}

Stack Event::Cost(int bonusID) const {
  constexpr std::pair<const char*, int> prices[] = {{"tickets", CurrencyRef::CURRENCY_TICKETS},
                                                    {"tokens", CurrencyRef::CURRENCY_TOKENS}};
  // The first attribute that is present decides the currency, even if its value is 0; without
  // either, the price is in badges, 1 by default. Two tickets with a multiplier of 3 cost 6
  // tickets.
  for (auto [name, currency] : prices)
    if (auto price = record.attribute(name)) return Money(currency, price.as_int() * Multiplier(bonusID));
  return Money(CurrencyRef::CURRENCY_BADGES, record.attribute("badges").as_int(1) * Multiplier(bonusID));
}

Stacks Event::Loot(const ServerObject& hero) const {
  auto stats = Stats(hero);
  auto plain = record.child("rewards");
  // Each tier reached replaces the one before, so tiers have to stand in ascending order of
  // points. Below the first, the event's own rewards stay.
  for (auto tier : record.children("tier"))
    if (tier.attribute("points").as_llong() <= CommunityPoints()) plain = tier.child("rewards");
  auto book = world->books[record.attribute("book").as_string("RewardBook")];

  Stacks loot;
  auto add = [&](const Stacks& stacks) { loot.insert(loot.end(), stacks.begin(), stacks.end()); };
  // Adds up to three rewards for one measure: the segmented pool by tier, the plain table, both by
  // the hero's own value, and the guild table by the guild's.
  auto earn = [&](std::string table, int own, int ofGuild) {
    // The segmented entry is named after the table, as in ranksReward and pointsReward.
    auto pool = record.child("segmented").child((table + "Reward").c_str()).attribute("pool");
    if (pool) add(SegmentedLoot(book, pool.value(), TierOfHero(hero), own));
    add(Documents::StacksIn(RowFor(plain.child(table.c_str()), "reward", own)));
    add(Documents::StacksIn(RowFor(record.child("guildRewards").child(table.c_str()), "reward", ofGuild)));
  };
  earn("ranks", stats.GetInt(EVENT_RANK), stats.GetInt(EVENT_GUILD_RANK));
  earn("points", stats.GetInt(EVENT_POINTS), stats.GetInt(EVENT_GUILD_POINTS));
  return loot;
}

}  // namespace practice
