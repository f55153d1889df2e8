/*
 * Checks what the areas have in common, with a small area made for the purpose: how replies find
 * their listeners by action number, and what a request carries besides its own keys. Replies are
 * fed in through parse, so no server is needed.
 */
#include "net/areas/BaseDALC.h"

#include <gmock/gmock.h>

#include "net/ServerConstants.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

struct Screen : engine::Mortal {
  std::string heard;
  void OnReply(const DALCEvent& event) { heard += event.eventType; }
};

// 20 is a number that the table of areas in ProtocolTest leaves free, so this one takes no real
// area's place.
struct TestArea : Area<TestArea, 20> {
  Request doSomething() { return Send(7, {{ServerConstants::CHARACTER_NAME, "Mara"}}); }
};

TEST(RequestAreaTest, RepliesReachTheListenersOfTheirAction) {
  auto& area = TestArea::instance();
  EXPECT_EQ(BaseDALC::Find(20), &area);
  Screen screen;
  auto closed = std::make_unique<Screen>();
  area.AddEventListener(7, &screen, &Screen::OnReply);
  // Added twice on purpose: a listener then hears each reply twice, and removing it takes away one
  // of the two.
  area.AddEventListener(7, &screen, &Screen::OnReply);
  area.AddEventListener(-1, &screen, &Screen::OnReply);
  area.AddEventListener(7, closed.get(), &Screen::OnReply);
  // Gone without having been removed, so the next reply must pass it over.
  closed.reset();
  area.parse({{ACTION_TYPE, 7}});
  area.RemoveEventListener(7, &screen, &Screen::OnReply);
  area.parse({{ACTION_TYPE, 7}});
  area.parse({{ACTION_TYPE, -1}});
  area.parse({{ACTION_TYPE, 8}});
  // A reply without an action must not be taken for action -1, which still has a listener here.
  area.parse({{ERROR_CODE, 1}});
  // The first reply gives "77", the second "7" after one removal, and the third "-1". The last two
  // add nothing.
  EXPECT_EQ(screen.heard, "777-1");
}

TEST(RequestAreaTest, RequestsCarryActionAreaAndVersion) {
  auto request = TestArea::instance().doSomething();
  request.Forget();
  auto& sent = request.message;
  // These three are not among the keys that doSomething names, so Send must have added them.
  EXPECT_EQ(sent.GetInt(ACTION_TYPE), 7);
  EXPECT_EQ(sent.GetInt(DALC_ID), 20);
  EXPECT_TRUE(sent.Has(CLIENT_VERSION));
  EXPECT_EQ(sent.GetText(CHARACTER_NAME), "Mara");
}

}  // namespace
