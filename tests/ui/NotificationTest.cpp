/*
 * Puts notifications into the banner's queue and checks what it says, how long an entry stays and
 * what takes it away. Add and Invite fill the queue, Types lists what is waiting in order, and
 * Shown reads the text of the entry in front. Entries leave by time, by a button, by force, by
 * their type or because the matter was settled elsewhere, and the next one then moves up. Tests
 * let time pass before they click, so that the banner has come to rest.
 */
#include "core/ErrorCode.h"
#include "engine/text/RichText.h"
#include "net/areas/EventDALC.h"
#include "tests/support/Clicks.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"
#include "ui/menu/GameNotification.h"

using namespace stelmaran;
using namespace ServerConstants;

namespace {

using Banner = GameNotification;

class NotificationTest : public MenuStage {
 protected:
  void SetUp() override {
    MenuStage::SetUp();
    // The project gets the same banner, so that game code which reaches for the project's
    // notification fills the queue looked at here.
    project().notification = banner = windows->AddNotificationObject();
  }
  void Add(int type, const std::string& data = "", int sender = 7) {
    // The name is Wanda whatever the sender's number is; friend and stranger differ by the number
    // alone.
    banner->AddToQueue(sender, "Wanda", type, data);
  }
  void Invite(int guildID) {
    // The doubled braces are fmt's way to write a single one, so the data is a plain JSON object
    // with the guild's number filled in.
    Add(Banner::TYPE_GUILD_INVITE,
        fmt::format(R"({{"gui0":{},"gui1":3,"gui2":"^Owls^","gui3":"OWL"}})", guildID));
  }
  std::vector<int> Types() const {
    std::vector<int> types;
    for (auto& entry : banner->queue()) types.push_back(entry.type);
    return types;
  }
  static std::string Shown() { return engine::RichText(Named("contentTxt")->Get<Text>()->text, true).shown; }

