#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/XMLBook.h"
#include "data/records/GuildBookData.h"

namespace stelmaran {

// A place in a guild's hall whose look the guild chooses: the floor, the banners.
class GuildHallCosmeticTypeRef : public BaseRef {
 public:
  explicit GuildHallCosmeticTypeRef(const GuildHallBookData::Type& raw);
  std::string displayName() const;
  std::optional<std::string> locationName() const;

  bool autoSelect;  // it follows another place: nobody chooses for it

 private:
  std::string displayLink, locationLink;
};

// One look of such a place. With a parent it is a part of that one's look, and goes by its name.
class GuildHallCosmeticRef : public BaseRef {
 public:
  static constexpr std::string_view GENERIC_ICON = "generic.png";
  GuildHallCosmeticRef(const GuildHallBookData::Cosmetic& raw, const GuildHallCosmeticTypeRef& typeRef);

  int type() const { return typeRef->id; }
  int frame() const { return id + 1; }  // of the hall's art
  const GuildHallCosmeticRef* parentRef() const { return parent; }
  const std::string& name() const override { return parent ? parent->name() : BaseRef::name(); }
  const std::string& desc() const override { return parent ? parent->desc() : BaseRef::desc(); }
  std::shared_ptr<const engine::Sprite> GetSpriteIcon() const override;

  const GuildHallCosmeticTypeRef* typeRef;
  bool display;  // in the guild's inventory
  int guildLvlReq;
  std::vector<std::string> objects;  // links of what it brings into the hall

 private:
  friend class GuildHallBook;
  void Init();  // once all cosmetics are there

  std::string parentType;
  const GuildHallCosmeticRef* parent = nullptr;
};

// How a guild's hall can look. What isn't there is logged.
class GuildHallBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  // Those of a type up to a guild's level, the lowest first; -1 stands for all.
  static std::vector<const GuildHallCosmeticRef*> GetOrderedCosmetics(int type, int level);
  static const GuildHallCosmeticTypeRef* LookupCosmeticType(std::string_view link);  // in any letter case
  static const GuildHallCosmeticTypeRef* LookupCosmeticTypeID(int id);
  static const GuildHallCosmeticRef* LookupCosmetic(int id, int type);
  static int sizeCosmeticTypes() { return types.size(); }

 private:
  static inline Catalogue<GuildHallCosmeticTypeRef, std::string> types;
  static inline Catalogue<GuildHallCosmeticRef, std::pair<int, int>> cosmetics;
};

}  // namespace stelmaran
