#include "net/areas/ChatDALC.h"
#include "practice/Answers.h"
#include "practice/SampleAccounts.h"
#include "social/model/ChatMuteData.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

TEST(ModerationTest, WhoIsMutedIsListedOnceUntilItEnds) {
  practice::World world({}, "practice/world", 1);
  practice::Session hush(world);
  hush.hero = world.HeroRecord(practice::HeroNamed(world, "Hush"));
  int mara = practice::HeroNamed(world, "Mara");
  auto ask = [&](int action, const ServerObject& request = {}) {
    return *practice::Answers::To(hush, ServerExtension::CHAT_DALC, action, request);
  };
  auto muted = [&] { return ChatMuteData::listFromServerObject(ask(ChatDALC::MUTE_LIST)); };

  for (int reason : {1, 2})
    ask(ChatDALC::MUTE, {{CHARACTER_ID, mara},
                         {CHARACTER_CHAT_MUTE_TIME, 300},
                         {CHARACTER_CHAT_MUTE_REASON, reason},
                         {CHAT_LOG, "Buns!"}});
  ASSERT_EQ(muted().size(), 1u);
  EXPECT_EQ(muted()[0].charID, mara);
  EXPECT_EQ(muted()[0].name, "Mara");
  EXPECT_EQ(muted()[0].muteReason, 2);
  EXPECT_NEAR(double(muted()[0].muteSeconds), 300, 2);
  ask(ChatDALC::UNMUTE, {{CHARACTER_ID, mara}});
  EXPECT_TRUE(muted().empty());
}

}  // namespace
