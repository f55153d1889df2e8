/*
 * Compares three ways of handing out events: Messenger, the EventUtil bus and the reply listeners
 * of a request area. Screen is the listener for all of them and writes down what it hears in
 * order, so one text shows who was called and how often. They differ in removal: Messenger drops
 * each matching subscription at once, the other two drop one per call.
 */
#include <gmock/gmock.h>

#include "net/Messenger.h"
#include "net/ServerConstants.h"
#include "net/areas/BaseDALC.h"
#include "net/areas/EventUtil.h"

using namespace stelmaran;

namespace {

struct Screen : engine::Mortal {
  std::string heard;
  void OnA() { heard += 'a'; }
  void OnB() { heard += 'b'; }
  void OnReply(const DALCEvent& event) { heard += event.eventType; }
  // The name follows only when the event is about an object: "MAP1" with the tower, "MAP" without.
  void OnBus(const EventArgs& args) { heard += args.type + (args.about ? args.about->name : ""); }
};

struct TestArea : Area<TestArea, 20> {
  ServerObject doSomething() { return Send(7, {{ServerConstants::CHARACTER_NAME, "Mara"}}).message; }
};

TEST(MessengerTest, OneRemovalEndsEverySubscription) {
  Messenger messenger;
  Screen screen;
  // A broadcast that nobody listens to must pass quietly.
  messenger.Broadcast("NEVER_ADDED");
  messenger.AddListener("A", &screen, &Screen::OnA);
  messenger.AddListener("A", &screen, &Screen::OnB);
  messenger.AddListener("A", &screen, &Screen::OnA);
  messenger.Broadcast("A");
  messenger.RemoveListener("A", &screen, &Screen::OnA);
  messenger.Broadcast("A");
  // The first broadcast gives "aba", as OnA was added twice; the removal ends both, which leaves
  // "b".
  EXPECT_EQ(screen.heard, "abab");
}

TEST(EventUtilTest, OneRemovalEndsOneSubscription) {
  Screen screen, other;
  auto tower = engine::Object::NewTemplate("1");
  EventUtil::AddListener("MAP", &screen, &Screen::OnBus);
  EXPECT_TRUE(EventUtil::HandlerHasListener("MAP", &screen, &Screen::OnBus));
  EventUtil::AddListener("MAP", &screen, &Screen::OnBus);
  EXPECT_FALSE(EventUtil::HandlerHasListener("MAP", &screen, &Screen::OnBus));
  EventUtil::DispatchEvent("MAP", tower.get());
  EventUtil::RemoveListener("MAP", &screen, &Screen::OnBus);
  EXPECT_TRUE(EventUtil::HandlerHasListener("MAP", &screen, &Screen::OnBus));
  EXPECT_FALSE(EventUtil::HandlerHasListener("MAP", &other, &Screen::OnBus));
  EventUtil::DispatchEvent("MAP");
  // Two subscriptions hear the first event, one is left for the second.
  EXPECT_EQ(screen.heard, "MAP1MAP1MAP");
  EventUtil::RemoveListener("MAP", &screen, &Screen::OnBus);
  EXPECT_TRUE(EventUtil::HasListener("MAP"));
  EventUtil::Clear();
  EXPECT_FALSE(EventUtil::HasListener("MAP"));
}

TEST(RequestAreaTest, RepliesReachTheListenersOfTheirAction) {
  auto& area = TestArea::instance();
  EXPECT_EQ(BaseDALC::Find(20), &area);
  Screen screen;
  auto closed = std::make_unique<Screen>();
  area.AddEventListener(7, &screen, &Screen::OnReply);
  area.AddEventListener(7, &screen, &Screen::OnReply);
  area.AddEventListener(-1, &screen, &Screen::OnReply);
  area.AddEventListener(7, closed.get(), &Screen::OnReply);
  // Destroyed while still subscribed: the area has to skip it, or the next parse would call into
  // freed memory.
  closed.reset();
  area.parse({{"act0", 7}});
  area.RemoveEventListener(7, &screen, &Screen::OnReply);
  area.parse({{"act0", 7}});
  area.parse({{"act0", -1}});
  area.parse({{"act0", 8}});
  area.parse({{"err0", 1}});
  // "77" from the two subscriptions, "7" after one removal, then "-1". That is an action like the
  // others and no wildcard: neither 8 nor the reply without an action reaches its listener.
  EXPECT_EQ(screen.heard, "777-1");
}

TEST(RequestAreaTest, RequestsCarryActionAreaAndVersion) {
  auto sent = TestArea::instance().doSomething();
  EXPECT_EQ(sent.GetInt("act0"), 7);
  EXPECT_EQ(sent.GetInt("dal0"), 20);
  EXPECT_TRUE(sent.Has("cli1"));
  EXPECT_EQ(sent.GetText("cha2"), "Mara");
}

}  // namespace
