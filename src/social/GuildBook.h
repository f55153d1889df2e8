#pragma once
#include "items/ItemCatalogue.h"
#include "items/ItemRef.h"

namespace stelmaran {

// What a guild owns.
class GuildItemRef : public ItemRef {
 public:
  GuildItemRef(int id, const BaseBookItem& raw) : ItemRef(id, ITEM_TYPE_GUILD) { LoadDetails(raw); }
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;
};

class GuildBook : public ItemCatalogue<GuildItemRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const GuildItemRef* LookupItem(int id) { return Lookup(id); }
  static int sizeItems() { return size(); }
};

}  // namespace stelmaran
