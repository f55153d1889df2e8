#pragma once
#include "data/BaseRef.h"
#include "data/DateRef.h"
#include "data/XMLBook.h"

namespace stelmaran {

// A hero who stands for a position.
struct CandidateRef {
  int id = 0;
  std::string name, guild;
};

// A position to which players elect one of them.
class PlayerVotingRef : public BaseRef {
 public:
  PlayerVotingRef(int id, std::string value) : BaseRef(id), value(std::move(value)) {}

  std::string value;  // its title
  int maxVotesPerUser = 0;
  std::vector<CandidateRef> candidates;
};

// The vote that is running. No document describes one yet, so there is none.
class PlayerVotingBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress) {
    co_await XMLBook::Converted(std::move(onUpdatedProgress));
  }
  static void Clear() { positions.clear(); }

  static inline bool activeVoting = false;
  static inline std::string name;
  static inline std::optional<DateRef> dateRef;
  static inline int elegibleAccountsMinLevel = 0;
  static inline std::vector<PlayerVotingRef> positions;
};

}  // namespace stelmaran
