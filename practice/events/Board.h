#pragma once
#include "practice/World.h"

namespace practice {

struct Guild;

// Heroes or guilds by a value, the highest first. Of equals the earlier one leads; without a value nobody is
// on it.
class Board {
 public:
  void Add(const ServerObject& hero, int value);
  void Add(const Guild& guild, int value);

  std::pair<int, int> RankAndValue(int id) const;  // both 0 for who isn't on it
  std::vector<ServerObject> Rows() const;          // as "lea4" holds them

 private:
  struct Place {
    int id, value;
    ServerObject who;
  };
  void Insert(Place place);

  std::vector<Place> places;
};

}  // namespace practice
