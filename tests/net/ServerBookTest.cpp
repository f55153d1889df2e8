/*
 * Reads a small server list through ReadRecord into the static ServerBook and checks its size, the
 * lookup by id and the instances of a server.
 */
#include "net/ServerBook.h"

#include <gtest/gtest.h>

#include "net/ServerBookData.h"
#include "tests/data/ReadRecord.h"

using namespace stelmaran;

namespace {

TEST(ServerBookTest, ReadsTheListAnewEachTime) {
  constexpr auto list = R"(<data><servers>
    <server id="3" url="http://a/server.xml" recommended="TRUE">
      <instance id="x1" name="first" url="http://a/x1.xml"/><instance id="x2" url="http://a/x2.xml"/>
    </server>
    <server id="4" url="http://b/server.xml" recommended="yes"/>
    <server id="3" url="http://c/server.xml"/>
  </servers></data>)";
  // Were Init to append, the second round would leave 6 servers and not 3.
  for (int i = 0; i < 2; ++i) ServerBook::Init(*ReadRecord<ServerBookData>(list));
  ASSERT_EQ(ServerBook::size(), 3);
  const ServerRef* first = ServerBook::GetFirstServer();
  // Id 3 occurs twice: both entries count in the size, but the lookup gives the earlier one.
  EXPECT_EQ(ServerBook::Lookup(3), first);
  EXPECT_EQ(ServerBook::Lookup(5), nullptr);
  EXPECT_TRUE(first->recommended);
  EXPECT_FALSE(ServerBook::Lookup(4)->recommended);
  EXPECT_EQ(first->GetInstance("x2")->url, "http://a/x2.xml");
  EXPECT_EQ(first->GetInstance("X2"), nullptr);
}

}  // namespace
