/*
 * Tests how equipment XML becomes the EquipmentBook, and how a worn Equipment built on that book
 * counts sets, shows cosmetics and reports changes. ConvertEquipment fills the rarities and then
 * the equipment, Item looks entries up by id, and Wearing turns lists of ids into an Equipment as
 * a server reply would. The books are static, so each test converts its own content first. A test
 * that converts twice must look its items up again, which Item does on each call.
 */
#include "data/RarityBook.h"
#include "data/records/EquipmentBookData.h"
#include "data/records/RarityBookData.h"
#include "items/model/RarityRef.h"
#include "items/model/armory/ArmoryRef.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/equipment/EquipmentSetRef.h"
#include "tests/support/ConvertBook.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

// Rarities have to be in place first, because items and sets refer to them by link.
void ConvertEquipment(const std::string& content) {
  Convert<&Books::rarityBook>(RarityBook::Init, "<data><rarity link='set' textColor='00FF00'/></data>");
  Convert<&Books::equipmentBookData>(EquipmentBook::Init, ("<data>" + content + "</data>").c_str());
}

// Dereferences the result unchecked, so the id must exist; tests for absent ids call Lookup
// themselves.
const EquipmentRef& Item(int id) { return *EquipmentBook::Lookup(id); }

TEST(EquipmentBookTest, ReadsItemsWithTheirDefaults) {
  // Subtypes are numbered by position, Blade 0 and rod 1, and are matched without regard to case.
  // The second entry with id 1 is there to show that the first one stays.
  ConvertEquipment(R"(
    <subtype link="Blade" tooltip="yes"/><subtype link="rod" tooltip="TRUE"/>
    <equipment id="1" type="MainHand" power="4" stamina="2" agility="1" elemental="Water" subtypes="ROD,lost,blade"
      projectileCenter="0" projectileOffset="7">
      <asset url="rod" bodyPart="rightObject" offset="1.5,-2" genders="M,N" showHair="false"/><asset/></equipment>
    <equipment id="2" type="halo" projectileCenter="no" projectileOffset="3,x"><asset offset="a,b"/></equipment>
    <equipment id="1" type="pet"/>)");
  const EquipmentRef& rod = Item(1);
  EXPECT_EQ(rod.equipmentType(), EquipmentRef::EQUIPMENT_TYPE_MAINHAND);
  EXPECT_EQ(rod.elemental(), EquipmentRef::EQUIPMENT_ELEMENTAL_TYPE_WATER);
  EXPECT_EQ(rod.total(), 7);
  // ROD and blade are found and the unknown one is left out.
  ASSERT_EQ(rod.subtypes().size(), 2u);
  // Only TRUE switches a tooltip on; the "yes" of Blade doesn't, although Blade is among the
  // item's subtypes too.
  EXPECT_EQ(rod.getSubtypeTooltip()->id, 1);
  EXPECT_TRUE(rod.hasSubtype(0));
  EXPECT_FALSE(rod.projectileCenter());
  // A single number sets x and leaves y at 0.
  EXPECT_EQ(rod.projectileOffset(), engine::Vector2(7, 0));
  EXPECT_EQ(rod.assets()[0].offset, engine::Vector2(1.5f, -2));
  EXPECT_FALSE(rod.assets()[0].showHair);
  EXPECT_TRUE(rod.assets()[1].showHair);
  // A list of genders is matched without regard to case and refuses an empty gender, while an
  // asset without a list admits all four.
  for (auto [gender, allowed] : {std::pair{"m", true}, {"N", true}, {"F", false}, {"", false}}) {
    EXPECT_EQ(rod.assets()[0].allowGender(gender), allowed) << gender;
    EXPECT_TRUE(rod.assets()[1].allowGender(gender));
  }

  const EquipmentRef& strange = Item(2);  // stays usable
  EXPECT_EQ(strange.equipmentType(), EquipmentRef::EQUIPMENT_TYPE_NONE);
  // The default is true, and "no" isn't understood as a refusal, unlike the "0" of the rod.
  EXPECT_TRUE(strange.projectileCenter());
  // One unreadable part discards the whole offset: "3,x" gives zero for both, not 3 and 0.
  EXPECT_EQ(strange.projectileOffset(), engine::Vector2());
  EXPECT_EQ(strange.assets()[0].offset, engine::Vector2());
  EXPECT_FALSE(Equipment::canEquipItem(strange));
  EXPECT_EQ(EquipmentBook::size(), 2);
  EXPECT_FALSE(EquipmentBook::Lookup(0));
}

