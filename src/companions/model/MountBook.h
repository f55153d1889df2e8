#pragma once
#include "battle/model/AbilityBook.h"
#include "character/model/CharacterStats.h"
#include "data/GameModifier.h"
#include "data/records/MountBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

class CraftUpgradeRef;

// What mounts of one rarity share: how many stats they have, by their rank and the tier of their rider.
class MountRarityRef {
 public:
  explicit MountRarityRef(const MountBookData::Rarity& raw);
  int getStats(int rank, int tier) const;  // 0 for a rank or a tier that it doesn't have
  int rankMax() const;
  const CraftUpgradeRef* getUpgradeRef(int rank) const;  // what leads on from that rank

  int modsMin, modsMax;  // how many modifiers are rolled for a new mount
  GameModifiers modifiers;

 private:
  std::map<int, std::map<int, int>> stats;  // by rank and tier
  std::map<int, std::string> upgradeLinks;
};

// A modifier that a mount may roll.
class MountModifierRef : public BaseRef {
 public:
  MountModifierRef(int id, const MountBookData::Modifier& raw);

  const RarityRef* rarityRef;
  GameModifiers modifiers;
};

// A kind of beasts to ride on.
class MountRef : public ItemRef {
 public:
  MountRef(int id, const MountBookData::Mount& raw);
  GameModifiers getGameModifiers() const;        // of its rarity, and its own
  CharacterStats getFixedStats(int tier) const;  // of a new one; none when they are rolled

  std::string asset;
  bool hideFoot;  // of the rider, on the far side
  bool rerollable;
  AbilityBook::Abilities abilities;
  const MountRarityRef* mountRarityRef;
  GameModifiers baseModifiers;                     // of every mount of this kind
  std::optional<std::array<float, 3>> statShares;  // power, stamina and agility, unless they are rolled
};

class MountBook : public ItemCatalogue<MountRef> {
 public:
  using Modifiers = std::vector<const MountModifierRef*>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const MountRarityRef* LookupRarity(std::string_view link);  // exactly as it is written
  static const MountModifierRef* LookupModifier(int id);
  static Modifiers LookupModifiers(const std::vector<int>& ids);  // without those that don't exist

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<const MountRef*> GetFullMountList() { return GetAll(); }
  static Modifiers GetRarityModifiers(const RarityRef* rarity);   // that its mounts may roll
  static std::vector<std::string> CheckAsset();  // what is missing of its figures, then of their icons
};

}  // namespace stelmaran
