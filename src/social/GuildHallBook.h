#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/XMLBook.h"

namespace stelmaran {

// A place in a guild's hall whose look the guild chooses: the floor, the banners.
class GuildHallCosmeticTypeRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
};

// One look of such a place.
class GuildHallCosmeticRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  int frame() const { return id + 1; }  // of the hall's art

  std::vector<std::string> objects;  // links of what it brings into the hall
};

// How a guild's hall can look. What isn't there is logged.
class GuildHallBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const GuildHallCosmeticTypeRef* LookupCosmeticType(std::string_view link);  // in any letter case
  static const GuildHallCosmeticRef* LookupCosmetic(int id, int type);

 private:
  static inline Catalogue<GuildHallCosmeticTypeRef, std::string> types;
  static inline Catalogue<GuildHallCosmeticRef, std::pair<int, int>> cosmetics;
};

}  // namespace stelmaran
