/*
 * Builds the books of the sample world twice, as two logins would, to show that no converted book
 * still points into data of the former one. Each pass reads the documents, unmakes the old books
 * and then runs the conversions one by one in their listed order.
 */
#include "startup/BookConversions.h"

#include <gtest/gtest.h>

#include <thread>

#include "companions/model/FamiliarBook.h"
#include "companions/model/Mounts.h"
#include "data/VariableBook.h"
#include "engine/scene/Loop.h"
#include "items/model/equipment/EquipmentBook.h"
#include "practice/GameData.h"

using namespace stelmaran;

namespace {

// Being Mortal lets the fixture own the callbacks and routines that are given `this`.
struct BookConversionsTest : testing::Test, engine::Mortal {
  ~BookConversionsTest() override { XMLBook::Clear(); }

  void ReadSampleWorld() {
    auto texts = practice::GameData("practice/world/books");
    // Mounts are made after the familiars.
    texts["FamiliarBook.xml"] = R"(<data><familiar id="1" asset="wolf"><mount id="1"/></familiar></data>)";
    std::vector<XMLBook::Document> documents;
    for (auto& [name, text] : texts) documents.push_back({name, text, false});
    XMLBook::Clear();
    bool read = false;
    XMLBook::instance().OnProcessXMLComplete.Add(this, [&] { read = true; });
    // An error has to set `read` too, or the loop below would not end.
    XMLBook::instance().OnProcessXMLError.Add(this, [&] { ADD_FAILURE(), read = true; });
    XMLBook::instance().LoadFromServerObject(std::move(documents));
    while (!read) std::this_thread::yield(), engine::Loop::Frame(0.01);
  }
  void Finish(engine::Routine work) {
    for (auto run = engine::Routines::Start(this, std::move(work)); run.IsRunning();)
      engine::Loop::Frame(0.01);
  }
};

// The address sanitizer watches too.
TEST_F(BookConversionsTest, NoBookEverPointsIntoOneOfTheFormerLogin) {
  for (int login = 0; login < 2; ++login) {
    ReadSampleWorld();
    Finish(UnmakeBooks());
    EXPECT_EQ(EquipmentBook::size(), 0);
    EXPECT_FALSE(VariableBook::Get().fishingShopItem);
    for (const auto& book : bookConversions) {
      Finish(book.Init({}));
      // Checked after each single conversion, because a stale pointer could be replaced by a later
      // one and go unnoticed.
      if (auto* item = VariableBook::Get().fishingShopItem) {
        EXPECT_NE(item->coloredName(), "");
      }
    }
    EXPECT_TRUE(VariableBook::Get().fishingShopItem);
    EXPECT_FALSE(FamiliarBook::Lookup(1)->displayRef()->mounts);
  }
  Finish(UnmakeBooks());
}

}  // namespace
