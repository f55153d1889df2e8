#pragma once
#include "items/model/goods/CurrencyBook.h"
#include "practice/Answers.h"

namespace practice {

using stelmaran::CurrencyRef;
using stelmaran::ItemRef;

inline Stack Money(int currency, int amount) { return {currency, ItemRef::ITEM_TYPE_CURRENCY, amount}; }
std::vector<ServerObject> ToList(const Stacks& stacks);  // as "ite3" holds them
Stacks FromList(const std::vector<ServerObject>& list);
ServerObject ItemList(const Stacks& stacks);  // an object with just that key: a reply, "ite4" or "ite5"
int64_t Moment();                             // now, in milliseconds

// What a hero has, kept in its record. Currencies are stacks like all else. The clock is part of it: what has
// refilled by now is there as soon as the ledger is opened.
//   Ledger ledger(session);
//   if (auto refusal = ledger.Pay({Money(CurrencyRef::CURRENCY_GOLD, 50)})) return refusal;
//   ledger.Give(loot);
//   return ledger.WithTotals(ItemList(loot));
class Ledger {
 public:
  Ledger(World& world, ServerObject& hero);
  explicit Ledger(Session& session) : Ledger(session.world, session.hero) {}

  int Count(int id, int type) const;
  bool Knows(int id, int type) const;  // an emptied stack stays
  void Set(const Stack& stack);
  void Give(const Stacks& stacks);  // experience may bring levels, each with points and full energy
  Reply Pay(const Stacks& cost);    // all of it, or nothing and the refusal that names what is short
  void GainExp(int64_t exp);

  // Energy, tickets, shards, tokens, badges and seals come back by themselves, up to a most.
  int Most(int currency) const;
  // Consumables that work for a while. One that runs already begins anew.
  void StartBoost(int consumable, int64_t milliseconds);
  void EndBoost(int consumable);
  std::vector<ServerObject> Boosts() const;  // as "cha33" holds them

  // A reply with what the client keeps count of.
  ServerObject WithTotals(ServerObject reply = {}) const;    // gold and credits
  ServerObject WithLevel(ServerObject reply = {}) const;     // level, experience and points
  ServerObject WithRefills(ServerObject reply = {}) const;   // each with its time
  ServerObject WithRotation(ServerObject reply = {}) const;  // the shop's offer of this hour
  ServerObject WholeRecord() const;                          // for a login, without the server's own keys

 private:
  struct Refill;
  static const Refill refills[];
  int64_t Interval(const Refill& refill) const;
  void CatchUp(const Refill& refill);

  World& world;
  ServerObject& hero;
};

}  // namespace practice
