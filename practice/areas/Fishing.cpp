// The lake: what bites and what is landed, the shop and the daily worms.
#include "core/util/Format.h"
#include "events/model/EventRef.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Scenes.h"
#include "practice/SetUp.h"
#include "practice/events/Event.h"
#include "world/model/fishing/InstanceFishingData.h"
#include "world/town/InstanceExtension.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

constexpr auto nextBiteKey = "_fishNextBite";  // its position in the book; below 0 luck decides
// Being negative, nothingBites matches no position, so Catchable gives an empty node for it.
constexpr int nothingBites = -1, willowRod = 18, cork = 1, earthworm = 1;

// Positions count from 0: for 2 the test sees 2, 1 and 0, and the third child is returned. Too
// high or negative a position gives an empty node.
pugi::xml_node NthChild(pugi::xml_node parent, int position) {
  for (auto child : parent.children())
    if (position-- == 0) return child;
  return {};
}

pugi::xml_node Catchable(World& world, int position) {
  return NthChild(world.books["FishingBook"].child("items"), position);
}

Stack Seashells(World& world, int count) {
  // The book says which item serves as the shells, and its quantity there is replaced by the
  // count.
  Stack shells = Documents::StackOf(world.books.Variable("fishingShopItem"));
  shells.qty = count;
  return shells;
}

std::optional<Event> RunningContest(World& world) {
  return Event::Current(world, EventRef::EVENT_TYPE_FISHING);
}

// ---- on the pier. Every request is echoed to the room, whatever is wrong with it.

Reply Echo(Session& s, int message, int state, ServerObject news = {}) {
  // With no rod out the record stays without a state, so a stray request can't prepare a cast.
  if (s.fishing.Has(FISHING_ROD_ID)) s.fishing.Put(FISHING_STATE, state);
  TellScene(s, message, std::move(news));
  return {};
}

Reply TakeOutRod(Session& s, const ServerObject& request) {
  s.tile = request.GetInt(INSTANCE_TILE_ID);
  // The whole record is replaced, which drops whatever was on the hook before.
  s.fishing = {{INSTANCE_TILE_ID, s.tile},
               {INSTANCE_FLIPPED, request.GetBool(INSTANCE_FLIPPED)},
               {FISHING_STATE, int(InstanceFishingData::STATE_IDLE)},
               {FISHING_DISTANCE, 0},
               {FISHING_ITEM_ID, nothingBites}};
  // Taken as the client names them. Cast checks that the hero has the rod and the bobber and pays
  // for the bait.
  for (auto key : {FISHING_ROD_ID, FISHING_BOBBER_ID, FISHING_BAIT_ID})
    s.fishing.Put(key, request.GetInt(key));
  return Echo(s, InstanceExtension::FISHING_START, InstanceFishingData::STATE_IDLE, s.fishing);
}

// The sum of what rod, bobber and bait add.
float TackleBonus(Session& s, std::string_view type) {
  // Callers use the sum as a share on top of 1: a rod with 0.1 and a bait with 0.05 make a factor
  // of 1.15.
  float total = 0;
  for (auto [key, itemType] : {std::pair{FISHING_ROD_ID, ItemRef::ITEM_TYPE_EQUIPMENT},
                               {FISHING_BOBBER_ID, ItemRef::ITEM_TYPE_BOBBER},
                               {FISHING_BAIT_ID, ItemRef::ITEM_TYPE_BAIT}})
    for (auto modifier : s.world.books.Item(s.fishing.GetInt(key), itemType).children("modifier"))
      if (modifier.attribute("type").value() == type) total += modifier.attribute("value").as_float();
  return total;
}

// Rare fish keep far from the shore. A hero's first cast hooks the minnow.
int DrawBite(Session& s, float farness) {
  if (int promised = s.hero.GetInt(nextBiteKey); promised >= 0) {
    // Set below 0 at once, so a promise holds for a single cast. Position 0 is a promise too, of
    // the first item.
    s.hero.Put(nextBiteKey, -1);
    return promised;
  }
  std::vector<float> odds;
  for (auto item : s.world.books["FishingBook"].child("items").children()) {
    float perc = item.attribute("perc").as_float();
    // An item counts as rare if it has a bar and a perc under 0.2. The others keep their perc at
    // any distance and with any tackle.
    bool rare = item.attribute("bar") && perc < 0.2f;
    // A perc of 0.1 becomes 0.04 at farness 0 and 0.2 at farness 1. A fishingfind of 0.5 would
    // raise that 0.2 to 0.3.
    odds.push_back(rare ? perc * (0.4f + 1.6f * farness) * (1 + TackleBonus(s, "fishingfind")) : perc);
  }
  // The odds are weights and need not add up to 1. The index drawn is the item's position for
  // Catchable, since both go through the same children.
  return std::discrete_distribution<int>(odds.begin(), odds.end())(s.world.random);
}

