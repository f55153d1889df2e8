#pragma once
#include "data/records/BaseModelData.h"

namespace stelmaran {

// An offer of the guild shop, paid in guild honour.
struct GuildShopRef {
  const ItemRef* itemRef = nullptr;
  int costHonor = 0, guildLvlReq = 0;
};

// The offer as a row of the shop's list, in the quantity that it shows.
class GuildShopRefModelData : public BaseModelData {
 public:
  GuildShopRefModelData(const GuildShopRef& offer, int quantity) : guildShopRef(offer), quantity(quantity) {}
  const ItemRef* itemRef() const override { return guildShopRef.itemRef; }
  int qty() const override { return quantity; }

  const GuildShopRef& guildShopRef;

 private:
  int quantity;
};

}  // namespace stelmaran
