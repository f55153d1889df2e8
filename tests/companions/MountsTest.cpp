/*
 * Checks how a mount gets its stats and modifiers, and how a hero's collection of mounts keeps
 * them. The book supplies the total for each rank and tier of a rarity, and the roll of the single
 * mount says how that total is shared among the three stats. The collection finds its mounts by
 * their uid and changes them in place, so pointers to them and listeners on them stay good.
 */
#include "companions/model/Mounts.h"

#include <gmock/gmock.h>

#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

using Modifiers = std::vector<int>;

struct MountsTest : testing::Test {
  void SetUp() override {
    // Rank 1 has just the first tier, which gives the stats test a missing one. The first mount
    // mixes modifier and modifiers elements, and the second writes its rarity in lower case.
    Convert<&XMLBook::mountBook>(MountBook::Init, R"(<data>
      <rarities><rarity link="Rare">
        <rank id="0"><tier id="1" stats="100"/><tier id="2" stats="10"/><tier id="3" stats="9"/></rank>
        <rank id="1"><tier id="1" stats="200"/></rank>
      </rarity></rarities>
      <modifiers><modifier id="3"><modifier type="critchance" value="3"/></modifier>
                 <modifier id="5"><modifier type="critchance" value="5"/></modifier></modifiers>
      <mounts><mount id="1" rarity="Rare" cosmetic="0"><modifiers value="2"/><modifier value="1"/><modifiers value="4"/></mount>
              <mount id="2" rarity="rare" hideFoot="yes"/><mount id="3" hideFoot="TRUE"/></mounts>
    </data>)");
  }
  static std::shared_ptr<MountData> Mount(int64_t uid, std::array<float, 3> shares, int rank = 0) {
    return std::make_shared<MountData>(uid, MountBook::Lookup(1),
                                       MountRoll{shares[0], shares[1], shares[2], {}, rank});
  }
};

TEST_F(MountsTest, TheStatsAlwaysAddUpToThoseOfTheRarity) {
  struct Case {
    std::array<float, 3> shares;
    int rank, tier;
    CharacterStats stats;
  };
  for (const Case& c : {Case{{0.5f, 0.3f, 0.2f}, 0, 1, {50, 30, 20}},
                        {{0.25f, 0.25f, 0.5f}, 0, 2, {2, 2, 6}},  // halves go to the even number
                        {{0.5f, 0.5f, 0}, 0, 3, {5, 4, 0}},  // and what is missing to the highest, or power
                        {{0.5f, 0.3f, 0.2f}, 1, 1, {100, 60, 40}},
                        {{0.5f, 0.3f, 0.2f}, 1, 2, {}},
                        {{0.5f, 0.3f, 0.2f}, 2, 1, {}}})
    EXPECT_EQ(Mount(7, c.shares, c.rank)->getStats(c.tier), c.stats) << c.rank << ' ' << c.tier;
  EXPECT_EQ(MountData::fromXML(1)->getStats(1), (CharacterStats{100, 0, 0}));
  EXPECT_EQ(Mount(7, {})->rankMax(), 1);
}

TEST_F(MountsTest, AKindHasItsOwnModifiersAndAMountThoseThatItRolled) {
  Mounts mounts(7, nullptr,
                {MountData::fromServerObject(
                    {{MOUNT_UID, int64_t{7}}, {MOUNT_ID, 1}, {MOUNT_MODIFIERS, Modifiers{5, 99, 3}}})});
  std::vector<float> values;
  for (const auto& modifier : mounts.getGameModifiers()) values.push_back(modifier->value);
  // First come the kind's own values, with the modifier element (1) ahead of the two modifiers
  // elements (2 and 4) though it is written between them. Then come the rolled ones in the order
  // of the message, 5 and 3, without the unknown 99.
  EXPECT_THAT(values, testing::ElementsAre(1, 2, 4, 5, 3));
  EXPECT_FALSE(MountBook::Lookup(2)->mountRarityRef) << "a link is taken as it is written";
  EXPECT_TRUE(!MountBook::Lookup(2)->hideFoot && MountBook::Lookup(3)->hideFoot);
}

TEST_F(MountsTest, AnOwnedMountStaysItselfWhenItIsRolledAnew) {
  Mounts mounts;
  int changes = 0, rolls = 0;
  auto mine = Mount(7, {1, 0, 0});
  mounts.OnChange.Add(&mounts, [&] { ++changes; });
  mine->CHANGE.Add(mine.get(), [&] { ++rolls; });
  // Only the first of these calls changes anything: uid 7 is taken by then, and 8 was never there.
  // So the listeners hear one change.
  mounts.addMount(mine), mounts.addMount(Mount(7, {})), mounts.removeMount(8);
  EXPECT_EQ(std::pair(changes, mounts.mounts.size()), std::pair(1, size_t{1}));
  // The new roll is copied into the mount already held, so mine shows rank 1 with all 200 in the
  // second stat. Mount 8 isn't owned, and an update doesn't add it.
  mounts.updateMount(*Mount(7, {0, 1, 0}, 1)), mounts.updateMount(*Mount(8, {}));
  EXPECT_EQ(mine->getStats(1), (CharacterStats{0, 200, 0}));
  EXPECT_EQ(std::pair(changes, rolls), std::pair(2, 1));

  mounts.setEquipped(mine.get());
  // Removing the mount that is equipped must also clear the equipped uid, or it would point to a
  // mount that is gone.
  mounts.removeMount(7);
  EXPECT_EQ(mounts.getMountEquippedUID(), 0);
  EXPECT_FALSE(mounts.getCosmeticMount(1)) << "it was only seen on a mount that was owned";
  // The second mount has no cosmetic="0", so its look is available without owning one.
  EXPECT_EQ(mounts.getCosmeticMount(2), MountBook::Lookup(2));
}

}  // namespace
