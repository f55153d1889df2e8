#pragma once
#include "data/BaseRef.h"
#include "data/Catalogue.h"
#include "data/GameModifier.h"
#include "data/XMLBook.h"
#include "data/records/FishingBookData.h"
#include "engine/motion/Easing.h"

namespace stelmaran {

class ItemRef;

// One band of a catch bar.
struct FishingBarChanceRef {
  std::string getPercString() const;  // in its colour, without the sign

  int id;      // its place in the bar's record
  float size;  // a part of the bar's width
  float perc;  // the chance of a catch, from 0 to 1
  std::string color;
};

class FishingBarRef : public BaseRef {
 public:
  explicit FishingBarRef(const FishingBookData::Bar& raw);

  std::vector<FishingBarChanceRef> chances;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const FishingBarChanceRef* getChance(int chanceID) const;
};

// Something that bites, and how it fights.
class FishingItemRef : public BaseRef {
 public:
  explicit FishingItemRef(const FishingBookData::Item& raw);
  float getRandomSpeed() const;  // in moves a second
  float getRandomDistance() const;
  float getWidth(const GameModifiers& tackle) const;
  engine::Easing GetEase() const;  // one that it doesn't know by name is drawn anew each time

  const ItemRef* itemRef;       // none when no book knows it
  const FishingBarRef* barRef;  // without one it just comes out of the water
  float time;                   // the seconds that the player has

 private:
  struct Range {
    explicit Range(RawText text);
    float min = 0, max = 0;
  };

  Range speed, distance;
  float width;
  std::string ease;
};

class FishingBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const FishingItemRef* LookupItem(int position) { return items.At(position); }  // not by its id
  static const FishingBarRef* LookupBar(RawText link) { return link ? bars.Find(*link) : nullptr; }

 private:
  static inline Catalogue<FishingBarRef, std::string> bars;
  static inline Catalogue<FishingItemRef> items;
};

}  // namespace stelmaran
