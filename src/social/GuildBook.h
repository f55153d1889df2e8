#pragma once
#include "data/GuildBookData.h"
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// What a guild owns.
class GuildItemRef : public ItemRef {
 public:
  GuildItemRef(int id, const GuildBookData::Item& raw);
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;

  std::vector<std::string> values;  // links of the objects that it brings into the hall
};

class GuildBook : public ItemCatalogue<GuildItemRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const GuildItemRef* LookupItem(int id) { return Lookup(id); }
  static int sizeItems() { return size(); }
};

}  // namespace stelmaran
