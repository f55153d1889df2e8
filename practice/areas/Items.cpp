/*
 * Answers what a hero asks about the things he uses up and about what fills up with time. A
 * request to use a consumable is gathered in a Using, checked against the books, the hero and the
 * chest, paid through the Ledger, and then handed to the effect that belongs to the type of its
 * record. The effect changes the hero or the ledger and adds to the same reply. The other answers
 * just read the Ledger, the Chest or the hero. The start that the login hook writes is what
 * TellBoosters later reckons from.
 */
#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "practice/Chest.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Statistics.h"

using namespace stelmaran::ServerConstants;
using namespace std::chrono_literals;
using stelmaran::CharacterDALC;
using stelmaran::MerchantDALC;
using stelmaran::ServerExtension;

// What heroes use up, and what comes to them by the clock.
namespace practice {

namespace {

// An effect adds to the reply. The consumable has been taken before.
struct Using {
  Session& s;
  Ledger ledger;
  pugi::xml_node record;
  // UseVipItem replaces this and the record together, so an effect may work on another item than
  // the one that was paid. Change one without the other and BeginBoost would start one item with
  // the duration of another.
  Stack used;
  ServerObject reply;
};

void OpenChests(Using& use) {
  Stacks loot = Chest(use.s, use.used.id).Open(use.used.qty);
  use.ledger.Give(loot);
  use.reply.Put(ITEM_LIST, ToList(loot));
}

// It takes the place of those that give the same.
void BeginBoost(Using& use) {
  for (const auto& running : use.ledger.Boosts()) {
    auto other = use.s.world.books.Item(running.GetInt(ITEM_ID), ItemRef::ITEM_TYPE_CONSUMABLE);
    // A hidden boost keeps running whatever is used, and so does one whose record has another type
    // than the new one.
    bool bought = !other.attribute("hidden").as_bool() &&
                  std::string_view(other.attribute("type").value()) == use.record.attribute("type").value();
    // One modifier type in common is enough: a boost with two kinds of modifiers ends even if the
    // new one brings just one of them.
    for (auto modifier : other.children("modifier"))
      if (bought &&
          use.record.find_child_by_attribute("modifier", "type", modifier.attribute("type").value()))
        use.ledger.EndBoost(running.GetInt(ITEM_ID));
  }
  // This has to follow the loop. A boost of the same item may be running, and the loop would end
  // the new one along with it.
  use.ledger.StartBoost(use.used.id, use.record.attribute("value").as_llong());
  use.reply.Put(CHARACTER_CONSUMABLE_MODIFIERS, use.ledger.Boosts());
}

// What is sold begins the boost of its companion.
void UseVipItem(Using& use) {
  // Only the first stack of the contents counts. Without contents the item is its own boost, and
  // BeginBoost reads its own record.
  if (Stacks companion = Chest(use.s, use.used.id).Contents(); !companion.empty()) {
    use.used = companion.front();
    use.record = use.s.world.books.Item(use.used.id, use.used.type);
  }
  BeginBoost(use);
}

// The companion itself may be used after that: it isn't in the bag, but its boost runs.
bool HasBegun(const Using& use) {
  // The bag is asked as well, so a hidden consumable that the hero does own goes on to be paid for
  // and begun like the others.
  return use.record.attribute("hidden").as_bool() && !use.ledger.Count(use.used.id, use.used.type) &&
         std::ranges::any_of(use.ledger.Boosts(),
                             [&](auto& boost) { return boost.GetInt(ITEM_ID) == use.used.id; });
}

void DyeSkin(Using& use) {
  for (auto* told : {&use.s.hero, &use.reply})
    told->Put(CHARACTER_SKIN_COLOR, use.record.attribute("value").as_int());
}

void ResetStats(Using& use) { ReturnPoints(use.s.hero, use.reply); }

void GrantNewLooks(Using& use) {
  // Customize in Looks.cpp takes this same service from the hero, so the id and type in both
  // places have to stay equal.
  constexpr Stack customize{11, ItemRef::ITEM_TYPE_SERVICE};
  use.ledger.Give({customize});
  use.reply.Put(ITEM_LIST, ToList({customize}));
}

// UseConsumable has taken the item by then, and nothing else is to happen.
void JustUseUp(Using&) {}

// The keys are values of the type attribute in the records. A type without an entry is refused
// before anything is paid, so a new kind of consumable needs its line here.
const std::map<std::string_view, void (*)(Using&)> effectsOfUse{
    {"loot", OpenChests},        {"modifiers", BeginBoost}, {"vipgor", UseVipItem},
    {"skincolor", DyeSkin},      {"statreset", ResetStats}, {"customize", GrantNewLooks},
    {"customconsum", JustUseUp},
};

// Whatever can refuse stands before the effect, and the payment is the last of it. An effect has
// no way to refuse, so a new condition belongs above the payment.
Reply UseConsumable(Session& s, const ServerObject& request) {
  Stack used{request.GetInt(ITEM_ID), ItemRef::ITEM_TYPE_CONSUMABLE, request.GetInt(ITEM_QTY)};
  Using use{s, Ledger(s), s.world.books.Item(used.id, used.type), used, used.toServerObject()};
  auto effect = effectsOfUse.find(use.record.attribute("type").value());
  if (effect == effectsOfUse.end() || used.qty < 1) return Refuse(Refusal::NOT_ALLOWED);
  // A record without requiredZone reads as 0 and so holds back nobody who has completed zone 0 or
  // more.
  if (use.record.attribute("requiredZone").as_int() > s.hero.GetInt(CHARACTER_ZONE_COMPLETED))
    return Refuse(Refusal::NOT_FOR_THIS_HERO_YET);
  // Asked before the payment, or the hero would lose his chests and get nothing for them.
  if (effect->second == OpenChests && !Chest(s, used.id).Holds(used.qty))
    return Refuse(Refusal::HOLDS_NOTHING);
  // This must come before the payment: the hero has none of the item in his bag, so he would be
  // told that he has too few.
  if (HasBegun(use)) return use.reply.Put(CHARACTER_CONSUMABLE_MODIFIERS, use.ledger.Boosts());
  if (use.ledger.Pay({used})) return Refuse(Refusal::TOO_FEW_OF_IT);
  // It counts pieces and not requests: three used at once pass 3. The local stack is meant, since
  // the effect may replace the one in use.
  CountUp(s.hero, CHARACTER_CONSUMABLES_USED, used.qty);
  effect->second(use);
  return use.reply;
}

Reply TellContents(Session& s, const ServerObject& request) {
  if (request.GetInt(ITEM_TYPE) != ItemRef::ITEM_TYPE_CONSUMABLE) return Refuse(Refusal::HOLDS_NOTHING);
  Stacks contents = Chest(s, request.GetInt(ITEM_ID)).Contents();
  return contents.empty() ? Refuse(Refusal::HOLDS_NOTHING) : ItemList(contents);
}

Reply TellRotation(Session& s, const ServerObject&) { return Ledger(s).WithRotation(); }
Reply TellRefills(Session& s, const ServerObject&) { return Ledger(s).WithRefills(); }
Reply TellMoney(Session& s, const ServerObject&) { return Ledger(s).WithTotals(); }
Reply TellEnergy(Session& s, const ServerObject&) {
  int energy = Ledger(s).Count(CurrencyRef::CURRENCY_ENERGY, ItemRef::ITEM_TYPE_CURRENCY);
  return ServerObject{{CHARACTER_CURRENT_ENERGY, energy}};
}

// The traveller's booster is on offer for three days, from a login of a hero of the fourth level: a newcomer
// has enough to learn, and nobody wants an offer after a defeat.
constexpr auto boosterSince = "_boosterSince";
const HeroHook boosterBegins{HeroHook::EachLogin, [](World&, ServerObject& hero) {
                               constexpr int fromLevel = 4;
                               // The start is written once, so later logins don't prolong the
                               // offer. Moment() is in milliseconds and the start is kept in
                               // seconds, as TellBoosters reads it.
                               if (hero.GetInt(CHARACTER_LEVEL) >= fromLevel && !hero.Has(boosterSince))
                                 hero.Put(boosterSince, Moment() / 1000);
                             }};

// An ended one is never active: its client would ask again every second.
Reply TellBoosters(Session& s, const ServerObject&) {
  constexpr int traveller = 1;
  const std::vector<ServerObject> none;
  if (!s.hero.Has(boosterSince)) return ServerObject{{ACTIVE_BOOSTERS, none}, {PASSIVE_BOOSTERS, none}};
  // Both ends follow from the stored second: a start on Monday at noon ends on Thursday at noon,
  // whenever the hero asks.
  std::chrono::system_clock::time_point start(std::chrono::seconds(s.hero.GetLong(boosterSince))),
      end = start + 72h;
  ServerObject booster{
      {BOOSTER_ID, traveller}, {BOOSTER_START_DATE, Date(start)}, {BOOSTER_END_DATE, Date(end)}};
  // The two seconds are a margin: with 3 seconds left it is still active, with 2 or fewer it is
  // told as passive.
  bool runs = engine::WallClock::Now() + 2s < end;
  const std::vector<ServerObject> one{booster};
  return ServerObject{{ACTIVE_BOOSTERS, runs ? one : none}, {PASSIVE_BOOSTERS, runs ? none : one}};
}

const Answers itemsInHand(ServerExtension::CHARACTER_DALC,
                          {{CharacterDALC::USE_CONSUMABLE, UseConsumable},
                           {CharacterDALC::UPDATE_SHOP_ROTATION, TellRotation},
                           {CharacterDALC::UPDATE_TIMERS, TellRefills},
                           {CharacterDALC::UPDATE, TellRefills},
                           {CharacterDALC::UPDATE_CURRENCIES, TellMoney},
                           {CharacterDALC::UPDATE_ENERGY, TellEnergy},
                           {CharacterDALC::REQUEST_CURRENT_BOOSTERS, TellBoosters}});
const Answers itemContents(ServerExtension::MERCHANT_DALC, {{MerchantDALC::ITEM_CONTENTS, TellContents}});

}  // namespace

}  // namespace practice
