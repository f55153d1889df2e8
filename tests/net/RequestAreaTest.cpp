#include "net/areas/BaseDALC.h"

#include <gmock/gmock.h>

#include "net/ServerConstants.h"

using namespace stelmaran;

namespace {

struct Screen : engine::Mortal {
  std::string heard;
  void OnReply(const DALCEvent& event) { heard += event.eventType; }
};

struct TestArea : Area<TestArea, 20> {
  Request doSomething() { return Send(7, {{ServerConstants::CHARACTER_NAME, "Mara"}}); }
};

TEST(RequestAreaTest, RepliesReachTheListenersOfTheirAction) {
  auto& area = TestArea::instance();
  EXPECT_EQ(BaseDALC::Find(20), &area);
  Screen screen;
  auto closed = std::make_unique<Screen>();
  area.AddEventListener(7, &screen, &Screen::OnReply);
  area.AddEventListener(7, &screen, &Screen::OnReply);
  area.AddEventListener(-1, &screen, &Screen::OnReply);
  area.AddEventListener(7, closed.get(), &Screen::OnReply);
  closed.reset();
  area.parse({{"act0", 7}});
  area.RemoveEventListener(7, &screen, &Screen::OnReply);
  area.parse({{"act0", 7}});
  area.parse({{"act0", -1}});
  area.parse({{"act0", 8}});
  area.parse({{"err0", 1}});
  EXPECT_EQ(screen.heard, "777-1");
}

TEST(RequestAreaTest, RequestsCarryActionAreaAndVersion) {
  auto request = TestArea::instance().doSomething();
  request.Forget();
  auto& sent = request.message;
  EXPECT_EQ(sent.GetInt("act0"), 7);
  EXPECT_EQ(sent.GetInt("dal0"), 20);
  EXPECT_TRUE(sent.Has("cli1"));
  EXPECT_EQ(sent.GetText("cha2"), "Mara");
}

}  // namespace