Reply Cast(Session& s, const ServerObject& request) {
  int shortest = s.world.books.Variable("fishingDistanceMin").text().as_int();
  float usual = s.world.books.Variable("fishingDistanceMax").text().as_float();
  // With a usual 200 and a bonus of 0.15 the longest cast is 230. Rounding keeps a float just
  // below the whole number from losing one.
  int longest = int(std::round(usual * (1 + TackleBonus(s, "fishingmaxdistance"))));
  int distance = std::clamp(request.GetInt(FISHING_DISTANCE), shortest, longest);

  Ledger ledger(s);
  // The payment for the bait comes last in the chain, so no worm is lost when the state, the
  // contest or the tackle is wrong. The cast is still echoed, with nothing on the hook.
  bool mayFish = s.fishing.GetInt(FISHING_STATE) == InstanceFishingData::STATE_CASTING &&
                 RunningContest(s.world) &&
                 ledger.Count(s.fishing.GetInt(FISHING_ROD_ID), ItemRef::ITEM_TYPE_EQUIPMENT) &&
                 ledger.Count(s.fishing.GetInt(FISHING_BOBBER_ID), ItemRef::ITEM_TYPE_BOBBER) &&
                 !ledger.Pay({{s.fishing.GetInt(FISHING_BAIT_ID), ItemRef::ITEM_TYPE_BAIT, 1}});
  // Measured against the usual distance and not the longest, so better tackle can take farness
  // above 1: 230 of 200 is 1.15.
  int bite = mayFish ? DrawBite(s, float(distance) / usual) : nothingBites;
  // Kept for Land, which reads the catch from here and not from its request.
  s.fishing.Put(FISHING_DISTANCE, distance).Put(FISHING_ITEM_ID, bite);
  return Echo(s, InstanceExtension::FISHING_CAST, InstanceFishingData::STATE_CAST,
              {{FISHING_DISTANCE, distance}, {FISHING_ITEM_ID, bite}});
}

bool Lands(Session& s, pugi::xml_node hooked, int band) {
  // What has no bar lands without a struggle. An empty node has none either, and comes out as
  // false.
  if (!hooked.attribute("bar")) return bool(hooked);
  if (s.fishing.GetInt(FISHING_STATE) != InstanceFishingData::STATE_CATCHING) return false;
  auto bars = s.world.books["FishingBook"].child("bars");
  auto bar = bars.find_child_by_attribute("link", hooked.attribute("bar").value());
  // The request names the band and the book its chance. A band that isn't there has a chance of 0.
  return s.world.random.Fraction() < NthChild(bar, band).attribute("chance").as_float();
}

// Whatever is on the hook is traded for seashells. Fish are also weighed, in tenths of a pound.
Reply Land(Session& s, const ServerObject& request) {
  // With no cast before it, Land finds nothing on the hook.
  int position = s.fishing.Has(FISHING_ITEM_ID) ? s.fishing.GetInt(FISHING_ITEM_ID) : nothingBites;
  auto hooked = Catchable(s.world, position);
  bool landed = Lands(s, hooked, request.GetInt(FISHING_CHANCE_ID));
  int weight = 0;
  Stacks won;
  if (landed) won = {Seashells(s.world, hooked.attribute("shells").as_int())};
  if (landed && hooked.attribute("weight")) {
    // Between 0.6 and 1.4 times the weight in the book, cut to a whole number: for 50, a fraction
    // of 0 gives 30 and one of 0.5 gives 50.
    weight = int(hooked.attribute("weight").as_float() * (0.6f + 0.8f * s.world.random.Fraction()));
    // The contest may have ended since the cast. The shells are still given, and no score is kept.
    if (auto contest = RunningContest(s.world)) contest->Score(s.heroID(), weight, weight);
    auto kind = s.world.books.Item(hooked.attribute("id").as_int(), ItemRef::ITEM_TYPE_FISH);
    // One deed for fish in general and one for this kind.
    for (auto deed : {"fish", kind.attribute("link").value()}) Deed::Tell(s.world, s.hero, deed);
  }
  Ledger(s).Give(won);
  // Cleared whether it landed or not, so one cast can't be landed twice, and the rod has to be
  // taken out again before the next.
  s.fishing = {};
  TellScene(
      s, InstanceExtension::FISHING_CATCH,
      ItemList(won).Put(FISHING_ITEM_ID, position).Put(FISHING_SUCCESS, landed).Put(FISHING_WEIGHT, weight));
  return {};
}

Reply PackUp(Session& s, const ServerObject&) {
  s.fishing = {};
  TellScene(s, InstanceExtension::FISHING_END);
  return {};
}

