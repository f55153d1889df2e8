#pragma once
#include <deque>

#include "data/GameModifier.h"
#include "data/XMLBook.h"
#include "data/records/BrawlBookData.h"
#include "events/model/SummonedRef.h"

namespace stelmaran {

class BrawlRef;
class BrawlTierRef;
class MusicRef;
class RarityRef;

// A difficulty that all brawls share.
class BrawlDifficultyRef : public BaseRef {
 public:
  explicit BrawlDifficultyRef(const BrawlBookData::Difficulty& raw);
  std::string coloredName() const;

  int seals;
  const RarityRef* rarity;
  GameModifiers modifiers;
};

// A difficulty as one tier of a brawl offers it. It has the id of the shared one.
class BrawlTierDifficultyRef : public BaseRef {
 public:
  BrawlTierDifficultyRef(const BrawlDifficultyRef* shared, const BrawlTierRef* tier, const BrawlRef* brawl)
      : BaseRef(shared->id), difficultyRef(shared), tierRef(tier), brawlRef(brawl) {}

  const BrawlDifficultyRef* difficultyRef;
  const BrawlTierRef* tierRef;
  const BrawlRef* brawlRef;
};

// One step of a brawl's strength, which opens with a zone of the campaign.
class BrawlTierRef : public BaseRef {
 public:
  BrawlTierRef(const BrawlBookData::Tier& raw, const BrawlRef* brawl);
  BrawlTierRef(const BrawlTierRef&) = delete;  // its difficulties point at it

  bool requirementsMet() const;
  const BrawlTierDifficultyRef* getDifficulty(int difficultyID) const;
  std::string title() const;  // "Tier 2"

  const BrawlRef* brawlRef;
  int zoneCompleteReq;
  std::vector<BrawlTierDifficultyRef> difficulties;
};

// A fight that several players take on together. A tier without a known difficulty is left out.
class BrawlRef : public SummonedRef {
 public:
  explicit BrawlRef(const BrawlBookData::Brawl& raw);

  bool requirementsMet() const { return !openTiers().empty(); }
  std::vector<const BrawlTierRef*> openTiers() const;
  const BrawlTierRef* getTier(int tierID) const;
  const BrawlTierRef* getFirstTier() const { return tiers.empty() ? nullptr : &tiers.front(); }
  std::string battleBGURL() const;  // one of its places, drawn anew each time

  const MusicRef* battleMusic;
  int slots;
  std::deque<BrawlTierRef> tiers;

 private:
  std::vector<std::string> battleBGs;
};

class BrawlBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const BrawlRef* Lookup(int id);
  static const BrawlDifficultyRef* LookupDifficultyLink(std::string_view link);
  static const BrawlRef* GetFirstBrawl();  // of the document
  static int size();
  // Those with a tier that is open to the hero, by their ids; none whose id is above the book's size.
  static std::vector<const BrawlRef*> GetOpenBrawls();
};

}  // namespace stelmaran
