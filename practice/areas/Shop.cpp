/*
 * Sells wares for gold, credits and honour, and barters the offers of an event for its material.
 * Both ways follow the same order: find the price in the books, refuse what can't be sold, take
 * the payment from the Ledger, and only then hand over the goods and note the purchase. Ordinary
 * prices go through the rotation and the sales, while event offers are found by a running number,
 * under which the hero's purchases are counted as well.
 */
#include "data/DateRef.h"
#include "net/areas/MerchantDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"
#include "practice/Till.h"
#include "practice/areas/GuildAnswers.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::EventSalesDALC;
using stelmaran::MerchantDALC;

namespace {

// The start belongs to the time and the end doesn't, so of two sales that meet at noon just the
// later one runs at noon. If either date is missing there is no limit at all, which also holds for
// an empty node.
bool RunsNow(pugi::xml_node dated) {
  std::string now = Date();
  auto date = [&](const char* name) {
    return stelmaran::Util::GetDateFromString(dated.attribute(name).value());
  };
  auto moment = stelmaran::Util::GetDateFromString(now);
  return !date("startDate") || !date("endDate") || (date("startDate") <= moment && moment < date("endDate"));
}

// The quantity plays no part: an offer holds for any number of the ware.
bool Names(pugi::xml_node item, const Stack& ware) {
  Stack named = Documents::StackOf(item);
  return named.id == ware.id && named.type == ware.type;
}

// ---- for gold, gems and honour

float SaleMult(Session& s, const Stack& ware) {
  auto shop = s.world.books["ShopBook"];
  // The rotation id is a place in the list and is counted down over the offers: with 2, the third
  // one is compared. If the ware is in the current rotation, its factor is used alone and the
  // sales aren't asked.
  int rotation = Ledger(s).WithRotation().GetInt(CHARACTER_SHOP_ROTATION_ID);
  for (auto offer : shop.child("rotations").children("item"))
    if (rotation-- == 0 && Names(offer, ware)) return offer.attribute("mult").as_float();
  for (auto sale : shop.child("sales").children("item"))
    if (Names(sale, ware) && RunsNow(sale)) return sale.attribute("mult").as_float();
  return 1;
}

// Of one; 0 when it isn't sold for that currency.
int UnitPrice(Session& s, const Stack& ware, int currency) {
  if (currency == CurrencyRef::CURRENCY_HONOR) {
    // Honour prices come from the guild shop as they stand, without rotation or sales.
    for (auto offer : s.world.books["GuildShopBook"].children("item"))
      if (Names(offer, ware)) return offer.attribute("costHonor").as_int();
    return 0;
  }
  auto cost = currency == CurrencyRef::CURRENCY_CREDITS ? "costCredits"
              : currency == CurrencyRef::CURRENCY_GOLD  ? "costGold"
                                                        : "";
  // Halves go to the even number in the usual rounding mode: 25 at 0.5 is 12.5 and becomes 12.
  // BuyItem compares the cost exactly, so another rounding here would refuse honest purchases.
  return int(
      std::nearbyint(SaleMult(s, ware) * s.world.books.Item(ware.id, ware.type).attribute(cost).as_float()));
}

// What the hero gets for a service. A new look is paid for first, and chosen later.
Stacks Serve(Session& s, const Stack& service, ServerObject& reply) {
  static const std::map<std::string_view, int> currencies{
      {"gold", CurrencyRef::CURRENCY_GOLD},       {"energy", CurrencyRef::CURRENCY_ENERGY},
      {"tickets", CurrencyRef::CURRENCY_TICKETS}, {"shards", CurrencyRef::CURRENCY_SHARDS},
      {"tokens", CurrencyRef::CURRENCY_TOKENS},   {"badges", CurrencyRef::CURRENCY_BADGES},
      {"seals", CurrencyRef::CURRENCY_SEALS}};
  constexpr Stack quillOfRenaming{20, ItemRef::ITEM_TYPE_CONSUMABLE};
  auto record = s.world.books.Item(service.id, service.type);
  std::string_view type = record.attribute("type").value();
  // The value is for one service: 500 bought twice gives 1000 of the currency.
  if (auto found = currencies.find(type); found != currencies.end())
    return {Money(found->second, record.attribute("value").as_int() * service.qty)};
  if (type == "changename") return {quillOfRenaming};
  // Other services go to the bag as they are and are used up later, as the change of looks is by
  // Customize.
  if (type != "statreset") return {service};
  // The points go straight to the hero and the reply, so nothing is left to put in the bag.
  ReturnPoints(s.hero, reply);
  return {};
}

// Nobody has a use for a second one of what is unique, such as a schematic.
bool IsOfNoUse(Session& s, const Stack& ware) {
  // A quantity above 1 is refused even if the hero has none yet, because the second would already
  // be useless.
  return s.world.books.Item(ware.id, ware.type).attribute("unique").as_bool() &&
         (ware.qty > 1 || Ledger(s).Knows(ware.id, ware.type));
}

Reply BuyItem(Session& s, const ServerObject& request) {
  Stack ware{request.GetInt(ITEM_ID), request.GetInt(ITEM_TYPE), request.GetInt(ITEM_QTY)};
  int currency = request.GetInt(CURRENCY_ID), cost = request.GetInt(CURRENCY_COST);
  // The cost in the request has to match the one reckoned here. A ware that isn't sold for the
  // currency has price 0 and fails, as the cost must be at least 1. The product is taken in 64
  // bits: 50000 times 100000 is too much for an int and could wrap round to a cost that fits.
  if (cost < 1 || int64_t(UnitPrice(s, ware, currency)) * ware.qty != cost)
    return Refuse(Refusal::NOT_ALLOWED);
  if (currency == CurrencyRef::CURRENCY_HONOR)
    if (auto refusal = GuildAnswers::RefusePurchase(s, ware)) return refusal;
  if (IsOfNoUse(s, ware)) return Refuse(ErrorCode::ALREADY_PURCHASED);
  Ledger ledger(s);
  // The last step that may refuse. Whatever follows is already paid for.
  if (auto refusal = ledger.Pay({Money(currency, cost)})) return refusal;

  ServerObject reply{{ITEM_ID, ware.id}, {ITEM_TYPE, ware.type}};
  Stacks bought = ware.type == ItemRef::ITEM_TYPE_SERVICE ? Serve(s, ware, reply) : Stacks{ware};
  // Guild wares go to GuildAnswers::Store and not to the hero's ledger, though the reply and the
  // list of purchases name them like others.
  ware.type == ItemRef::ITEM_TYPE_GUILD ? GuildAnswers::Store(s, ware) : ledger.Give(bought);
  auto spent = currency == CurrencyRef::CURRENCY_GOLD      ? PURCHASE_GOLD_SPENT
               : currency == CurrencyRef::CURRENCY_CREDITS ? PURCHASE_CREDITS_SPENT
                                                           : PURCHASE_HONOR_SPENT;
  if (spent == PURCHASE_CREDITS_SPENT) AddTo(s.hero, CHARACTER_CREDITS_SPENT, cost);
  constexpr PastList purchases{"_purchases", PURCHASE_ID, PURCHASE_CREATE_DATE};
  Record(
      s.world, s.hero, purchases,
      {{PURCHASE_ITEM_DATA, ware.toServerObject()}, {spent, cost}, {PURCHASE_ITEMS_ADDED, ItemList(bought)}});
  return ledger.WithRotation(ledger.WithTotals(ledger.WithRefills(reply.Put(ITEM_LIST, ToList(bought)))));
}

// ---- for the material of an event

pugi::xml_node RunningSale(Session& s, const ServerObject& request) {
  auto event = WithID(s.world.books["EventSalesShopBook"], "event", request.GetInt(EVENT_ID));
  // RunsNow lets an unknown event pass, as it has no dates, but the node returned is empty then
  // too. Callers need just one test for both cases.
  return RunsNow(event) ? event : pugi::xml_node();
}

// By their running number in the whole book.
std::map<int, pugi::xml_node> OffersOf(pugi::xml_node event) {
  std::map<int, pugi::xml_node> offers;
  for (int number = 0; auto found : event.parent().select_nodes("event/tabs/tab/item")) {
    // From an item the way up leads over tab and tabs to its event.
    if (found.node().parent().parent().parent() == event) offers[number] = found.node();
    // Items of other events are counted too. If the first event has 3 offers, those of the second
    // begin at 3, so a number belongs to one offer in the whole book.
    ++number;
  }
  return offers;
}

// The count hangs on the running number. An offer put in the middle of the book moves the counts
// of all that follow to their neighbours.
std::string BoughtKey(int offer) { return fmt::format("_bartered{}", offer); }

Reply Barter(Session& s, const ServerObject& request) {
  constexpr int mostAtOnce = 1000;
  auto event = RunningSale(s, request);
  if (!event) return Refuse(ErrorCode::EVENT_NOT_ACTIVE);
  int number = request.GetInt(ITEM_ID), units = request.GetInt(ITEM_QTY);
  // A number that isn't among this event's offers yields an empty node, which the next line
  // refuses.
  auto offer = OffersOf(event)[number];
  if (!offer || units < 1 || units > mostAtOnce) return Refuse(Refusal::NOT_ALLOWED);
  int limit = offer.attribute("purchaseLimit").as_int();
  // A limit of 0 or none at all means as many as he likes. With a limit of 5 and 3 bought, another
  // 2 are fine and another 3 are refused.
  if (limit > 0 && s.hero.GetInt(BoughtKey(number)) + units > limit)
    return Refuse(Refusal::NONE_LEFT_FOR_HIM);

  Stack price{event.attribute("material").as_int(), ItemRef::ITEM_TYPE_MATERIAL,
              offer.attribute("cost").as_int() * units};
  Stack ware = Documents::StackOf(offer);
  // One unit is the whole stack of the offer: 3 units of an offer of 10 give 30 pieces, while the
  // limit counts 3. The test for unique wares comes after this, so that two units of one are
  // refused.
  ware.qty *= units;
  if (IsOfNoUse(s, ware)) return Refuse(ErrorCode::ALREADY_PURCHASED);
  Ledger ledger(s);
  if (auto refusal = ledger.Pay({price})) return refusal;
  ledger.Give({ware});
  AddTo(s.hero, BoughtKey(number), units);
  return ServerObject{{ITEM_ADDED, ItemList({ware})}, {ITEM_REMOVED, ItemList({price})}};
}

Reply TellBartered(Session& s, const ServerObject& request) {
  auto event = RunningSale(s, request);
  if (!event) return Refuse(ErrorCode::EVENT_NOT_ACTIVE);
  Stacks bought;
  // The quantity told is the number of units bought, not of pieces, so that it can be set against
  // the limit. Offers he hasn't touched are left out.
  for (auto [number, offer] : OffersOf(event))
    if (int units = s.hero.GetInt(BoughtKey(number)))
      bought.emplace_back(Documents::StackOf(offer)).qty = units;
  return ServerObject{{PURCHASES_COUNT_LIST, ItemList(bought)}};
}

// The bundle for new players is on offer from the first login.
const HeroHook firstOffer{HeroHook::EachLogin, [](World&, ServerObject& hero) {
                            // Later logins leave the date alone, or the offer would begin anew
                            // each time.
                            if (!hero.Has(CHARACTER_NBP_DATE)) hero.Put(CHARACTER_NBP_DATE, Date());
                          }};
const Answers shopCounter(stelmaran::ServerExtension::MERCHANT_DALC,
                          {{MerchantDALC::ITEM_PURCHASE, BuyItem}});
const Answers eventSales(stelmaran::ServerExtension::EVENT_SALES_DALC,
                         {{EventSalesDALC::ITEM_PURCHASE, Barter},
                          {EventSalesDALC::EVENT_REMAINING_PURCHASES, TellBartered}});

}  // namespace

}  // namespace practice