TEST(EquipmentBookTest, UpgradesKeepTheirOrigin) {
  // Item 1 is the origin, 2 contradicts it in type and tier, and 3 gives little but a name and a
  // modifier. This shows which values an upgrade inherits and which it may set itself.
  constexpr const char* a =
      R"(<equipment id="1" type="head" elemental="fire" name="Cap" icon="cap" tier="3" rarity="set"
    power="1" subtypes="hat"><modifier type="magicfind" value="1"/><upgrade id="2" link="forge"/></equipment>)";
  constexpr const char* b =
      R"(<equipment id="2" type="pet" power="5" tier="9"><upgrade id="3"/></equipment>)";
  constexpr const char* c =
      R"(<equipment id="3" name="Crown"><modifier type="expmult" value="2"/></equipment>)";
  std::string subtype = "<subtype link='hat'/>";
  auto ranks = [] {
    std::string text;
    for (int id : {1, 2, 3}) text += fmt::format("{}/{} ", Item(id).rank, Item(id).ranks);
    return text;
  };
  ConvertEquipment(subtype + a + b + c);
  // The rank counts the steps from the origin, and the second number is the highest rank of the
  // chain, the same for each member.
  EXPECT_EQ(ranks(), "0/2 1/2 2/2 ");
  EXPECT_EQ(Item(3).equipmentType(), EquipmentRef::EQUIPMENT_TYPE_HEAD);
  EXPECT_EQ(Item(3).elemental(), EquipmentRef::EQUIPMENT_ELEMENTAL_TYPE_FIRE);
  // The tier comes from the origin, 3, and not from the 9 of item 2 in between. The type likewise
  // skips the pet of item 2.
  EXPECT_EQ(Item(3).tier(), 3);
  EXPECT_EQ(Item(3).rarityRef()->link, "set");
  EXPECT_EQ(Item(3).icon(), "cap");
  // Name and modifiers are the item's own where it has them and inherited where it doesn't: 3 is
  // Crown, but the nameless 2 is Cap.
  EXPECT_EQ(Item(3).name(), "Crown");
  EXPECT_EQ(Item(2).name(), "Cap");
  EXPECT_EQ(Item(2).power, 5);
  EXPECT_EQ(Item(2).modifiers(), Item(1).modifiers());
  EXPECT_EQ(Item(3).modifiers()[0]->value, 2);
  EXPECT_TRUE(Item(3).subtypesMatch(Item(1)));
  EXPECT_TRUE(Item(3).isRelated(&Item(2)));
  EXPECT_FALSE(Item(3).isRelated(nullptr));
  EXPECT_EQ(EquipmentBook::GetUpgradeSource(Item(3)), &Item(2));
  EXPECT_FALSE(EquipmentBook::GetUpgradeSource(Item(1)));
  // The copy is an armory item, so its item type differs, but it carries the rank and also the
  // type and icon that item 3 had merely inherited.
  auto copy = Item(3).GetArmoryRefFromEquipmentRef();
  EXPECT_EQ(copy->itemType(), ItemRef::ITEM_TYPE_ARMORY);
  EXPECT_TRUE(copy->armoryType == EquipmentRef::EQUIPMENT_TYPE_HEAD && copy->rank == 2 &&
              copy->icon() == "cap");

  ConvertEquipment(subtype + b + c + a);  // an upgrade goes by the rank that its source has so far
  // Item 2 still has rank 0 when it makes 3 rank 1. Item 1 then makes 2 rank 1, and 3 isn't
  // counted again, so both end at 1.
  EXPECT_EQ(ranks(), "0/1 1/1 1/1 ");
}

TEST(EquipmentBookTest, RefusesCircles) {
  // A walk along upgrades or sources would not end on a circle. The link that closes one is
  // refused, as are links to unknown ids such as 99, while the items themselves stay usable.
  ConvertEquipment(R"(
    <equipment id="1" type="ring"><upgrade id="2"/><upgrade id="99"/></equipment><equipment id="2"><upgrade id="1"/></equipment>
    <equipment id="3" assetsSourceID="3" type="neck"/>
    <equipment id="4" setSourceID="5"/><equipment id="5" setSourceID="4"/><equipment id="6" setSourceID="6"/>
    <equipment id="7"><upgrade id="9"/></equipment><equipment id="8"><upgrade id="9"/></equipment>
    <equipment id="9"><upgrade id="7"/><upgrade id="10"/></equipment><equipment id="10"/>
    <equipmentset id="1"><equipment id="98"/></equipmentset>)");
  EXPECT_EQ(Item(1).getRankUpgrades(1), ItemRef::Items{&Item(2)});
  EXPECT_EQ(Item(7).getRankUpgrades(2), ItemRef::Items{&Item(10)})
      << "9 grew from 8, yet can't lead back to 7";
  // Upgrades are addressed by position. The refused way back to 7 leaves an empty place 0, so 10
  // stays at 1 and doesn't move up; callers must expect null here.
  EXPECT_TRUE(!Item(9).getUpgradeRef(0) && Item(9).getUpgradeRef(1)) << "the others keep their numbers";
  EXPECT_EQ(Item(2).equipmentType(), EquipmentRef::EQUIPMENT_TYPE_RING);
  EXPECT_FALSE(Item(1).originSource());
  EXPECT_EQ(Item(3).equipmentType(), EquipmentRef::EQUIPMENT_TYPE_NECK);
  // Items 4 and 5 name each other as the source of their set and 6 names itself, so the search
  // must give up without finding one.
  for (int id = 1; id <= 6; ++id) EXPECT_FALSE(Item(id).equipmentSet) << id;
}

