/*
 * Reads the boarded familiars from a server object into quantities by id, and describes a stack of
 * familiars as JSON.
 */
#include "companions/FamiliarStable.h"

#include "items/ItemRef.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::shared_ptr<FamiliarStable> FamiliarStable::fromServerObject(const ServerObject& params) {
  auto stable = std::make_shared<FamiliarStable>();
  // Assignment, not addition: if an id came twice, with 2 and then 5, the quantity would be 5.
  for (const auto& familiar : params.GetObjects(FAMILIARS))
    stable->familiars[familiar.GetInt(FAMILIAR_ID)] = familiar.GetInt(FAMILIAR_QTY);
  return stable;
}

Json FamiliarStable::familiarToStat(const ItemData& stack) const {
  auto* familiar = stack.itemRef();
  return {{"familiar_id", familiar->id},  {"familiar_name", familiar->statName()},
          {"quantity", stack.qty()},      {"upgrade_level", familiar->rank},
          {"rarity", familiar->rarity()}, {"is_stabled", getFamiliarQty(familiar->id) > 0}};
}

}  // namespace stelmaran
