#include "data/records/RecordReader.h"

#include <gtest/gtest.h>

#include "tests/data/ReadRecord.h"

using namespace stelmaran;

namespace {

struct Child : BaseBookItem {
  int64_t points = 0;
  RawList<Child> lstChild;
  MEMBERS_OF(Child, BaseBookItem, points, lstChild)
};

struct Root : BaseBook {
  int rank = 0;
  float chance = 0;
  bool split = false;
  RawText note, deep, content;
  const Child* boss = nullptr;
  RawList<Child> lstChild, wrapped;
  RawList<RawText> words;
  MEMBERS(Root, rank, chance, split, (note, "note/"), (deep, "cave/deep/link"), (content, ""), boss, lstChild,
          (wrapped, "children/child"), (words, "words/w"))
};

TEST(RecordReaderTest, FillsEveryKindOfMember) {
  auto document = ReadRecord<Root>(R"(<data rank=" -7 " chance="1.5e1" split="1" unknown="x">
    one <!-- split --><![CDATA[& two]]>
    <child id="1" link=""/> <other id="x"/> <child id="2"><child id="3" points="5000000000"/></child>
    <children><child id="4"/></children>
    <words><w>a<!-- --> b</w><w/></words>
    <boss id="8"/> <boss id="9"/>
    <cave><deep link="below"/></cave>
    <note>said <![CDATA[<so>]]></note>
    <children><child id="5"/></children>
  </data>)");
  const Root& root = *document;
  EXPECT_EQ(root.rank, -7);
  EXPECT_EQ(root.chance, 15);
  EXPECT_TRUE(root.split);
  ASSERT_TRUE(root.boss);
  EXPECT_EQ(root.boss->id, 8);
  EXPECT_FALSE(root.boss->name);
  EXPECT_EQ(root.deep, "below");
  EXPECT_EQ(root.note, "said <so>");
  ASSERT_EQ(root.lstChild.size(), 2u);
  EXPECT_EQ(root.lstChild[0].link, "");
  EXPECT_FALSE(root.lstChild[1].link);  // absent is not empty
  EXPECT_EQ(root.lstChild[1].lstChild[0].points, 5'000'000'000);
  ASSERT_EQ(root.wrapped.size(), 2u);
  EXPECT_EQ(root.wrapped[1].id, 5);
  ASSERT_EQ(root.words.size(), 2u);
  EXPECT_EQ(root.words[0], "a b");
  EXPECT_EQ(root.words[1], "");
}

TEST(RecordReaderTest, OneBadValueRejectsTheDocument) {
  for (const char* bad :
       {"rank=''", "rank='1.5'", "rank='0x1'", "rank='2147483648'", "rank='+-1'", "rank='-'", "chance='1,5'",
        "chance='inf'", "chance='-nan'", "chance=''", "split='yes'", "split='TRUE'"})
    EXPECT_THROW(ReadRecord<Root>(fmt::format("<data {}/>", bad)), DataError) << bad;
  EXPECT_THROW(ReadRecord<Root>("<data><child id='x'/></data>"), DataError);
  EXPECT_THROW(ReadRecord<Root>("<Data/>"), DataError);
  EXPECT_THROW(ReadRecord<Root>("<data>"), DataError);
  for (const char* good : {"chance='INF'", "chance='-INF'", "chance='NaN'", "chance='+.5'",
                           "rank='+2147483647'", "split='false'", "Rank='x'"})
    EXPECT_NO_THROW(ReadRecord<Root>(fmt::format("<data {}/>", good))) << good;
}

TEST(RecordReaderTest, ATextInManyPiecesIsKeptOnce) {
  std::string document = "<data>";
  for (int i = 0; i < 1000; ++i) document += "a<!-- -->";
  document += "</data>";
  XmlReader xml(document.data());
  xml.Next();
  std::array<char, 4000> room;
  std::pmr::monotonic_buffer_resource memory(room.data(), room.size(), std::pmr::null_memory_resource());
  auto& table = RecordTable::Of<Root>();
  auto* root = static_cast<Root*>(table.Make(memory));
  table.Read(xml, root, memory);
  EXPECT_EQ(root->content, std::string(1000, 'a'));
}

TEST(BaseBookItemTest, ReadsItsFlags) {
  BaseBookItem item;
  EXPECT_TRUE(item.loadLocal());
  EXPECT_TRUE(item.exchangeable());
  for (auto [text, loadLocal, exchangeable] : {std::tuple{"true", true, true},
                                               {"TRUE", true, true},
                                               {" true ", false, true},
                                               {"1", false, false},
                                               {"", false, false}}) {
    item.loadLocalText = item.exchangeableText = text;
    EXPECT_EQ(item.loadLocal(), loadLocal) << text;
    EXPECT_EQ(item.exchangeable(), exchangeable) << text;
  }
}

}  // namespace
