#include "data/XMLBook.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <zlib.h>

#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "data/XMLDLCConfig.h"
#include "data/language/Language.h"
#include "data/records/DungeonBookData.h"
#include "data/records/RarityBookData.h"
#include "data/records/ZoneBookData.h"
#include "engine/core/Log.h"
#include "engine/scene/Loop.h"

using namespace stelmaran;

namespace {

XMLBook::Document Packed(std::string name, const std::string& xml) {
  std::string packed(compressBound(xml.size()), 0);
  uLongf size = packed.size();
  compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(xml.data()),
           xml.size());
  return {std::move(name), packed.substr(0, size)};
}

class XMLBookTest : public testing::Test, public engine::Mortal {
 protected:
  XMLBookTest() {
    XMLDLCConfig::bundledText = [this](std::string_view file) {
      auto found = bundle.find(std::string(file));
      return found == bundle.end() ? std::nullopt : std::optional(found->second);
    };
    engine::Log::Received().Add(this, &XMLBookTest::OnLog);
  }
  ~XMLBookTest() override {
    XMLBook::Clear();
    XMLDLCConfig::bundledText = [](auto) { return std::nullopt; };
    XMLDLCConfig::OverrideWhiteList({"SoundBook.xml"});
  }

  void Load(std::vector<XMLBook::Document> documents) {
    XMLBook::Clear();
    XMLBook::instance().OnProcessXMLComplete.Add(this, &XMLBookTest::OnComplete);
    XMLBook::instance().OnProcessXMLError.Add(this, &XMLBookTest::OnError);
    outcome.clear();
    XMLBook::instance().LoadFromServerObject(std::move(documents));
    for (int frame = 0; frame < 60000 && outcome.empty(); ++frame) {
      engine::Loop::Frame(1 / 60.);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    for (int frame = 0; frame < 5; ++frame) engine::Loop::Frame(1 / 60.);
  }
  void OnComplete() { outcome += "complete"; }
  void OnError() { outcome += "error"; }
  void OnLog(const engine::LogEntry& entry) { log += entry.text + "\n"; }

  std::map<std::string, std::string> bundle{
      {"SoundBook.xml", "<data/>"},
      {"languages/en.xml", "<data><s l='ui_yes'>Yes</s></data>"},
  };
  std::string outcome, log;
};

TEST_F(XMLBookTest, HoldsTheBooksAndTheZonesOfTheIndex) {
  Load({Packed("ZoneBook.xml", R"(<data><zones>
          <zone id="7" xml="Zone_Marsh.xml"/><zone id="8" xml="Zone_Lost.xml"/><zone id="1" xml="Zone_Ash.xml"/>
        </zones></data>)"),
        Packed("Zone_Ash.xml", "<data><zone id='5' name='ash & ember'/></data>"),
        Packed("Zone_Marsh.xml", "<data><zone id='5' name='marsh'/></data>"), Packed("Unknown.xml", "<oops>"),
        Packed("RarityBook.xml", "<data><rarity link='common'/></data>")});
  EXPECT_EQ(outcome, "complete");
  auto& books = XMLBook::instance();
  ASSERT_EQ(books.dictZones.size(), 2u);
  EXPECT_EQ(books.dictZones[0].id, 7);
  EXPECT_EQ(books.dictZones[1].document->zone->name, "ash & ember");
  EXPECT_EQ(books.rarityBook->lstRarity[0].link, "common");
  EXPECT_TRUE(books.dungeonBook->lstDungeon.empty());  // the document didn't come
  EXPECT_EQ(Language::GetString("ui_yes"), "Yes");
}

TEST_F(XMLBookTest, TakesListedDocumentsFromTheBundles) {
  XMLDLCConfig::OverrideWhiteList({"RarityBook.xml", "Zone_Ash.xml"});
  XMLDLCConfig::OverrideWhiteList({});
  bundle["RarityBook.xml"] = "<data><rarity link='bundled'/></data>";
  bundle["Zone_Ash.xml"] = "<data><zone name='bundled'/></data>";
  Load({Packed("RarityBook.xml", "<data><rarity link='sent'/></data>"), Packed("Zone_Ash.xml", "<data/>"),
        Packed("ZoneBook.xml", "<data><zones><zone id='1' xml='Zone_Ash.xml'/></zones></data>")});
  EXPECT_EQ(outcome, "complete");
  EXPECT_EQ(XMLBook::instance().rarityBook->lstRarity[0].link, "bundled");
  EXPECT_EQ(XMLBook::instance().dictZones.at(0).document->zone->name, "bundled");
}

TEST_F(XMLBookTest, FailsOnceWithTheNameOfTheDocument) {
  const std::pair<XMLBook::Document, const char*> broken[] = {
      {{"RarityBook.xml", "not packed"}, "RarityBook.xml"},
      {Packed("RarityBook.xml", "<data><rarity>"), "RarityBook.xml"},
      {Packed("DungeonBook.xml", "<data><dungeon statMult=''/></data>"), "DungeonBook.xml"},
  };
  for (const auto& [document, name] : broken) {
    log.clear();
    Load({document, Packed("RaidBook.xml", "<data/>")});
    EXPECT_EQ(outcome, "error") << name;
    EXPECT_THAT(log, testing::HasSubstr(name));
  }
  auto config = std::exchange(Lookups::Get().configText,
                              [](auto key) { return key == "EnableAssetBundles" ? "true" : ""; });
  for (const char* file : {"languages/en.xml", "SoundBook.xml"}) {
    auto texts = bundle.extract(file);
    Load({});  // with asset bundles, the texts packed into the game don't help
    EXPECT_EQ(outcome, "error") << file;
    bundle.insert(std::move(texts));
  }
  Lookups::Get().configText = config;
}

TEST_F(XMLBookTest, RefusesDocumentsThatTogetherOutgrowTheDevice) {
  std::string signs;  // which escaping triples
  for (int i = 0; i < 6 << 20; ++i) signs += " &";
  for (const auto& [filling, fit] : {std::pair{signs, 1}, {std::string(30 << 20, ' '), 2}}) {
    std::vector<XMLBook::Document> documents;
    for (auto* name : {"RaidBook.xml", "AdBook.xml", "NewsBook.xml"})
      documents.push_back(Packed(name, "<data>" + filling + " </data>"));
    documents.resize(size_t(fit));
    Load(documents);
    EXPECT_EQ(outcome, "complete");
    documents.push_back(documents.front());
    documents.back().name = "RarityBook.xml";
    log.clear();
    Load(documents);
    EXPECT_EQ(outcome, "error");
    EXPECT_THAT(log, testing::HasSubstr("too large"));
  }
}

TEST_F(XMLBookTest, SpeaksEnglishWhereItLacksTheLanguage) {
  bundle["languages/fr.xml"] = "<data><s l='ui_yes'>Oui</s></data>";
  auto saved = AppInfo::savedLanguage;
  for (auto [code, yes] : {std::pair{"fr", "Oui"}, {"is", "Yes"}}) {
    AppInfo::savedLanguage = [code = code] { return code; };
    Load({});
    EXPECT_EQ(outcome, "complete");
    EXPECT_EQ(Language::GetString("ui_yes"), yes);
  }
  AppInfo::savedLanguage = saved;
}

TEST_F(XMLBookTest, CountsTheProgressOfTheConversions) {
  XMLDLCConfig::OverrideWhiteList({"DungeonBook.xml"});
  bundle["DungeonBook.xml"] = "<data/>";
  Load({Packed("RarityBook.xml", "<data/>"), Packed("ShoeBook.xml", "<data/>")});
  auto& books = XMLBook::instance();
  EXPECT_EQ(books.booksTotal, 3);  // with the language
  EXPECT_FLOAT_EQ(books.UpdateProgress(), 100 / 3.f);
  for (int i = 0; i < 3; ++i) books.UpdateProgress();
  EXPECT_EQ(books.UpdateProgress(), 100);
  std::vector<int> pauses;
  for (int record = 1; record <= 90; ++record)
    if (books.UpdateProcessingCount()) pauses.push_back(record);
  EXPECT_EQ(pauses, (std::vector{30, 60, 90}));
}

}  // namespace
