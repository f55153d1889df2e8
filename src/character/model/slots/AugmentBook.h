#pragma once
#include "data/GameModifier.h"
#include "data/records/AugmentBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// How strong a modifier of an augment is at one rank.
class AugmentModifierRankRef : public BaseRef {
 public:
  explicit AugmentModifierRankRef(const AugmentBookData::Rank& raw);

  GameModifiers modifiers;
};

// What the server may roll for an augment. A rank is a place in its list, never a record's id.
class AugmentModifierRef : public BaseRef {
 public:
  using List = std::vector<const AugmentModifierRef*>;

  explicit AugmentModifierRef(const AugmentBookData::Modifier& raw);
  const AugmentModifierRankRef* getRank(int rank) const;
  const AugmentModifierRankRef* getFirstModifier() const { return getRank(0); }
  GameModifiers getRankModifiers(int rank) const;  // those of the first for a rank that it hasn't

  const RarityRef* rarityRef;
  std::vector<AugmentModifierRankRef> ranks;
};

// Decides which slots of a familiar an augment fits, and what can be rolled for it.
class AugmentTypeRef : public BaseRef {
 public:
  enum : int {
    AUGMENT_TYPE_PUMP,
    AUGMENT_TYPE_LINING,
    AUGMENT_TYPE_STIMULATOR,
    AUGMENT_TYPE_CHIP,
    AUGMENT_TYPE_COUNT,
  };

  explicit AugmentTypeRef(const AugmentBookData::Type& raw);
  static std::string GetName(int typeID);
  const std::string& name() const override { return typeName = GetName(id); }

  const AugmentModifierRef* getModifier(int modifierID) const { return pool.Find(modifierID); }
  AugmentModifierRef::List modifiers() const;
  AugmentModifierRef::List getRarityModifiers(int rarityID) const;

 private:
  Catalogue<AugmentModifierRef> pool;
  mutable std::string typeName;
};

// One of a familiar's six places for augments; its id is its index.
class AugmentSlotRef : public BaseRef {
 public:
  explicit AugmentSlotRef(const AugmentBookData::Slot& raw);

  const AugmentTypeRef* typeRef;  // never none
  int levelReq;
};

// A kind of augments, which make familiars stronger.
class AugmentRef : public ItemRef {
 public:
  AugmentRef(int id, const BaseBookItem& raw);
  int subtype() const override { return typeRef ? typeRef->id : 0; }

  const AugmentTypeRef* typeRef;       // none only for one that isn't in the book
  AugmentModifierRef::List modifiers;  // those of its type that have its rarity
  int mods = 0;
};

class AugmentBook : public ItemCatalogue<AugmentRef> {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const AugmentSlotRef* LookupSlot(int slot);
  static const AugmentTypeRef* LookupTypeLink(std::optional<std::string_view> link);
  static AugmentModifierRef::List LookupModifiers(const AugmentTypeRef& type, const std::vector<int>& ids);
  static std::vector<const AugmentSlotRef*> GetTypeSlots(int typeID);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static const Catalogue<AugmentTypeRef>& GetTypes();
};

}  // namespace stelmaran
