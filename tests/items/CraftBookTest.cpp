/*
 * Checks which trades, rerolls, reforges and fused familiars the crafting books offer to a hero.
 * SetUp lays down rarities, materials and an empty-handed character, and each test then converts
 * the book it is about. What is visible or affordable depends on the hero's inventory, so tests
 * change quantities there and ask again.
 */
#include "crafting/model/CraftBook.h"

#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "data/RarityBook.h"
#include "device/DeviceStore.h"
#include "items/model/goods/MaterialBook.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using testing::ElementsAre;

namespace {

struct CraftBookTest : testing::Test {
  void SetUp() override {
    DeviceStore::Open("");
    GameData::instance().Init();
    // The project owns the character; the fixture keeps a plain pointer that is good for as long
    // as the project holds this one.
    hero = (Current::project().character = std::make_unique<Character>(7)).get();
    // Rarities come before materials, which name theirs by link.
    Convert<&XMLBook::rarityBook>(RarityBook::Init,
                                  R"(<data><rarity link="common"/><rarity link="rare"/></data>)");
    Convert<&XMLBook::materialBook>(MaterialBook::Init, R"(<data>
        <material id="1" rarity="common"/><material id="2" rarity="rare"/></data>)");
  }
  // The books are reached statically and outlive the fixture, so Init runs once more to keep this
  // test's entries from later ones.
  void TearDown() override { GameData::instance().Init(); }

  static std::vector<int> IDs(const CraftBook::Trades& trades) {
    std::vector<int> ids;
    for (auto* trade : trades) ids.push_back(trade->id);
    return ids;
  }

  Character* hero = nullptr;
};

TEST_F(CraftBookTest, TheSmithyOffersWhatIsItsOwnAndRevealed) {
  auto trade = [](std::string attributes, std::string more = "") {
    return "<trade " + attributes + "><result><item id='1' type='material' qty='1'/></result>" + more +
           "</trade>";
  };
  // Trades are numbered by position from 0, so the written id 9 counts for nothing. The last one,
  // number 6, yields an unknown material and appears in neither list below.
  auto book = "<data><trades>" + trade("id='9'") + trade("version='OLD'") + trade("version='old'") +
              trade("crafter='none'") + trade("", "<reveal id='2' type='material'/>") +
              trade("", "<reveal id='99' type='material'/>") +
              "<trade><result><item id='99' type='material'/></result></trade></trades></data>";
  Convert<&XMLBook::craftBook>(CraftBook::Init, book.c_str());
  // Missing are 1, as OLD hides a trade but the lower-case spelling doesn't, 3 for its crafter,
  // and 4 and 5, whose reveal items the hero doesn't have.
  EXPECT_THAT(IDs(CraftBook::availableCraftRecipes()), ElementsAre(0, 2));
  // A quantity of 0 is enough: the reveal asks whether the inventory knows the material, not
  // whether any is left.
  hero->inventory.setQty(MaterialBook::Lookup(2), 0);
  EXPECT_THAT(IDs(CraftBook::availableCraftRecipes()), ElementsAre(0, 2, 4));
  // Asking by crafter skips the version and reveal checks, so 1, 4 and 5 are back. A trade without
  // a crafter counts as NONE, while the written lower-case one, number 3, doesn't match.
  EXPECT_THAT(IDs(CraftBook::GetItemsByCrafter("NONE")), ElementsAre(0, 1, 2, 4, 5));
}

TEST_F(CraftBookTest, FindsRerollsAndReforgesByKindThenByRarity) {
  Convert<&XMLBook::craftBook>(CraftBook::Init, R"(<data>
      <reforges><reforge rarity="rare"><rank>2</rank></reforge><reforge rarity="rare"/></reforges>
      <rerolls><reroll rarity="common" itemType="mount"/><reroll rarity="rare" itemType="mount"/>
        <reroll rarity="common" itemType="material" itemSubtype="-1">
          <requirements><item id="1" type="material" qty="2"/></requirements></reroll></rerolls></data>)");
  const ItemRef &common = *MaterialBook::Lookup(1), &rare = *MaterialBook::Lookup(2);
  // Kind goes before rarity: number 0 is common as well, but it is for mounts. The rare material
  // has no reroll of its own kind and falls back to number 1 by rarity alone.
  EXPECT_EQ(CraftBook::GetItemRerollRef(common), &CraftBook::rerolls()[2]);
  EXPECT_EQ(CraftBook::GetItemRerollRef(rare), &CraftBook::rerolls()[1]);
  // Reforge 0 has the right rarity but asks for rank 2, so the search goes on to the next one.
  EXPECT_EQ(CraftBook::getItemReforgeRef(rare, &common), CraftBook::LookupReforge(1));
  EXPECT_FALSE(CraftBook::getItemReforgeRef(common, &rare));

  hero->inventory.setQty(&common, 5);
  EXPECT_TRUE(CraftBook::rerolls()[2].RequirementsMet(1));
  // Twice the listed 2 would be 4, which the 5 in hand would cover, so the argument isn't a plain
  // multiplier of the quantity.
  EXPECT_FALSE(CraftBook::rerolls()[2].RequirementsMet(2));
}

TEST_F(CraftBookTest, AFusedFamiliarHidesUntilItsSchematicIsFound) {
  Convert<&XMLBook::familiarBook>(FamiliarBook::Init, R"(<data><familiar id="1"/><familiar id="2"/></data>)");
  Convert<&XMLBook::fusionBook>(FusionBook::Init, R"(<data>
      <fusion id="40"><result><item id="2" type="familiar" qty="1"/></result></fusion></data>)");
  const FamiliarRef &wild = *FamiliarBook::Lookup(1), &fused = *FamiliarBook::Lookup(2);
  EXPECT_TRUE(fused.isFusionFamiliar() && !wild.isFusionFamiliar()) << "whatever the recipe's id";
  EXPECT_TRUE(wild.getFusionVisible() && !fused.getFusionVisible());
  // It is the fusion itself that the hero must hold, not the familiar that comes out of it.
  hero->inventory.setQty(FusionBook::GetResultFusion(&fused), 1);
  EXPECT_TRUE(fused.getFusionVisible());
}

}  // namespace