TEST(EquipmentBookTest, ListsMissingPicturesOnce) {
  ConvertEquipment(R"(
    <equipment id="1" name="a" icon="lost"><asset url="gone"/><asset url="gone"/><asset/></equipment>
    <equipment id="2" name="b" icon=" "><asset url="gone"/></equipment>
    <equipment id="3" name="a" icon="lost"/>)");
  // A picture is reported under the first item that wants it, so "gone" is listed for a and not
  // again for b. A blank icon and an asset without a url count as wanting none.
  EXPECT_EQ(EquipmentBook::CheckAsset(),
            (std::vector<std::string>{"Missing Equipment Icon lost (a)", "Missing Equipment gone (a)"}));
}

// A set of four with bonuses at 2 and 4; an upgrade of a member, and an item that counts as one.
void ConvertSets() {
  ConvertEquipment(R"(
    <subtype link="blade"/><subtype link="bow"/>
    <equipment id="1" type="mainhand" subtypes="blade" power="3"><upgrade id="5"/></equipment>
    <equipment id="2" type="head" power="1" agility="4"/><equipment id="3" type="body"/><equipment id="4" type="ring"/>
    <equipment id="5" power="10"/>
    <equipment id="6" type="head" setSourceID="2"/>
    <equipment id="7" type="neck"><modifier type="setcount" value="3"/></equipment>
    <equipment id="8" type="accessory"><modifier type="setcount" value="1"/><modifier type="setcount" value="2"/></equipment>
    <equipment id="11" type="mainhand" subtypes="bow"/><equipment id="12" type="mainhand" subtypes="blade,bow"/>
    <equipment id="13" type="head"/><equipment id="20"/>
    <equipmentset id="1" name="Guard" rarity="set"><equipment id="1"/><equipment id="2"/><equipment id="3"/><equipment id="4"/>
      <bonus id="1" count="2"><modifier type="expmult" value="0.1"/></bonus><bonus id="2" count="4"/></equipmentset>)");
}

// The place in the list is the slot and 0 leaves it empty, so {1, 0, 2} fills slots 0 and 2.
// Shorter lists are padded to 8.
std::shared_ptr<Equipment> Wearing(std::vector<int> ids, std::vector<int> cosmetics = {}) {
  ids.resize(8);
  return Equipment::fromServerObject({{CHARACTER_EQUIPMENT, ids}, {CHARACTER_COSMETICS, cosmetics}});
}

TEST(EquipmentTest, CountsThePiecesOfSets) {
  ConvertSets();
  const EquipmentSetRef* set = Item(1).equipmentSet;
  ASSERT_TRUE(set);
  EXPECT_EQ(Item(6).equipmentSet, set);
  struct Case {
    const char* what;
    std::vector<int> worn;
    int count;
    size_t bonuses;
  };
  // A setcount modifier adds one piece once as many real pieces as its value are worn. Item 7
  // needs 3, so with two pieces the count stays 2, and with three it becomes 4 and unlocks the
  // second bonus. Item 8 has two modifiers that are both met at two pieces, yet gives 3 and not 4.
  for (const auto& [what, worn, count, bonuses] :
       std::vector<Case>{{"nothing", {}, 0, 0},
                         {"one", {1}, 1, 0},
                         {"two", {1, 0, 2}, 2, 1},
                         {"an upgraded one", {5, 0, 2}, 2, 1},
                         {"one that counts as a member", {1, 0, 6}, 2, 1},
                         {"too few for the modifier", {1, 0, 2, 0, 7}, 2, 1},
                         {"three and the modifier", {1, 0, 2, 3, 7}, 4, 2},
                         {"two modifiers add one", {1, 0, 2, 0, 0, 0, 8}, 3, 1}}) {
    auto equipment = Wearing(worn);
    EXPECT_EQ(equipment->getEquipmentSetCount(set), count) << what;
    EXPECT_EQ(equipment->getEquippedSetBonuses().size(), bonuses) << what;
  }
  // The worn items have no modifiers themselves, so the one found with true is the set's bonus for
  // two pieces, which false leaves out.
  EXPECT_EQ(Wearing({1, 0, 2})->getModifiers(true).size(), 1u);
  EXPECT_TRUE(Wearing({1, 0, 2})->getModifiers(false).empty());
  EXPECT_EQ(Wearing({})->getEquipmentSetCount(nullptr), 0);

  EXPECT_EQ(set->coloredName(), "<color=#00FF00>Guard</color>");
  // Colours inside the text are replaced as well, since an inner tag would win over the grey
  // around it. The tag cut off at the end must be handled without its closing bracket.
  EXPECT_EQ(set->GetEnabledColor("<color=red>a</color> <color=#12", false),
            "<color=#999999><color=#999999>a</color> <color=#999999</color>");
}

