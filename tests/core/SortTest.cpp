/*
 * Sorts four heroes by fields and by a method, in both directions, to check how names compare and
 * what becomes of ties.
 */
#include <gmock/gmock.h>

#include "core/util/Sort.h"

using namespace stelmaran;

namespace {

struct Hero {
  int level;
  std::string name;
  int Age() const { return age; }
  int age = 0;
};

TEST(SortTest, ByMembersAndStable) {
  Hero ash{2, "ash", 1}, brit{2, "Brit", 1}, eclair{1, "Éclair", 2}, fir{1, "fir", 2};
  std::vector<const Hero*> heroes{&fir, &brit, &eclair, &ash};
  using List = std::vector<const Hero*>;
  // Case and accents don't count: Éclair comes before fir and ash before Brit, though byte order
  // says the opposite.
  EXPECT_EQ(Util::SortVector(heroes, Util::ARRAY_ASCENDING, &Hero::level, &Hero::name),
            (List{&eclair, &fir, &ash, &brit}));
  EXPECT_EQ(Util::SortVector(heroes, Util::ARRAY_DESCENDING, &Hero::level, &Hero::name),
            (List{&brit, &ash, &fir, &eclair}));
  // Equal ages keep their order in heroes, even descending: fir before eclair, brit before ash.
  // Without a key nothing moves.
  EXPECT_EQ(Util::SortVector(heroes, Util::ARRAY_DESCENDING, &Hero::Age), (List{&fir, &eclair, &brit, &ash}));
  EXPECT_EQ(Util::SortVector(heroes, Util::ARRAY_DESCENDING), heroes);
}

}  // namespace
