/*
 * Reads the hero's boarded familiars from a server message and turns the number of copies into a
 * gain. Each row points to a familiar of FamiliarBook, so that book has to be loaded before a
 * message is read. FamiliarRef asks getFamiliarMult for the gain when it works out its stats.
 */
#include "companions/model/FamiliarStable.h"

#include "companions/model/FamiliarBook.h"
#include "data/VariableBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::optional<FamiliarStableData> FamiliarStableData::fromServerObject(const ServerObject& params) {
  auto* familiar = params.Has(FAMILIAR_ID) ? FamiliarBook::Lookup(params.GetInt(FAMILIAR_ID)) : nullptr;
  // A row exists only for a known familiar, which is why the getters below use familiarRef without
  // a check.
  if (!familiar) return {};
  return FamiliarStableData(*familiar, params.GetInt(FAMILIAR_QTY));
}

std::vector<FamiliarStableData> FamiliarStableData::listFromServerObject(const ServerObject& params) {
  std::vector<FamiliarStableData> rows;
  // Unknown entries are skipped, so there can be fewer rows than the server sent.
  for (const auto& entry : params.GetObjects(FAMILIARS))
    if (auto row = fromServerObject(entry)) rows.push_back(*row);
  return rows;
}

const ItemRef* FamiliarStableData::itemRef() const { return familiarRef; }
// Worked out anew at each call for the hero who plays, so it follows changes of hero and stable.
int FamiliarStableData::power() const { return familiarRef->getStats().power; }
int FamiliarStableData::stamina() const { return familiarRef->getStats().stamina; }
int FamiliarStableData::agility() const { return familiarRef->getStats().agility; }
int FamiliarStableData::id() const { return familiarRef->id; }
int FamiliarStableData::rarity() const { return familiarRef->rarity(); }

std::shared_ptr<FamiliarStable> FamiliarStable::fromServerObject(const ServerObject& params) {
  auto stable = std::make_shared<FamiliarStable>();
  stable->familiars = FamiliarStableData::listFromServerObject(params);
  return stable;
}

int FamiliarStable::getFamiliarQty(int familiarID) const {
  auto row = std::ranges::find(familiars, familiarID, &FamiliarStableData::id);
  return row == familiars.end() ? 0 : row->qty();
}

int FamiliarStable::getFamiliarQty(const ItemRef* familiar) const {
  // Ids are told apart by type here: another item may carry the same number as a boarded familiar
  // and must not count as one.
  return familiar && familiar->itemType() == ItemRef::ITEM_TYPE_FAMILIAR ? getFamiliarQty(familiar->id) : 0;
}

float FamiliarStable::getFamiliarMult(const ItemRef* familiar, int adjust) const {
  // With a bonus of 0.05 per copy, 3 copies boarded and an adjust of 1, the result is 0.2.
  return VariableBook::Get().familiarStableBonus * float(getFamiliarQty(familiar) + adjust);
}

Json FamiliarStable::familiarToStat(const ItemData& stack) const {
  auto* familiar = stack.itemRef();
  return {{"familiar_id", familiar->id},  {"familiar_name", familiar->statName()},
          {"quantity", stack.qty()},      {"upgrade_level", familiar->rank},
          {"rarity", familiar->rarity()}, {"is_stabled", getFamiliarQty(familiar) > 0}};
}

}  // namespace stelmaran
