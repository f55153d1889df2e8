// What the server says while a window about guilds or friends is open.
#include "character/model/Character.h"
#include "character/profile/CharacterProfileWindow.h"
#include "data/language/Language.h"
#include "engine/ui/Toggle.h"
#include "net/areas/GuildDALC.h"
#include "practice/Folk.h"
#include "session/Project.h"
#include "social/chat/ChatLinkTesting.h"
#include "social/chat/ChatStream.h"
#include "social/chat/ConversationWindow.h"
#include "social/friends/FriendList.h"
#include "social/friends/FriendWindow.h"
#include "social/guild/GuildScreen.h"
#include "social/guild/home/GuildMainPanel.h"
#include "social/guild/home/GuildWindow.h"
#include "tests/support/Clicks.h"
#include "tests/support/GameStage.h"
#include "ui/framework/Sample.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace engine;

namespace {

struct SocialWindowsTest : GameStage {
  // Opens a sample by its name and returns the topmost dialog once things have settled. The
  // pointer is plain, so a test that expects the window to close keeps it in a Ref, which turns
  // false when the window is destroyed.
  WindowsMain* Show(const std::string& sample) {
    Language::Init(*Language::LoadLangFromDLC(false));
    Sample::All().at(sample)(*windows);
    Settle();
    return windows->GetLastDialog();
  }
  // GameData is a single instance that outlives the test, so a project left in it would reach the
  // next one.
  void TearDown() override {
    GameStage::TearDown();
    GameData::instance().PROJECT = nullptr;
  }
};

TEST_F(SocialWindowsTest, NoWindowOutlivesTheMembership) {
  for (auto sample :
       {"GuildWindow", "GuildMemberWindow", "GuildOptionsWindow", "GuildPermissionsWindow",
        "GuildPerksWindow", "GuildApplicantsWindow", "GuildInventoryWindow", "GuildInviteWindow"}) {
    Ref<WindowsMain> window = Show(sample);
    ASSERT_TRUE(window) << sample;
    // Only the character's data changes here; no window is told to close. Each has to notice the
    // loss by itself before Settle is over.
    Character::Playing()->guildData = nullptr;
    Settle();
    EXPECT_FALSE(window) << sample;
  }
}

TEST_F(SocialWindowsTest, AWindowGoesWithItsPermission) {
  for (auto sample : {"GuildPermissionsWindow", "GuildApplicantsWindow"}) {
    Ref<WindowsMain> window = Show(sample);
    ASSERT_TRUE(window) << sample;
    // The membership stays and only the permissions become empty, so this is a separate reason to
    // close from the test above.
    GuildScreen::guild()->setPermissions({});
    Settle();
    EXPECT_FALSE(window) << sample;
  }
}

TEST_F(SocialWindowsTest, ARefusedOpenToggleGoesBack) {
  auto* open = Show("GuildOptionsWindow")->object()->GetBelow<Toggle>();
  GuildScreen::guild()->setRank(Guild::RANK_LEADER);
  Click(open->object());
  // The toggle moves at once, before the server has answered. Without this check the last one
  // would also pass if the click had done nothing.
  ASSERT_TRUE(open->isOn());
  GuildDALC::instance().dispatch(GuildDALC::OPEN, {{ERROR_CODE, 58}});
  EXPECT_FALSE(open->isOn());
}

TEST_F(SocialWindowsTest, TheArrowsScrollALongMessage) {
  auto* box = Show("GuildWindow")->object()->GetBelow<GuildMessageBox>();
  box->SetMessage("First" + std::string(19, '\r') + "Last");
  Frame(2);
  auto* field = box->object()->GetBelow<InputField>();
  // Starts from the top, whatever position the new message left. Each arrow then moves by 0.05,
  // and the last click up finds the field at 0 and must stay there instead of going negative.
  field->SetScrollPosition(0);
  Frame();
  for (auto [arrow, position] :
       {std::pair{"downBtn", 0.05f}, {"downBtn", 0.1f}, {"upBtn", 0.05f}, {"upBtn", 0.f}, {"upBtn", 0.f}}) {
    Click(box->object()->FindBelow(arrow));
    EXPECT_NEAR(field->scrollPosition(), position, 0.001) << arrow;
  }
}

TEST_F(SocialWindowsTest, TheGuildsFormTakesItsKeysBesideAFriendsMessage) {
  auto* form = Show("GuildCreateWindow")->object();
  auto *name = form->FindBelow("guildNameTxt")->Get<InputField>(),
       *initials = form->FindBelow("guildInitialsTxt")->Get<InputField>();
  name->Activate();
  // Opened beside the form while the name field has the focus, which must not stop the form from
  // getting its keys.
  auto* talk = windows->OpenConversation(Character::Playing()->conversationWith(7, "Bo"));
  auto press = [](const char* key) { Input::Key(key), Frame(2); };
  press("Tab");
  EXPECT_TRUE(initials->hasFocus());
  // The form has two fields to go through, so a second Tab wraps round to the first.
  press("Tab");
  EXPECT_TRUE(name->hasFocus());
  EXPECT_EQ(ClicksIn([&] { press("Return"); }), 1) << "it says what is missing";
  windows->GetLastDialog()->OnClose();
  Settle();

  // Now the focus is in the conversation, and the form, though still open, must not pull it away
  // on Tab.
  auto* answer = talk->object()->GetBelow<InputField>();
  answer->Activate();
  press("Tab");
  EXPECT_TRUE(answer->hasFocus());
}

TEST_F(SocialWindowsTest, DecliningAllDropsThePendingInvitations) {
  Ref<WindowsMain> window = Show("GuildInvitesWindow");
  // An empty list at the start would make the final check meaningless.
  ASSERT_FALSE(Character::Playing()->guildInvites.empty());
  Click(window->object()->FindBelow("declineAllBtn"));
  Settle();
  Click(windows->GetLastDialog()->object()->FindBelow("yesBtn"));
  Settle();
  // The invitations go in three steps: the button asks, yes confirms, and this reply without an
  // error code clears them and closes the window.
  GuildDALC::instance().dispatch(GuildDALC::INVITE_DECLINE_ALL, {});
  Settle();
  EXPECT_TRUE(Character::Playing()->guildInvites.empty());
  EXPECT_FALSE(window);
}

TEST_F(SocialWindowsTest, AFriendWhoComesMovesUpAndTheListStaysWhereItWas) {
  auto* window = Show("FriendWindow");
  auto* list = window->object()->GetBelow<MultiplePrefabsFriendList>();
  Character& hero = *Character::Playing();
  for (const auto& one : practice::Folk()) hero.addFriendData(std::make_shared<FriendData>(one));
  list->SetOffset({0, 120});
  // The last row is the one with the furthest to move up. It is read before the change, as the
  // order differs afterwards.
  int last = list->Data.rows.back()->id();
  // The friend comes online while the window is disabled, so enabling it has to bring the rows up
  // to date without resetting the offset.
  window->Disable();
  hero.setPlayerOnline(last, true);
  window->Enable();
  Frame();
  // Rows may be null, hence the check before each use. The friend must stand before the first one
  // who is offline; if nobody is, the search covers the whole list.
  auto firstAway = std::ranges::find_if(list->Data.rows, [](auto& row) { return row && row->offline(); });
  EXPECT_TRUE(
      std::any_of(list->Data.rows.begin(), firstAway, [&](auto& row) { return row && row->id() == last; }));
  EXPECT_FLOAT_EQ(list->offset().y, 120);
}

TEST_F(SocialWindowsTest, LayoutsAndLinksCanBeTriedWithoutFriends) {
  auto* blank = Open<FriendList>(
      "<list size='200 100'><component class='FriendList'/><row name='row' size='200 20'/></list>");
  Frame();
  // The list is 100 high and a row 20, so five would fit; the 15 blank rows are more than the view
  // can hold.
  EXPECT_EQ(blank->rowCount(), 15);

  auto* stream = Show("ConversationWindow")->object()->GetBelow<ChatStream>();
  stream->object()->Add<ChatLinkTesting>();
  Frame();
  // The link names Bo with id 7, yet with the testing component on the stream the profile shows
  // the player's own name.
  stream->LINK_CLICKED.Raise("7,Bo");
  Settle();
  auto* profile = windows->GetDialogByClass<CharacterProfileWindow>();
  ASSERT_TRUE(profile);
  EXPECT_EQ(profile->object()->FindBelow("topperTxt")->Get<Text>()->text, Character::Playing()->name);
}

}  // namespace
