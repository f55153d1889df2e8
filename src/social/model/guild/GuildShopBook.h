#pragma once
#include "data/XMLBook.h"
#include "social/model/guild/GuildShopRef.h"

namespace stelmaran {

// What guilds buy with their honour.
class GuildShopBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static int size();
  static const GuildShopRef* Lookup(int index);
  static const GuildShopRef* LookupItem(const ItemRef* item);  // the offer of an item
};

}  // namespace stelmaran
