#include "data/language/Language.h"

#include <gtest/gtest.h>

#include "core/Lookups.h"
#include "data/BaseRef.h"
#include "data/language/LanguageLink.h"
#include "data/records/RecordReader.h"
#include "tests/data/ReadRecord.h"

using namespace stelmaran;

namespace {

TEST(LanguageTest, TurnsLinksIntoTexts) {
  Language::Init(R"(<data id="1">
    <s l="ui_yes">Yes</s><s l=" UI_No " t="No"/><s l="ui_no">Never</s><s/>
    <s l="cost" t="ignored">#value1# of #VALUE2#, #value10#</s><s l="gold">^5^ gold</s><s l="ui_btn_nbpz">Boosts</s>
  </data>)");
  struct Case {
    std::string_view link;
    Language::Values values;
    bool color;
    const char* text;
  };
  for (const auto& c :
       {Case{"ui_yes", {}, false, "Yes"}, Case{"  UI_Yes", {}, false, "Yes"}, Case{"ui_no", {}, false, "No"},
        Case{"Unknown ^1^", {"5"}, false, "Unknown ^1^"}, Case{"", {}, false, ""},
        Case{"cost", {"5", "gold", "more"}, false, "5 of gold, #value10#"},
        Case{"cost", {"5"}, true, "<COLOR=green>5</COLOR> of #VALUE2#, #value10#"},
        Case{"gold", {}, false, "<COLOR=green>5</COLOR> gold"}, Case{LanguageLink::UI_YES, {}, false, "Yes"},
        Case{LanguageLink::UI_BOOSTERS, {}, false, "Boosts"}})
    EXPECT_EQ(Language::GetString(c.link, c.values, c.color), c.text) << c.link;

  EXPECT_THROW(Language::Init("<data><s l='ui_yes'>"), DataError);
  EXPECT_EQ(Language::GetString("ui_yes"), "Yes");  // a broken document leaves the texts as they were
}

TEST(BaseRefTest, ShowsTheTextsOfItsLinks) {
  Language::Init("<data><s l='sword'>Sword</s><s l='sharp'>It cuts.</s></data>");
  struct Item : BaseRef {
    Item(int id, const BaseBookItem& raw) : BaseRef(id) { LoadDetails(raw); }
  };
  BaseBookItem raw;
  Item bare(1, raw);
  EXPECT_EQ(bare.name() + bare.desc() + bare.box() + bare.link + bare.statName(), "");
  raw.name = "sword", raw.desc = "sharp", raw.link = "Sword_A", raw.icon = "sword.png";
  Item sword(1, raw);
  EXPECT_EQ(sword.name(), "Sword");
  EXPECT_EQ(sword.desc(), "It cuts.");
  EXPECT_EQ(sword.statName(), "sword");
  EXPECT_EQ(sword.icon(), "sword.png");
  raw.name = "axe", raw.statname = "weapon", raw.link = "SWORD_a";
  Item axe(1, raw);
  EXPECT_EQ(axe.name(), "axe");
  EXPECT_EQ(axe.statName(), "weapon");
  EXPECT_TRUE(axe.Equals(&sword));  // links differ only in letter case
  EXPECT_FALSE(axe.Equals(&bare));
  EXPECT_EQ(axe.CompareTo(nullptr), -1);
  EXPECT_EQ(axe.CompareTo(&sword), 0);
  EXPECT_EQ(bare.CompareTo(&axe), -1);
}

TEST(LanguageTest, AnItemThatIsNamedAfterItselfHasANameToo) {
  Language::Init(R"(<data><s l="echo">Echo of !material!7!material!</s></data>)");
  auto itemName =
      std::exchange(Lookups::Get().itemName, [](int, int) { return Language::GetString("echo"); });
  EXPECT_TRUE(Language::GetString("echo").starts_with("Echo of Echo of"));
  Lookups::Get().itemName = itemName;
}

}  // namespace
