#pragma once
#include "data/GameModifier.h"
#include "data/records/GuildBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// What a guild owns, for one of the three places of its hall.
class GuildItemRef : public ItemRef {
 public:
  enum : int { GUILD_ITEM_TYPE_THRONE = 1, GUILD_ITEM_TYPE_LEFT_ROOM, GUILD_ITEM_TYPE_RIGHT_ROOM };
  static int getGuildItemType(std::string_view name);  // in any letter case; 0 for none

  GuildItemRef(int id, const GuildBookData::Item& raw);
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;

  int guildItemType;
  std::vector<std::string> values;  // links of the objects that it brings into the hall

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::string getGuildTypeName(int type);
};

// A step of a perk; its id is the number of the rank.
class GuildPerkRankRef : public BaseRef {
 public:
  explicit GuildPerkRankRef(const GuildBookData::Rank& raw);
  const GameModifier* getFirstModifier() const { return GameModifier::getFirstModifier(modifiers); }

  GameModifiers modifiers;
  int cost;  // in guild points
};

// A bonus for all members, which the guild raises rank by rank.
class GuildPerkRef : public BaseRef {
 public:
  explicit GuildPerkRef(const GuildBookData::Perk& raw);
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;
  const GuildPerkRankRef* getPerkRank(int rank) const { return ranks.Find(rank); }

  Catalogue<GuildPerkRankRef> ranks;
};

class GuildBook : public ItemCatalogue<GuildItemRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const GuildItemRef* LookupItem(int id) { return Lookup(id); }
  static const GuildPerkRef* LookupPerk(int id) { return perks.Find(id); }
  static int sizePerks() { return perks.size(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static int sizeItems() { return size(); }

 private:
  static inline Catalogue<GuildPerkRef> perks;
};

}  // namespace stelmaran