// Message and state are template arguments so that each pair makes a plain function that fits the
// table of answers.
template <int message, int state>
Reply GoOn(Session& s, const ServerObject&) {
  return Echo(s, message, state);
}

// A catch with a bar goes through these in order: start, casting, cast, catching, catch. Cast asks
// for the casting state and Lands for the catching one.
const Answers pier(ServerExtension::INSTANCE_EXTENSION,
                   {{InstanceExtension::FISHING_START, TakeOutRod},
                    {InstanceExtension::FISHING_CASTING,
                     GoOn<InstanceExtension::FISHING_CASTING, InstanceFishingData::STATE_CASTING>},
                    {InstanceExtension::FISHING_CAST, Cast},
                    {InstanceExtension::FISHING_CATCHING,
                     GoOn<InstanceExtension::FISHING_CATCHING, InstanceFishingData::STATE_CATCHING>},
                    {InstanceExtension::FISHING_CATCH, Land},
                    {InstanceExtension::FISHING_END, PackUp}});

// "bite 2": the hero's next cast hooks what stands at that position of the book.
void PromiseBite(World&, ServerObject& hero, SetUp::Words words) {
  // Without a number at throws. A negative number leaves the next cast to luck.
  hero.Put(nextBiteKey, SetUp::Numbers(words).at(0));
}
const SetUp biteWord{"bite", PromiseBite};

// ---- the hut

Reply SellTackle(Session& s, const ServerObject& request) {
  // A ceiling on the factor by which quantity and cost are multiplied below.
  constexpr int mostAtOnce = 1000;
  // The wares of all tabs form one list, and the request names a place in it, counted from 0.
  auto wares = s.world.books["FishingShopBook"].select_nodes("tabs/tab/item");
  // A negative number turns into a huge one here and is caught by the size check.
  auto number = size_t(request.GetInt(ITEM_ID));
  int purchases = request.GetInt(ITEM_QTY);
  if (number >= wares.size() || purchases < 1 || purchases > mostAtOnce) return Refuse(Refusal::NOT_ALLOWED);
  Stack bought = Documents::StackOf(wares[number].node());
  // Quantity and cost grow alike: a ware of 5 for 20 shells, bought 3 times, gives 15 for 60.
  bought.qty *= purchases;
  Stack price = Seashells(s.world, wares[number].node().attribute("cost").as_int() * purchases);
  Ledger ledger(s);
  if (ledger.Pay({price})) return Refuse(ErrorCode::NOT_ENOUGH_SEASHELLS);
  ledger.Give({bought});
  return ServerObject{{ITEM_ADDED, ItemList({bought})}, {ITEM_REMOVED, ItemList({price})}};
}

// Who is too young to fish goes away with nothing, and his gift waits: the day doesn't count as taken.
Reply GiveWorms(Session& s, const ServerObject&) {
  if (s.hero.GetInt(CHARACTER_LEVEL) < s.world.books.OpeningLevel("fishing"))
    return ServerObject{{CHARACTER_DAILY_FISHING_DATE, s.hero.GetText(CHARACTER_DAILY_FISHING_DATE)}};
  // Whole days are compared, not hours: a gift taken at 23:50 doesn't stand in the way of one at
  // 00:10. A date that can't be read falls back to the clock's zero, so a hero without one gets
  // the gift.
  auto day = [](const std::string& date) {
    return floor<std::chrono::days>(Util::GetDateFromString(date).value_or(Util::DateTime()));
  };
  if (day(s.hero.GetText(CHARACTER_DAILY_FISHING_DATE)) >= day(Date()))
    return Refuse(ErrorCode::ALREADY_PURCHASED);
  s.hero.Put(CHARACTER_DAILY_FISHING_DATE, Date());
  Ledger ledger(s);
  Stacks gift{{earthworm, ItemRef::ITEM_TYPE_BAIT, 10}};
  // The worms come each day, but rod and cork just to a hero who has none of that very kind.
  for (Stack first :
       {Stack{willowRod, ItemRef::ITEM_TYPE_EQUIPMENT, 1}, {cork, ItemRef::ITEM_TYPE_BOBBER, 1}})
    if (!ledger.Count(first.id, first.type)) gift.push_back(first);
  ledger.Give(gift);
  return ledger.WithTotals(ItemList(gift)).Put(CHARACTER_DAILY_FISHING_DATE, Date());
}

// The shop and the daily gift are asked for under different extensions, hence two tables.
const Answers hut(ServerExtension::FISHING_DALC, {{FishingDALC::ITEM_PURCHASE, SellTackle}});
const Answers worms(ServerExtension::CHARACTER_DALC, {{CharacterDALC::DAILY_FISHING_REWARD, GiveWorms}});

}  // namespace

}  // namespace practice
