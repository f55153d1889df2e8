#pragma once
#include <optional>

#include "net/ServerObject.h"

namespace stelmaran {

class GuildItemRef;

// How a guild has furnished its hall.
struct GuildHallData {
  static std::optional<GuildHallData> fromServerObject(const ServerObject& params);  // none without a guild

  int getCosmetic(int type) const { return size_t(type) < cosmetics.size() ? cosmetics[size_t(type)] : 0; }
  void setCosmetic(int type, int cosmetic);
  std::vector<const GuildItemRef*> getItems() const;  // those that are placed
  bool getEquipped(const GuildItemRef* item) const;

  int guildID = 0;
  std::vector<int> cosmetics;  // the chosen one of each type
  const GuildItemRef *throne = nullptr, *leftRoom = nullptr, *rightRoom = nullptr;
};

}  // namespace stelmaran
