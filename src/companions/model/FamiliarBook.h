#pragma once
#include "assets/AssetDisplayRef.h"
#include "character/model/CharacterStats.h"
#include "data/GameModifier.h"
#include "data/records/FamiliarBookData.h"
#include "items/model/ItemCatalogue.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

class AbilityRef;
class FamiliarStable;
class FusionRef;
class NPCRef;

// A companion that fights beside the hero. It borrows look, abilities and modifiers from an NPC, and its
// stats are shares of the hero's.
class FamiliarRef : public ItemRef {
 public:
  FamiliarRef(int id, const FamiliarBookData::Familiar& raw);

  const NPCRef* getNPCRef() const;
  const AssetDisplayRef* displayRef() const;  // its own look, else its NPC's, else none
  GameModifiers modifiers() const;
  std::vector<const AbilityRef*> abilities() const;
  bool allowAugmentSlot(int slot) const { return std::ranges::count(disabledAugmentSlots, slot) == 0; }

  // For a hero with that total. The stable is always that of the hero who plays, with `adjust` copies more.
  int getPower(int total, int adjust = 0) const { return Stat(powerMult, total, adjust); }
  int getStamina(int total, int adjust = 0) const { return Stat(staminaMult, total, adjust); }
  int getAgility(int total, int adjust = 0) const { return Stat(agilityMult, total, adjust); }
  CharacterStats getStats(int adjust = 0) const;  // beside the hero who plays
  float getStatMultTotal() const { return powerMult + staminaMult + agilityMult; }

  void addFusionResult(const FusionRef* recipe) const { fusionResults.push_back(recipe); }
  bool isFusion() const { return !fusionResults.empty(); }  // a recipe makes it
  bool isFusionFamiliar() const { return isFusion(); }
  bool getFusionVisible() const;  // unless the hero has yet to find that recipe

  std::string npc;  // a link
  float powerMult, staminaMult, agilityMult;
  engine::Vector2 selectOffset;
  float selectScale;
  bool intro;       // walks across the title
  bool obtainable;  // the others are neither counted nor listed

  // ---- The game's own interface names these too, but nobody in the game calls them.
  float getPowerStableGain(const FamiliarStable& stable, int adjust) const {
    return Gain(powerMult, stable, adjust);
  }
  float getStaminaStableGain(const FamiliarStable& stable, int adjust) const {
    return Gain(staminaMult, stable, adjust);
  }
  float getAgilityStableGain(const FamiliarStable& stable, int adjust) const {
    return Gain(agilityMult, stable, adjust);
  }

 private:
  int Stat(float mult, int total, int adjust) const;
  float Gain(float mult, const FamiliarStable& stable, int adjust) const;

  AssetDisplayRef look;
  std::vector<int> disabledAugmentSlots;
  mutable std::vector<const FusionRef*> fusionResults;
};

// The familiars. Its counts are of the obtainable ones, and to have owned one is enough.
class FamiliarBook : public ItemCatalogue<FamiliarRef> {
 public:
  using Familiars = std::vector<const FamiliarRef*>;

  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static Familiars LookupIDs(const std::vector<int>& ids);  // without the unknown ones
  static Familiars GetCompleteFamiliarList() { return GetAll(); }
  static int GetFamiliarIdFromNPCLink(std::string_view link);  // 0 for an NPC that can't be won
  static int GetOwnedCount();
  static int GetOwnedFusionCount();
  static int GetRarityCount(const RarityRef& rarity);

  static void preloadFamiliarAssets();  // remembers the figures for the title of the next start

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<std::string> CheckAsset();
};

}  // namespace stelmaran
