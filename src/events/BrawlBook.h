#pragma once
#include "data/BaseRef.h"
#include "data/BrawlBookData.h"
#include "data/XMLBook.h"

namespace stelmaran {

class MusicRef;

// A fight that several players take on together.
class BrawlRef : public BaseRef {
 public:
  explicit BrawlRef(const BrawlBookData::Brawl& raw);
  std::string battleBGURL() const;  // one of its places, drawn anew each time

  const MusicRef* battleMusic;
  int slots;

 private:
  std::vector<std::string> battleBGs;
};

class BrawlBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const BrawlRef* Lookup(int id);
};

}  // namespace stelmaran
