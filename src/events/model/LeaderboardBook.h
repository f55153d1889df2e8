#pragma once
#include "data/BaseRef.h"
#include "data/XMLBook.h"
#include "data/records/RaidBookData.h"

namespace stelmaran {

// A board that belongs to no event. Its id is its place in the book, whatever the document says.
class LeaderboardRef : public BaseRef {
 public:
  LeaderboardRef(int id, const LeaderboardBookData::Leaderboard& raw);
  std::string value() const;  // the title of what it ranks by

 private:
  std::string valueLink;
};

class LeaderboardBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const LeaderboardRef* Lookup(int id);
};

}  // namespace stelmaran
