#pragma once
#include "items/model/ItemData.h"

namespace stelmaran {

class FusionRef;

// What a piece of craft has given and taken.
struct CraftOutcome {
  enum Tally { UNCOUNTED = -1, SPENT = 1, EARNED };  // how the publisher's events count its currencies

  explicit CraftOutcome(const ServerObject& reply);
  CraftOutcome(const ServerObject& reply, const FusionRef& fusion);  // only the book tells what that takes
  // Asks the server. The hero has the outcome before `then` hears of it.
  static void Fuse(const FusionRef& fusion, std::function<void(const CraftOutcome&)> then = {});
  void GiveToHero() const;
  void Report(std::string_view economyType, Tally tally, const ServerObject& reply) const;

  ItemData::List added, removed;
};

}  // namespace stelmaran
