#include "core/Messenger.h"

#include <gtest/gtest.h>

#include "core/EventUtil.h"

using namespace stelmaran;

namespace {

struct Screen : engine::Mortal {
  std::string heard;
  void OnA() { heard += 'a'; }
  void OnB() { heard += 'b'; }
  void OnBus(const EventArgs& args) { heard += args.type + (args.about ? args.about->name : ""); }
};

TEST(MessengerTest, OneRemovalEndsEverySubscription) {
  Messenger messenger;
  Screen screen;
  messenger.Broadcast("NEVER_ADDED");
  messenger.AddListener("A", &screen, &Screen::OnA);
  messenger.AddListener("A", &screen, &Screen::OnB);
  messenger.AddListener("A", &screen, &Screen::OnA);
  messenger.Broadcast("A");
  messenger.RemoveListener("A", &screen, &Screen::OnA);
  messenger.Broadcast("A");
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
  EXPECT_EQ(screen.heard, "MAP1MAP1MAP");
  EventUtil::RemoveListener("MAP", &screen, &Screen::OnBus);
  EXPECT_TRUE(EventUtil::HasListener("MAP"));
  EventUtil::Clear();
  EXPECT_FALSE(EventUtil::HasListener("MAP"));
}

}  // namespace
