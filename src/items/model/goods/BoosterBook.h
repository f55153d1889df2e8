#pragma once
#include "core/util/Format.h"
#include "data/OfSession.h"
#include "data/OrderedByID.h"
#include "data/XMLBook.h"
#include "data/records/BoosterBookData.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// A pack of items and cosmetics. Its dates are those that the server told last, in whichever list.
class BoosterRef : public OrderedByID<BoosterRef> {
 public:
  using List = std::vector<const BoosterRef*>;

  explicit BoosterRef(const BoosterBookData::Booster& raw);
  // The record of the book, which takes the dates of the entry; none for a booster that doesn't exist.
  static const BoosterRef* fromServerObject(const ServerObject& params);
  static List listFromServerObjectActives(const ServerObject& reply);
  static List listFromServerObjectPassives(const ServerObject& reply);

  int id;
  ItemData::List items, cosmetics;
  mutable OfSession<std::optional<Util::DateTime>> startDate, endDate;
};

class BoosterBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const BoosterRef* Lookup(int id);
};

}  // namespace stelmaran
