#include "practice/Till.h"

#include "net/areas/CharacterDALC.h"
#include "net/areas/MerchantDALC.h"
#include "practice/Hero.h"
#include "practice/Ledger.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::MerchantDALC;

namespace {

constexpr auto offerwallRewards = "_offerwalls", openOrder = "_openOrder";
constexpr int phonePlatform = 1, orderPlatform = 7;
constexpr PastList payments{"_payments", PAYMENT_ID, PAYMENT_CREATE_DATE};
constexpr PastList offerwalls{offerwallRewards, OFFERWALL_ID, OFFERWALL_CREATE_DATE};

struct Order {
  int platform;
  std::string id;
};

// All platforms have the same.
pugi::xml_node Payments(World& world) { return world.books["PaymentBook"].child("platform"); }

void CreditPayment(World& world, ServerObject& hero, pugi::xml_node payment, const Order& order) {
  int credits = payment.attribute("credits").as_int();
  int dollars = int(std::lround(std::atof(payment.attribute("cost").value() + 1)));
  Ledger ledger(world, hero);
  ledger.Give({Money(CurrencyRef::CURRENCY_CREDITS, credits)});
  ledger.Give(Documents::StacksIn(payment));
  AddTo(hero, CHARACTER_CREDITS_PURCHASED, credits);
  AddTo(hero, CHARACTER_DOLLARS_SPENT, dollars);
  Record(world, hero, payments,
         {{PAYMENT_PLATFORM, order.platform},
          {PAYMENT_CREDITS, credits},
          {PAYMENT_DOLLARS, dollars},
          {PAYMENT_PAYMENT_ID, std::string(payment.attribute("paymentID").value())},
          {PAYMENT_ORDER_ID, order.id}});
}

// A platform without receipts: the client opens an order for a payment, by its place in the book, and
// completes it once the player has agreed. A new order replaces one that was never completed.
Reply OpenOrder(Session& s, const ServerObject& request) {
  auto payment = Payments(s.world)
                     .select_node(fmt::format("payment[{}]", int64_t(request.GetInt(PAYMENT_ID)) + 1).c_str())
                     .node();
  if (!payment.attribute("credits") && !payment.child("item")) return Refuse(Refusal::NOT_ALLOWED);
  s.hero.Put(openOrder, std::string(payment.attribute("paymentID").value()));
  return ServerObject();
}

Reply CompleteOrder(Session& s, const ServerObject&) {
  auto payment = Payments(s.world).find_child_by_attribute("paymentID", s.hero.GetText(openOrder).c_str());
  if (!payment) return Refuse(Refusal::NOT_ALLOWED);
  s.hero.Put(openOrder, std::string());
  CreditPayment(s.world, s.hero, payment, {orderPlatform, std::to_string(s.world.records.NextId())});
  return Ledger(s).WithTotals(
      ItemList(Documents::StacksIn(payment)).Put(PAYMENT_CREDITS, payment.attribute("credits").as_int()));
}

const Answers orders(stelmaran::ServerExtension::MERCHANT_DALC,
                     {{MerchantDALC::PAYMENT_STEAM_START, OpenOrder},
                      {MerchantDALC::PAYMENT_STEAM_COMPLETE, CompleteOrder}});

Reply TellInventory(Session& s, const ServerObject&) {
  return ServerObject{{ITEM_LIST, s.hero.GetObjects(CHARACTER_INVENTORY)}};
}

Reply CollectOfferwall(Session& s, const ServerObject&) {
  int total = 0;
  std::vector<ServerObject> rewards = s.hero.GetObjects(offerwallRewards), networks;
  for (auto& reward : rewards) {
    if (reward.GetBool(OFFERWALL_LOOTED)) continue;
    reward.Put(OFFERWALL_LOOTED, true);
    total += reward.GetInt(OFFERWALL_CREDITS);
    networks.push_back(
        {{"network", reward.GetText(OFFERWALL_NETWORK)}, {"credits", reward.GetInt(OFFERWALL_CREDITS)}});
  }
  s.hero.Put(offerwallRewards, rewards);
  Ledger ledger(s);
  ledger.Give({Money(CurrencyRef::CURRENCY_CREDITS, total)});
  return ledger.WithTotals({{OFFERWALL_CREDITS, total}, {OFFERWALL_NETWORK_COUNT, networks}});
}

const Answers till(stelmaran::ServerExtension::CHARACTER_DALC,
                   {{CharacterDALC::INVENTORY_CHECK, TellInventory},
                    {CharacterDALC::CHECK_OFFERWALL, CollectOfferwall},
                    {CharacterDALC::EXTRA_PLATFORM_LINK, [](auto&, auto&) { return Reply(); }}});

}  // namespace

void Record(World& world, ServerObject& hero, const PastList& list, ServerObject entry) {
  auto entries = hero.GetObjects(list.name);
  entries.push_back(entry.Put(list.idKey, world.records.NextId()).Put(list.dateKey, Date()));
  hero.Put(list.name, entries);
}

void Till::OnPost(World& world, const std::string& path, std::map<std::string, std::string> fields) {
  int hero = std::atoi(fields["hero"].c_str());
  if (path == "/receipts") TakeReceipt(world, hero, fields["product"], fields["order"]);
  if (path == "/offers") TakeOfferwallReward(world, hero, std::atoi(fields["credits"].c_str()));
}

void Till::TakeReceipt(World& world, int hero, const std::string& product, const std::string& order) {
  auto payment = Payments(world).find_child_by_attribute("paymentID", product.c_str());
  if (!payment || !world.records.Get("order/" + order).Empty()) return;
  world.records.Put("order/" + order, {{CHARACTER_ID, hero}});
  world.after(std::chrono::seconds(1), [&world, hero, payment, order] {
    world.ChangeHero(
        hero, [&](ServerObject& record) { CreditPayment(world, record, payment, {phonePlatform, order}); });
  });
}

void Till::TakeOfferwallReward(World& world, int hero, int credits) {
  world.ChangeHero(hero, [&](ServerObject& record) {
    Record(world, record, offerwalls,
           {{OFFERWALL_CREDITS, credits}, {OFFERWALL_LOOTED, false}, {OFFERWALL_NETWORK, "mediator"}});
  });
}

}  // namespace practice