TEST(EquipmentTest, ShowsCosmeticsOfTheSameKind) {
  ConvertSets();
  // A cosmetic shows if it has the type of the worn item and shares a subtype: 12 is blade and bow
  // and covers the blade 1, but 11 is just a bow. The comparison is with the item and not the
  // slot, so head 13 covers head 2 even in the main hand. Over an empty slot nothing shows.
  for (auto [worn, cosmetic, shown] :
       {std::tuple{1, 12, 12}, {1, 11, 1}, {1, 13, 1}, {2, 13, 13}, {0, 12, 0}, {1, 0, 1}}) {
    auto* item = Wearing({worn}, {cosmetic})->getDisplaySlot(Equipment::SLOT_TYPE_MAINHAND);
    EXPECT_EQ(item ? item->id : 0, shown) << cosmetic << " over " << worn;
  }
  // Cosmetics alone make no Equipment; without the list of worn items the result is null.
  EXPECT_FALSE(Equipment::fromServerObject({{CHARACTER_COSMETICS, std::vector{1}}}));
}

TEST(EquipmentTest, TellsOfItsChanges) {
  ConvertSets();
  auto equipment = Wearing({});
  engine::Mortal listener;
  std::string heard;
  // The listeners write down slot 0 as they find it, so "(01)" means empty before the change and
  // filled after it. A missing half shows that one of the two events didn't come.
  equipment->BeforeChange.Add(&listener, [&] { heard += equipment->getEquipmentSlot(0) ? "(1" : "(0"; });
  equipment->OnChange.Add(&listener, [&] { heard += equipment->getEquipmentSlot(0) ? "1)" : "0)"; });
  EXPECT_TRUE(equipment->hasAnySlotEmpty());

  equipment->equipItem(&Item(1));
  // Equipping null is no change and tells nobody, whereas putting null into a given slot, as
  // below, empties it.
  equipment->equipItem(nullptr);
  EXPECT_EQ(std::exchange(heard, ""), "(01)");
  EXPECT_TRUE(equipment->setEquipmentSlot(nullptr, 0));
  EXPECT_EQ(std::exchange(heard, ""), "(10)");
  // Emptying a slot doesn't reset the last updated item.
  EXPECT_EQ(equipment->GetLastUpdatedEquipment(), &Item(1));
  EXPECT_FALSE(equipment->setEquipmentSlot(&Item(20), 0));  // fits nowhere
  // BeforeChange has already fired when the item is refused, so a listener can't count on an
  // OnChange to follow.
  EXPECT_EQ(std::exchange(heard, ""), "(0");
  EXPECT_TRUE(equipment->setCosmeticSlot(&Item(1), 0, false));
  // Two slots change but one pair of events is heard, and the cosmetic set with false before it
  // added none.
  equipment->setEquipmentSlots({{0, &Item(1)}, {2, &Item(2)}});
  EXPECT_EQ(std::exchange(heard, ""), "(01)");
  EXPECT_FALSE(equipment->hasAnySlotEmpty());  // slots that are missing don't count
  EXPECT_EQ(equipment->getCosmeticSlot(0), &Item(1));

  // Power is 3 from item 1 plus 1 from item 2. The 4 of stat 2 is the agility of item 2, and an
  // unknown stat gives 0.
  EXPECT_EQ(equipment->getStatTotal(0), 4);
  EXPECT_EQ(equipment->getStatTotal(2), 4);
  EXPECT_EQ(equipment->getStatTotal(3), 0);
  // Empties worn and cosmetic slots together, again with a single pair of events.
  equipment->clearSlots();
  EXPECT_EQ(heard, "(10)");
  EXPECT_TRUE(equipment->cosmeticSlots().empty());
}

}  // namespace