  Banner* banner = nullptr;
};

TEST_F(NotificationTest, EachTypeSaysItsTextOrIsDroppedWithBadData) {
  struct Case {
    int type;
    const char *data, *text;
  };
  // A null text marks data that has to be dropped without an entry: a word for a number, an
  // unknown item, broken JSON. Carets in a global message are marks and vanish, while braces in a
  // guild's name are kept as they are. The unknown type 77 is still queued and says just the name.
  for (auto [type, data, text] : {Case{Banner::TYPE_GLOBAL_MESSAGE, "The ^gates^ close", "The gates close"},
                                  {Banner::TYPE_PVP_EVENT_LOSE, "1200", "You lost to Wanda: -1,200 points"},
                                  {Banner::TYPE_PVP_EVENT_WIN, "many", nullptr},
                                  {Banner::TYPE_GUILD_JOIN, "{Owls}", "You are now a member of {Owls}."},
                                  {Banner::TYPE_ITEM_OBTAIN, "1,3", "Wanda now has Gold!"},
                                  {Banner::TYPE_DAILY_QUEST_COMPLETE, "", "Daily quest done: Wanda"},
                                  {Banner::TYPE_ITEM_OBTAIN, "99999,1", nullptr},
                                  {Banner::TYPE_ITEM_OBTAIN, "x", nullptr},
                                  {Banner::TYPE_GUILD_INVITE, "{", nullptr},
                                  {Banner::TYPE_ITEM_ADDED, "", nullptr},
                                  {77, "", "Wanda "}}) {
    Add(type, data);
    ASSERT_EQ(banner->queue().size(), text ? 1 : 0) << type << data;
    if (text) EXPECT_EQ(Shown(), text);
    // Each row has to start with an empty queue, or the size would count the entry before.
    banner->ForceNotificationEnd();
  }
}

TEST_F(NotificationTest, NewsEndByThemselvesAndQuestionsWait) {
  Add(Banner::TYPE_GLOBAL_MESSAGE, std::string(40, 'x'));
  Add(Banner::TYPE_FRIEND_REQUEST);
  // News of forty letters leave between 3.6 and 3.8 seconds. The friend request behind them has no
  // such end and is still there after another 30 seconds, until a button answers it.
  Pass(3.6);
  EXPECT_EQ(Types().size(), 2);
  Pass(0.2);
  EXPECT_EQ(Types(), std::vector<int>{Banner::TYPE_FRIEND_REQUEST});
  Pass(30);
  Click(Named("rightBtn"));
  Settle();
  EXPECT_TRUE(Types().empty());
  EXPECT_FALSE(Named("banner")->active());
}

TEST_F(NotificationTest, ATextThatLeadsToItsSenderClicks) {
  for (auto [type, clicks] : {std::pair{Banner::TYPE_PLAYER_LOGIN, 1}, {Banner::TYPE_GUILD_LEAVE, 0}}) {
    // The hero is the sender here, so the text has someone to lead to. A login's text clicks and a
    // guild leave's does not.
    Add(type, "", hero().id);
    Pass(1);
    EXPECT_EQ(ClicksIn([] { Click(Named("contentTxt")); }), clicks) << type;
    banner->ForceNotificationEnd();
    Pass(1);
  }
}

TEST_F(NotificationTest, AnEntryThatIsEndedTakesItsTimerAlong) {
  Add(Banner::TYPE_PLAYER_LOGIN);
  Add(Banner::TYPE_PVP_DUEL_SOURCE);
  Pass(1);
  // The login goes while its time is running. If its timer stayed behind, it would run out within
  // these ten seconds and take away the duel that has moved to the front.
  banner->RemoveNotificationType(Banner::TYPE_PLAYER_LOGIN);
  Pass(10);
  EXPECT_EQ(Types(), std::vector<int>{Banner::TYPE_PVP_DUEL_SOURCE});
}

TEST_F(NotificationTest, ThePlayersSwitchesDecideWhatIsTold) {
  constexpr int aFriend = 8;
  hero().addFriendData(std::make_shared<FriendData>(
      ServerObject{{CHARACTER_ID, aFriend}, {CHARACTER_NAME, "Bo"}, {CHARACTER_LEVEL, 1}}));
  Device().notificationsOther = false;
  Device().brawlRequestsFriend = false;
  // With these switches the stranger 7 loses the item news and keeps the brawl, and the friend 8
  // the other way round, which gives brawl, item. Once notifications are disabled the login is
  // dropped too, but the new daily quest still comes.
  for (int sender : {7, aFriend}) {
    Add(Banner::TYPE_ITEM_OBTAIN, "1,3", sender);
    Add(Banner::TYPE_BRAWL_INVITE, "1,a", sender);
  }
  Device().notificationsDisabled = true;
  for (int type : {Banner::TYPE_PLAYER_LOGIN, Banner::TYPE_DAILY_QUEST_NEW}) Add(type);
  EXPECT_EQ(Types(), (std::vector<int>{Banner::TYPE_BRAWL_INVITE, Banner::TYPE_ITEM_OBTAIN,
                                       Banner::TYPE_DAILY_QUEST_NEW}));
  EXPECT_EQ(banner->queue()[1].charID, aFriend);
}

TEST_F(NotificationTest, AnInvitationAnsweredElsewhereRemovesOnlyItself) {
  Invite(5);
  Invite(6);
  EXPECT_EQ(Shown(), "Wanda invites you to ^Owls^.");
  // The second invitation is withdrawn while the first is in front, so the button must still
  // answer for guild 5.
  hero().RemoveGuildInvite(6);
  ASSERT_EQ(Types().size(), 1);
  Settle();
  SentRequests sent;
  EXPECT_EQ(sent.By([&] { Click(Named("leftBtn")); }).keys.GetInt(GUILD_ID), 5);
  EXPECT_TRUE(Types().empty());
}

TEST_F(NotificationTest, AChallengeWaitsItsTurnAndGoesWithItsAnswer) {
  SentRequests sent;
  for (int type : {Banner::TYPE_PLAYER_LOGIN, Banner::TYPE_PLAYER_LOGIN, Banner::TYPE_PVP_DUEL_SOURCE}) Add(type);
  EXPECT_EQ(Types().back(), Banner::TYPE_PVP_DUEL_SOURCE);
  banner->RemoveNotificationType(Banner::TYPE_PLAYER_LOGIN);
  Settle();
  Click(Named("leftBtn"));
  // Even a reply that reports the challenger as offline ends the entry, as there is nothing left
  // to answer.
  PvPDALC::instance().dispatch(PvPDALC::DUEL_ACCEPT, {{ERROR_CODE, ErrorCode::PLAYER_OFFLINE}});
  EXPECT_TRUE(Types().empty());
}

TEST_F(NotificationTest, OverAWindowItStaysInTheMiddleAndLeavesTheCrossFree) {
  windows->ShowError("In the way");
  Add(Banner::TYPE_GLOBAL_MESSAGE, std::string(150, 'x'));
  Settle();
  EXPECT_EQ(banner->object()->FindBelow("banner")->box().anchoredPosition.x, 0);
  EXPECT_LE(banner->object()->FindBelow("contentTxt")->size().x, 380);
}

TEST_F(NotificationTest, LongerTextsAreSmaller) {
  // This is a reference to the text's own field, so it follows each load; the first size has to be
  // copied before the next message. The second message has 32 characters but shows 30, as its
  // carets do not count, and so it is larger than the one of 31.
  auto& size = Named("contentTxt")->Get<engine::Text>()->fontSize;
  Add(Banner::TYPE_GLOBAL_MESSAGE, std::string(31, 'x'));
  float small = size;
  banner->ForceNotificationEnd();
  Add(Banner::TYPE_GLOBAL_MESSAGE, "^" + std::string(30, 'x') + "^");
  EXPECT_LT(small, size);
}

TEST_F(NotificationTest, AnInvitationWithoutAServerLeadsNowhere) {
  ServerExtension::instance().serverInstanceID = "here";
  // Nothing follows the comma, so the invitation names no server, and the button opens no dialog.
  Add(Banner::TYPE_BRAWL_INVITE, "3,");
  Settle();
  Click(Named("leftBtn"));
  EXPECT_EQ(windows->dialogCount(), 0);
}

TEST_F(NotificationTest, JoiningABrawlWithdrawsAllInvitationsAndAnotherServerIsAskedFor) {
  ServerExtension::instance().serverInstanceID = "here";
  // The first invitation is for another server, so its button brings up a message. After the
  // second click all three brawls are gone, the one that was not answered as well, and the friend
  // request stays.
  for (auto* data : {"3,there", "4,here", "5,here"}) Add(Banner::TYPE_BRAWL_INVITE, data);
  Add(Banner::TYPE_FRIEND_REQUEST);
  Settle();
  Click(Named("leftBtn"));
  EXPECT_NE(Told(), "");
  windows->ClearAllWindows();
  Settle();
  Click(Named("leftBtn"));
  EXPECT_EQ(Types(), std::vector<int>{Banner::TYPE_FRIEND_REQUEST});
}

}  // namespace
