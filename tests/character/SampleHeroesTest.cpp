// The practice server's heroes, read with the books of its world.
#include <gmock/gmock.h>

#include "battle/model/AbilityRef.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "character/model/slots/AugmentBook.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/MountBook.h"
#include "companions/model/Mounts.h"
#include "core/util/Zlib.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentBook.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "practice/Folk.h"
#include "practice/GameData.h"
#include "practice/Hero.h"
#include "startup/BookConversions.h"
#include "tests/support/GameStage.h"
#include "world/model/ZoneBook.h"

using namespace stelmaran;
using testing::IsEmpty;

namespace {

// Runs the same loading path for every test: the book texts are deflated, read by XMLBook, turned
// into books by the conversions, and the folk are built last, when the books they are read with
// stand ready. Deriving from engine::Mortal lets the fixture itself be the owner of its listener
// and routines.
struct SampleHeroesTest : GameStage, engine::Mortal {
  void SetUp() override {
    GameStage::SetUp();
    std::vector<XMLBook::Document> documents;
    for (auto& [name, text] : practice::GameData("practice/world/books"))
      documents.push_back({name, Deflate(text)});
    auto& books = XMLBook::instance();
    bool read = false;
    // The listener is added before the load starts, so the completion can't pass unheard however
    // soon it comes.
    books.OnProcessXMLComplete.Add(this, [&] { read = true; });
    books.LoadFromServerObject(std::move(documents));
    ASSERT_TRUE(Wait([&] { return read; }));
    // Each conversion is a routine that moves on only with the loop, so frames of 0.02 are run
    // until it is done. The next one starts after that, which keeps the conversions in the order
    // of the list.
    for (const auto& conversion : bookConversions)
      for (auto book = engine::Routines::Start(this, conversion.Init({})); book.IsRunning();)
        engine::Loop::Frame(0.02);
    // The XML documents are dropped only now, because the conversions above still read from them.
    XMLBook::Clear();
    for (const auto& record : practice::Folk()) folk.push_back(CharacterData::fromServerObject(record));
  }

  // Gives the first of the folk that the predicate accepts, or null when nobody fits, so that
  // EXPECT_TRUE can take the result as it is. The cast to bool lets a predicate return a pointer,
  // such as hero.mounts().
  std::shared_ptr<CharacterData> Somebody(auto who) const {
    auto found = std::ranges::find_if(folk, [&](auto& hero) { return bool(who(*hero)); });
    return found == folk.end() ? nullptr : *found;
  }

  std::vector<std::shared_ptr<CharacterData>> folk;
};

TEST_F(SampleHeroesTest, ANewHeroBeginsInItsStartingGear) {
  practice::World world({}, "practice/world", 1);
  auto hero = Character::fromServerObject(practice::NewHero(world, 9, {}));
  auto* dagger = hero->equipment->getEquipmentSlot(Equipment::SLOT_TYPE_MAINHAND);
  auto* clothes = hero->equipment->getEquipmentSlot(Equipment::SLOT_TYPE_BODY);
  ASSERT_TRUE(dagger && clothes);
  EXPECT_TRUE(hero->getItemQty(dagger) == 1 && hero->getItemQty(clothes) == 1);
  // The stats are 18 from the hero itself plus the totals of both pieces of gear. The next check
  // expects the dagger's abilities alone, so the clothes must add none.
  EXPECT_EQ(hero->getTotalStats(), 3 * 6 + dagger->total() + clothes->total());
  EXPECT_EQ(hero->getAbilities(), dagger->abilities());
  EXPECT_TRUE(hero->hasAnySlotEmpty());

  // The link is read without a null check, so getZoneRef() has to give a zone for both numbers: 2
  // leads to wintermarsh, and 99 comes out as ashvale.
  for (auto [zoneID, link] : {std::pair{2, "wintermarsh"}, {99, "ashvale"}}) {
    hero->zoneID = zoneID;
    EXPECT_EQ(hero->getZoneRef()->link, link);
  }
}

TEST_F(SampleHeroesTest, TheBooksOfItemsAreWhole) {
  EXPECT_THAT(EquipmentBook::CheckAsset(), IsEmpty());
  EXPECT_THAT(ConsumableBook::CheckAsset(), IsEmpty());
  EXPECT_THAT(FamiliarBook::CheckAsset(), IsEmpty());
  EXPECT_THAT(MountBook::CheckAsset(), IsEmpty());
  EXPECT_EQ(EquipmentBook::Lookup(3)->rank, 2) << "the base of a chain stands first";
  EXPECT_EQ(AugmentBook::Lookup(4)->subtype(), 1);
  EXPECT_TRUE(BoosterBook::Lookup(1)->cosmetics.at(0).itemRef());
}

TEST_F(SampleHeroesTest, TheFolkShowEveryWayToLook) {
  // A hero without a cosmetic in the main hand fails for both values of seen. With one, the
  // display slot must hold that cosmetic when seen is true and something else when it is false, so
  // the two searches below need two different heroes.
  auto cosmetic = [](const CharacterData& hero, bool seen) {
    auto* look = hero.equipment()->getCosmeticSlot(Equipment::SLOT_TYPE_MAINHAND);
    return look && (hero.equipment()->getDisplaySlot(Equipment::SLOT_TYPE_MAINHAND) == look) == seen;
  };
  EXPECT_TRUE(Somebody([&](auto& hero) { return cosmetic(hero, true); }));
  EXPECT_TRUE(Somebody([&](auto& hero) { return cosmetic(hero, false); }));
  EXPECT_TRUE(Somebody([](auto& hero) { return hero.equipment()->getEquippedSetBonuses().size() == 2; }));
  EXPECT_TRUE(Somebody([](auto& hero) { return hero.mounts() && hero.mounts()->cosmetic(); }));
  EXPECT_TRUE(Somebody([](auto& hero) { return !hero.showHelm(); }));
  EXPECT_TRUE(Somebody([](auto& hero) { return !hero.guildInfo; }));
  // An empty slot is fine. An item in a slot must have the equipment type which that slot takes,
  // and a failure prints the hero's name and the slot.
  for (const auto& hero : folk)
    for (auto [slot, item] : hero->equipment()->equipmentSlots())
      EXPECT_TRUE(!item || item->equipmentType() == Equipment::getSlotEquipmentType(slot))
          << hero->name << slot;
}

TEST_F(SampleHeroesTest, ShowingOneOnFootLeavesItItsMount) {
  auto rider = Somebody([](auto& hero) { return hero.mounts(); });
  ASSERT_TRUE(rider && rider->showMount());
  // Scale 2 and the missing mount are meant for this one display. The checks after it make sure
  // that neither is written back: the hero still shows its mount, and the scale in its puppetInfo
  // is still 1.
  EXPECT_TRUE(rider->toCharacterDisplay({.scale = 2, .displayMount = false, .enableLoading = false}));
  EXPECT_TRUE(rider->showMount());
  EXPECT_EQ(rider->puppetInfo->scale, 1);
}

}  // namespace
