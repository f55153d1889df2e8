#pragma once
#include "data/GameModifier.h"
#include "data/records/EnchantBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

// One of the hero's six places for enchants; its id is its index.
class EnchantSlotRef : public BaseRef {
 public:
  explicit EnchantSlotRef(const EnchantBookData::Slot& raw);

  int levelReq;
};

// What the server may roll for an enchant: a bundle of modifiers.
class EnchantModifierRef : public BaseRef {
 public:
  explicit EnchantModifierRef(const EnchantBookData::Modifier& raw);

  const RarityRef* rarityRef;
  GameModifiers modifiers;
};

// A kind of enchants; the hero owns enchants with modifiers of their own.
class EnchantRef : public ItemRef {
 public:
  EnchantRef(int id, const EnchantBookData::Enchant& raw);

  int statsMin, statsMax, modsMin, modsMax;  // the bounds of what is rolled
  bool allowReroll;
};

class EnchantBook : public ItemCatalogue<EnchantRef> {
 public:
  using Modifiers = std::vector<const EnchantModifierRef*>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static Modifiers lookupModifiers(const std::vector<int>& ids);  // unknown ones are left out
  static const EnchantSlotRef* LookupSlot(int slot);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const EnchantRef*> enchants() { return GetAll(); }
  static std::vector<std::string> CheckAsset();  // what is missing of its icons
};

}  // namespace stelmaran
