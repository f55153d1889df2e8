/*
 * Turns small XML documents into the game's books and checks how their entries are found, by link,
 * id, type or position. Convert is given a book's Init and the document, and the lookups then read
 * the shared books. Books that refer to others come second: probabilities need the rarities, daily
 * rewards the services. The settings savedLanguage and isNFT are put back by the tests that change
 * them.
 */
#include "core/Filter.h"
#include "core/util/Markup.h"
#include "data/AppInfo.h"
#include "data/DailyRewardBook.h"
#include "data/FilterBook.h"
#include "data/GameRequirement.h"
#include "data/HeroFacts.h"
#include "data/ProbabilityBook.h"
#include "data/RarityBook.h"
#include "data/ServiceBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageBook.h"
#include "data/records/DailyRewardBookData.h"
#include "data/records/FilterBookData.h"
#include "data/records/LanguageBookData.h"
#include "data/records/ProbabilityBookData.h"
#include "items/model/RarityRef.h"
#include "items/model/goods/ServiceRef.h"
#include "store/model/DailyRewardRef.h"
#include "store/model/NewsBook.h"
#include "tests/support/ConvertBook.h"
#include "world/model/InstanceObjectRef.h"

using namespace stelmaran;

namespace {

// Common leaves out what may be missing, rare sets it: the object colour falls back to the text
// colour and the duration to 1.
void ConvertRarities() {
  Convert<&Books::rarityBook>(RarityBook::Init, R"(<data>
    <rarity link="Common" name="Common" textColor="FFFFFF" filtered="untrue" captureSuccessPerc="29.9"/>
    <rarity link="rare" name="Rare" textColor="0000FF" objectColorMorvane="00FFFF" notifyDuration="0.5" filtered="no"
      filterDefault=" TRUE " captureSuccessPerc="100" captureChanceServiceID="9"/>
  </data>)");
}

// Their places in a list are their numbers: one word too many or too few moves all that follow.
TEST(BooksTest, TheWordsOfTheDocumentsMeetTheirNumbers) {
  EXPECT_EQ(GameRequirement::GetType("services"), GameRequirement::TYPE_SERVICES);
  EXPECT_EQ(NewsRef::getType("playervoting"), NewsRef::TYPE_PLAYER_VOTING);
  EXPECT_EQ(InstanceObjectRef::getObjectType("eventshopmaterialexchange"),
            InstanceObjectRef::OBJECT_TYPE_EVENT_SHOP_MATERIAL_EXCHANGE);
}

TEST(RarityBookTest, NumbersRaritiesByTheirPlace) {
  ConvertRarities();
  EXPECT_EQ(RarityBook::size(), 2);
  // Links are found in either case, and the id is the place in the document from 0: rare is the
  // second, so 1.
  const RarityRef* rare = RarityBook::Lookup("RARE");
  ASSERT_TRUE(rare);
  EXPECT_EQ(rare, RarityBook::LookupID(1));
  EXPECT_EQ(rare->id, 1);
  EXPECT_EQ(rare->objectColor, "00FFFF");
  EXPECT_EQ(rare->notifyDuration, 0.5f);
  EXPECT_FALSE(rare->filtered);
  EXPECT_TRUE(rare->filterDefault);
  EXPECT_EQ(rare->coloredName(), "<color=#0000FF>Rare</color>");
  // A link between asterisks is replaced by the coloured name.
  EXPECT_EQ(Util::ParseString("A *rare* sword"), "A " + rare->coloredName() + " sword");
  // The colour follows the chance: green at 100, orange at 29.9.
  EXPECT_EQ(rare->getCaptureSuccessString(), Util::colorString("100", "#00FF00"));

  const RarityRef* common = RarityBook::LookupID(0);
  EXPECT_EQ(common->objectColor, "FFFFFF");
  EXPECT_EQ(common->notifyDuration, 1);
  EXPECT_TRUE(common->filtered);  // the word counts anywhere in the text
  EXPECT_EQ(common->getCaptureSuccessString(), Util::colorString("29.9", "#FF9900"));

  // Unknown and empty links and ids outside 0 to 1 give null, so callers have to check.
  EXPECT_FALSE(RarityBook::Lookup("epic"));
  EXPECT_FALSE(RarityBook::Lookup({}));
  EXPECT_FALSE(RarityBook::LookupID(-1));
  EXPECT_FALSE(RarityBook::LookupID(2));
  // In the order asked for; epic is left out.
  EXPECT_EQ(RarityBook::LookupLinks({"Rare", "epic", "common"}), (std::vector{rare, common}));
}

TEST(ProbabilityBookTest, FindsTablesByTheirExactLink) {
  ConvertRarities();
  Convert<&Books::probabilityBook>(ProbabilityBook::Init, R"(<data>
    <probability link="Chest"><rarity link="RARE" perc="0.125"/><rarity link="lost" perc="1"/></probability>
    <probability link="ad"><line link="gold" perc="0.5"/></probability>
  </data>)");
  const ProbabilityRef* chest = ProbabilityBook::Lookup("Chest");
  ASSERT_TRUE(chest);
  // perc is a fraction: 0.125 shows as 12.50%. RARE still finds the rarity, whereas the table's
  // own link has to match exactly.
  EXPECT_EQ(chest->rarities.at(0).name(), "12.50% Rare");
  // An entry with an unknown link stays in the list without its rarity.
  EXPECT_FALSE(chest->rarities.at(1).rarityRef);
  EXPECT_TRUE(chest->lines.empty());
  EXPECT_EQ(ProbabilityBook::Lookup("ad")->lines.at(0).link, "gold");
  EXPECT_FALSE(ProbabilityBook::Lookup("chest"));
}

TEST(ServiceBookTest, ListsWhatTheShopOffersBesideRefills) {
  Convert<&Books::serviceBook>(ServiceBook::Init, R"(<data><services>
    <service id="4" type="Energy" value="50"/> <service id="2" type="customize"/> <service id="7" type="guildcreate"/>
    <service id="9" type="merchant" visible="false"/> <service id="3" type="energy"/> <service id="2" type="gold"/>
  </services></data>)");
  auto ids = [](const auto& services) {
    std::string text;
    for (auto* service : services) text += fmt::to_string(service->id);
    return text;
  };
  EXPECT_EQ(ServiceBook::Lookup(4)->value, "50");
  EXPECT_FALSE(ServiceBook::Lookup(5));
  EXPECT_EQ(ServiceBook::GetFirstServiceByType(ServiceRef::SERVICE_TYPE_ENERGY)->id, 4);
  EXPECT_FALSE(ServiceBook::GetFirstServiceByType(ServiceRef::SERVICE_TYPE_GOLD));  // its id was taken
  EXPECT_EQ(ids(ServiceBook::GetServicesByType(ServiceRef::SERVICE_TYPE_ENERGY)), "43");
  // Document order, with the hidden 9 and without the second 2.
  EXPECT_EQ(ids(ServiceBook::GetAllPossibleServices()), "42793");
  // Drops both energy services, 4 and 3, and the hidden 9.
  EXPECT_EQ(ids(ServiceBook::GetOtherServices()), "27");
  auto isNFT = std::exchange(HeroFacts::Get().isNFT, [] { return true; });
  // With isNFT the customize service goes too.
  EXPECT_EQ(ids(ServiceBook::GetOtherServices()), "7");
  HeroFacts::Get().isNFT = isNFT;
}

TEST(DailyRewardBookTest, FindsTheRewardOfADay) {
  // Needed first: items are looked up among the services, and only 4 is there.
  Convert<&Books::serviceBook>(ServiceBook::Init, "<data><services><service id='4'/></services></data>");
  Convert<&Books::dailyRewardBook>(DailyRewardBook::Init, R"(<data><rewards link="Spring">
    <daily day="1"><items><item id="4" type="service" qty="3"/><item id="5" type="service" qty="1"/></items></daily>
    <daily day="2"/>
  </rewards></data>)");
  const DailyRewardRef* first = DailyRewardBook::Lookup(1, "Spring");
  ASSERT_TRUE(first);
  ASSERT_EQ(first->items.size(), 1u);  // the other item doesn't exist
  EXPECT_EQ(first->items[0].qty(), 3);
  EXPECT_EQ(first->items[0].itemRef(), ServiceBook::Lookup(4));
  EXPECT_TRUE(DailyRewardBook::Lookup(2, "Spring")->items.empty());
  EXPECT_FALSE(DailyRewardBook::Lookup(0, "Spring"));
  EXPECT_FALSE(DailyRewardBook::Lookup(1, "spring"));
  // A day without items counts too.
  EXPECT_EQ(DailyRewardBook::getSizeByRewardKey("Spring"), 2);
  EXPECT_EQ(DailyRewardBook::getSizeByRewardKey("spring"), 0);
}

TEST(LanguageBookTest, KnowsThePlayersLanguage) {
  Convert<&Books::languageBook>(LanguageBook::Init, R"(<data><languages>
    <language id="1" lang="en" name="English"/><language id="2" lang="de" name="Deutsch"/></languages></data>)");
  AppInfo::savedLanguage = [] { return "de"; };
  // Lookup takes the position from 0, not the id: Deutsch has id 2 and position 1.
  EXPECT_EQ(LanguageBook::GetCurrentLanguageRef(), LanguageBook::Lookup(1));
  EXPECT_EQ(LanguageBook::Lookup(1)->name(), "Deutsch");
  AppInfo::savedLanguage = [] { return "fr"; };
  EXPECT_FALSE(LanguageBook::GetCurrentLanguageRef());
  EXPECT_FALSE(LanguageBook::Lookup(-1));
  EXPECT_FALSE(LanguageBook::Lookup(LanguageBook::size()));
  AppInfo::savedLanguage = [] { return ""; };
}

TEST(FilterBookTest, TakesItsWordsFromTheGameData) {
  // Names have a list of their own, put in place before Init runs.
  XMLBook::instance().forbiddenCharacterName =
      RecordReader::Read<ForbiddenCharacterName>("<data><word>admin</word></data>");
  Convert<&Books::filterBook>(FilterBook::Init, "<data><word>ham</word><allow>hamster</allow></data>");
  // One star for each letter; hamster passes although it contains ham, and Admin is refused
  // despite its capital.
  EXPECT_EQ(Filter::filter("ham"), "***");
  EXPECT_TRUE(Filter::allow("hamster"));
  EXPECT_FALSE(Filter::allowedName("Admin"));
}

}  // namespace
