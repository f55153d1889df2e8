/*
 * Runs the brawl book, the room model and the lobby and room windows against a small book and
 * made-up server messages. Room builds a room as the server would send it, Enter opens its window
 * and Hear passes a message to the brawl's handler, then waits until the windows have settled.
 * What the windows send in return is caught by the recorder, so a test can compare a click with
 * the request it causes. Locks depend on the zones the hero has completed, none unless a test wins
 * some.
 */
#include <gmock/gmock.h>

#include "companions/familiars/FamiliarPlaces.h"
#include "events/brawl/lobby/BrawlCreateWindows.h"
#include "events/brawl/lobby/BrawlFilterWindow.h"
#include "events/brawl/lobby/BrawlWindow.h"
#include "events/brawl/room/BrawlRoomInviteWindow.h"
#include "events/brawl/room/BrawlRoomWindow.h"
#include "events/model/BrawlBook.h"
#include "practice/Folk.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/MenuStage.h"
#include "tests/support/SentRequests.h"
#include "tests/support/TinyCampaign.h"

using namespace stelmaran;
using namespace ServerConstants;
using enum ServerExtension::Area;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The ids run without gaps from the first of the practice folk, so an id less MAREN is that hero's
// index there. Room depends on it.
constexpr int MAREN = 70'001, TOBIAS = 70'002, ILKA = 70'003;

// Maren plays, who has completed no zone.
class BrawlTest : public MenuStage {
 protected:
  void SetUp() override {
    MenuStage::SetUp();
    // The book holds entries that must not be offered: a difficulty link that is defined nowhere,
    // a tier without difficulties, and a tier and a brawl that ask for zone 2. Brawl 2 stands
    // before brawl 1, so the order in the file differs from that of the ids.
    Convert<&Books::brawlBook>(BrawlBook::Init, R"(<data>
      <difficulties><difficulty id="1" link="easy" seals="1"/><difficulty id="3" link="hard" seals="2"/></difficulties>
      <brawls>
        <brawl id="2" name="Giant">
          <tier id="1"><difficulty link="easy"/><difficulty link="hard"/><difficulty link="unheard of"/></tier>
          <tier id="2"><difficulty link="easy"/><difficulty link="hard"/></tier>
          <tier id="3" zoneCompleteReq="2"><difficulty link="easy"/></tier>
          <tier id="4"/></brawl>
        <brawl id="1" name="Troll"><tier id="1"><difficulty link="easy"/></tier></brawl>
        <brawl id="3"><tier id="1" zoneCompleteReq="2"><difficulty link="easy"/></tier></brawl>
        <brawl id="9"><tier id="1"><difficulty link="easy"/></tier></brawl>
      </brawls></data>)");
  }

  // Its heroes by id: 0 for a free slot, negative for who is ready. The first one leads.
  static ServerObject Room(std::vector<int> heroes, int index = 1, int tier = 1, int difficulty = 1) {
    // Free slots become empty objects, so the number of slots is the length of the list. The first
    // id is used as the leader as it stands, so the list can't be empty and a leader can't be
    // given as ready.
    std::vector<ServerObject> slots;
    for (int id : heroes)
      slots.push_back(id ? ServerObject(practice::Folk()[std::abs(id) - MAREN]).Put(BRAWL_READY, id < 0)
                         : ServerObject());
    return {{BRAWL_INDEX, index},      {BRAWL_ID, 2},
            {BRAWL_TIER_ID, tier},     {BRAWL_TIER_DIFFICULTY_ID, difficulty},
            {BRAWL_LEADER, heroes[0]}, {BRAWL_PLAYERS, slots}};
  }
  static void Hear(int action, const ServerObject& message = {}) {
    BrawlDALC::instance().dispatch(action, message);
    Settle();
  }
  static void Enter(const ServerObject& room) {
    BrawlRoomWindow::Enter(room, false);
    Settle();
  }
  template <class List>
  static List& Shown() {
    // The window with this list has to be open, as the result is used without a check.
    return *engine::Scene::FindComponent<List>();
  }
  static bool Usable(std::string_view name) { return Named(name)->Get<engine::Selectable>()->usable(); }
  // Chooses by id and not by position, so a test doesn't depend on the order of the entries. An id
  // that isn't offered chooses nothing.
  void Pick(std::string_view dropdown, int id) {
    Click(Named(dropdown));
    Settle();
    for (auto item : Shown<DropdownList>().Data.rows)
      if (item->id == id) Shown<DropdownList>().Broad(*item);
    Settle();
  }

  SentRequests sent;
};

// Tiers 1 and 2 are open; tier 3 waits for zone 2 and tier 4 has nothing to fight. Tier 1 keeps
// two of its three difficulties, as the third link leads nowhere.
TEST_F(BrawlTest, TheBookOffersWhatIsOpenAndCanBeFought) {
  const BrawlRef* giant = BrawlBook::Lookup(2);
  EXPECT_EQ(BrawlBook::GetFirstBrawl(), giant);
  EXPECT_THAT(BrawlBook::GetOpenBrawls(), ElementsAre(BrawlBook::Lookup(1), giant));
  EXPECT_THAT(giant->openTiers(), ElementsAre(giant->getTier(1), giant->getTier(2)));
  EXPECT_EQ(giant->getTier(1)->difficulties.size(), 2);
  auto* hard = giant->getTier(2)->getDifficulty(3);
  // A difficulty knows its brawl and its tier, so it can be passed around alone. The number 3 here
  // is its id, not its place in the tier.
  EXPECT_EQ(std::tuple(hard->brawlRef, hard->tierRef->id, hard->difficultyRef->seals),
            std::tuple(giant, 2, 2));
}

TEST_F(BrawlTest, ARoomKnowsItsSlotsAndTakesOnlyItsOwnChanges) {
  auto room = BrawlRoom::fromServerObject(Room({MAREN, 0, -ILKA}));
  EXPECT_THAT(room->getPlayerOrder(), ElementsAre(MAREN, 0, ILKA));
  // Ilka alone is marked ready and that is enough: neither the free slot nor the leader holds the
  // room up.
  EXPECT_TRUE(room->getReady() && !room->isFull() && !room->isEmpty());
  // This change carries index 2 while the room has 1, so it must leave the room as it was, leader
  // included.
  room->checkChanges(*BrawlRoom::fromServerObject(Room({TOBIAS}, 2)));
  EXPECT_EQ(room->leader, MAREN);
  room->checkChanges(*BrawlRoom::fromServerObject(Room({TOBIAS, MAREN})));
  EXPECT_TRUE(room->leader == TOBIAS && room->isFull() && !room->getReady());
  // Ilka is no longer in the room since the last change, so removing her does nothing. Tobias
  // leaves a 0 in his slot and Maren stays in the second: slots don't close up.
  room->removePlayer(ILKA);
  room->removePlayer(TOBIAS);
  EXPECT_THAT(room->getPlayerOrder(), ElementsAre(0, MAREN));
}

TEST_F(BrawlTest, TheLobbyShowsTheLastSearchHardestFirstWithoutUnknownRooms) {
  windows->NewBrawlWindow()->DoSearch();
  // This reply belongs to a search that a later one has replaced. Its room isn't listed, and the
  // icon keeps turning until the next reply.
  Hear(BrawlDALC::SEARCH, {{BRAWL_ROOMS, std::vector{Room({ILKA}, 99)}}});
  EXPECT_EQ(Shown<BrawlSearchList>().Data.Count(), 0);
  EXPECT_TRUE(Named("loadingIcon")->active());
  // Room 8 has difficulty 2, which the book lacks, so it is left out. The others are sorted by
  // tier and then by difficulty: 5 has tier 2 with 3, 9 has tier 2 with 1, and 7 has tier 1.
  Hear(BrawlDALC::SEARCH, {{BRAWL_ROOMS, std::vector{Room({ILKA}, 7, 1, 1), Room({ILKA}, 5, 2, 3),
                                                     Room({ILKA}, 8, 2, 2), Room({ILKA}, 9, 2, 1)}}});
  std::vector<int> listed;
  for (auto& room : Shown<BrawlSearchList>().Data.rows) listed.push_back(room->index);
  EXPECT_THAT(listed, ElementsAre(5, 9, 7));
  EXPECT_FALSE(Named("loadingIcon")->active());
}

TEST_F(BrawlTest, JoiningAnUnknownRoomIsAnErrorAndLeavesIt) {
  // Brawl 2 has no tier 8. The server already counts the hero as a member, so an error alone
  // wouldn't do: the room has to be left as well.
  EXPECT_EQ(sent.By([] { Enter(Room({ILKA, MAREN}, 1, 8)); }), Sent(BRAWL_DALC, BrawlDALC::LEAVE));
  EXPECT_THAT(Told(), HasSubstr("doesn't know that brawl"));
  EXPECT_FALSE(windows->HasDialogByClass<BrawlRoomWindow>());
}

TEST_F(BrawlTest, TheFilterDropsATierThatItsBrawlLacksAndSearchesOnlyAfterAChoice) {
  windows->NewBrawlWindow();
  Hear(BrawlDALC::SEARCH);
  sent.By([] {});
  // Closing the filter with nothing chosen must not cost a search.
  EXPECT_EQ(sent.By([&] { windows->NewBrawlFilterWindow()->OnClose(); }), Sent());
  Settle();
  auto* filter = windows->NewBrawlFilterWindow();
  Settle();
  Pick("tierDropdown", 2);
  Pick("difficultyDropdown", 3);
  // Brawl 2 has the chosen tier, so it stays. Brawl 1 has tier 1 alone, so the tier falls back to
  // -1, for no choice. The difficulty of 3 is kept even though that brawl offers only the easy
  // one.
  Pick("brawlDropdown", 2);
  EXPECT_EQ(Device().GetBrawlTierFilter(), 2);
  Pick("brawlDropdown", 1);
  EXPECT_EQ(sent.By([&] { filter->OnClose(); }),
            Sent(BRAWL_DALC, BrawlDALC::SEARCH,
                 {{BRAWL_ID, 1}, {BRAWL_TIER_ID, -1}, {BRAWL_TIER_DIFFICULTY_ID, 3}}));
}

TEST_F(BrawlTest, ASummonReplacesALockedTierAndKeepsTheDifficultyAcrossTiers) {
  // A remembered choice that isn't open: tier 3 asks for zone 2. The window must replace it with
  // tier 1 and start without a difficulty.
  Device().SetBrawlTierSelected(MAREN, 2, 3);
  windows->NewBrawlCreateDifficultyWindow(BrawlBook::Lookup(2));
  Settle();
  EXPECT_EQ(Device().GetBrawlTierSelected(MAREN, 2), 1);
  EXPECT_EQ(Device().GetBrawlDifficultySelected(MAREN, 2), -1);
  // Tier 2 has the hard difficulty, too, so the choice made under tier 1 survives the change and
  // goes out with the request.
  Pick("difficultyDropdown", 3);
  Pick("tierDropdown", 2);
  // The box starts out ticked, so one click makes the brawl public.
  Click(Named("privateCheckBox"));
  EXPECT_TRUE(Device().GetBrawlPublicSelected());
  // The limits reach from 0 to the largest 32-bit number, so they shut nobody out.
  EXPECT_EQ(sent.By([&] { Click(Named("createBtn")); }), Sent(BRAWL_DALC, BrawlDALC::CREATE,
                                                              {{BRAWL_RULES_PUBLIC, true},
                                                               {BRAWL_RULES_MIN_STATS, 0},
                                                               {BRAWL_RULES_MAX_STATS, 2147483647},
                                                               {BRAWL_ID, 2},
                                                               {BRAWL_TIER_ID, 2},
                                                               {BRAWL_TIER_DIFFICULTY_ID, 3}}));
}

TEST_F(BrawlTest, AFamiliarsBrawlOpensWithItsFirstTier) {
  SetPlainZones(2);
  // Zone 1 isn't enough: the only tier of brawl 3 asks for zone 2. The same place is visited again
  // after that zone is won, so the lock has to be looked up at the visit and not kept from when
  // the place was read.
  WinNode(hero().zones, 1);
  auto places = FamiliarPlace::listFromServerObject(
      {{Keys::FAMILIAR_ZONES, std::vector{ServerObject{{Keys::BATTLE_TYPE, 9}, {Keys::ZONE_ID, 3}}}}});
  places.at(0).Visit();
  EXPECT_THAT(Told(), HasSubstr("first complete"));
  WinNode(hero().zones, 2);
  places[0].Visit();
  EXPECT_TRUE(windows->HasDialogByClass<BrawlCreateDifficultyWindow>());
}

TEST_F(BrawlTest, TheSlideInFreesNeitherTheStartNorAReadyMembersCloseButton) {
  // The leader can't start while Ilka isn't ready. The change that marks her ready has to free the
  // button in the open window.
  Enter(Room({MAREN, ILKA}));
  EXPECT_FALSE(Usable("startBtn"));
  Hear(BrawlDALC::CHANGE, Room({MAREN, -ILKA}));
  EXPECT_EQ(sent.By([&] { Click(Named("startBtn")); }), Sent(BRAWL_DALC, BrawlDALC::START));
  Hear(BrawlDALC::START);
  // Now as a ready member of another's room: the one way on is to take the readiness back, so
  // closing is barred until then.
  Enter(Room({ILKA, -MAREN}));
  EXPECT_TRUE(Usable("unreadyBtn"));
  EXPECT_FALSE(Usable("closeBtn") || Usable("privateCheckBox"));
}

TEST_F(BrawlTest, AMoveShowsAtOnceAndThePushHasTheLastWord) {
  Enter(Room({MAREN, ILKA, 0, 0}));
  auto& list = Shown<BrawlTeamList>();
  // The leader's own row can be neither moved up nor removed.
  EXPECT_FALSE(list.HolderOf(0)->upBtn->usable() || list.HolderOf(0)->removeBtn->usable());
  // The request lists the whole order, with free slots as 0, so the server can tell a move into a
  // gap from one past a hero.
  EXPECT_EQ(sent.By([&] { Click(list.HolderOf(1)->upBtn->object()); }),
            Sent(BRAWL_DALC, BrawlDALC::ORDER, {{BRAWL_PLAYERS, std::vector{ILKA, MAREN, 0, 0}}}));
  // The new order shows before the server has answered. The message that follows still has the old
  // one, and that wins.
  EXPECT_EQ(list.HolderOf(0)->nameTxt->text, "Ilka");
  Hear(BrawlDALC::CHANGE, Room({MAREN, ILKA, 0, 0}));
  EXPECT_EQ(list.HolderOf(0)->nameTxt->text, "Maren");
}

TEST_F(BrawlTest, ALeadersNextRoomIsAsPrivateAsHisLastBrawl) {
  // Here the hero is a member of a public room. The setting has to be remembered past its
  // beginning and sent as a rule when she next leads a room herself.
  Enter(Room({ILKA, MAREN}).Put(BRAWL_RULES_PUBLIC, true));
  Hear(BrawlDALC::BEGIN);
  Sent request = sent.By([] { Enter(Room({MAREN, 0})); });
  EXPECT_EQ(request.action, BrawlDALC::RULES);
  EXPECT_TRUE(request.keys.GetBool(BRAWL_RULES_PUBLIC));
}

TEST_F(BrawlTest, ARefusalLeavesThePrivateBoxAsItIsAndKeepsNobodyInTheRoom) {
  Enter(Room({MAREN, 0}));
  auto* box = Named("privateCheckBox")->Get<engine::Toggle>();
  Hear(BrawlDALC::RULES);
  // What counts is the change, whichever way the box starts.
  bool before = box->isOn();
  Click(box->object());
  // The refusal is reported but doesn't turn the box back: it keeps the state that the click gave
  // it.
  Hear(BrawlDALC::RULES, {{ERROR_CODE, 1}});
  EXPECT_NE(box->isOn(), before);
  // The error lies over the room and has to be closed before the room's buttons can be used.
  windows->GetDialogByClass<DialogWindow>()->OnClose();
  Settle();

  Click(Named("closeBtn"));
  Settle();
  Click(Named("yesBtn"));
  // Even a refused leave closes the room's window, so a hero can't be stuck in it. The error then
  // lies on top.
  Hear(BrawlDALC::LEAVE, {{ERROR_CODE, 1}});
  EXPECT_FALSE(windows->HasDialogByClass<BrawlRoomWindow>());
  EXPECT_TRUE(windows->GetLastDialog()->Is("DialogWindow")) << "keys are for what lies on top";
}

TEST_F(BrawlTest, ARefusedMessageSaysWhy) {
  Enter(Room({MAREN}));
  Hear(BrawlDALC::MESSAGE, {{ERROR_CODE, 37}});
  // The reason appears in the chat itself, where the message was written.
  EXPECT_THAT(Shown<BrawlRoomChatBox>().GetContents(), HasSubstr("muted"));
}

TEST_F(BrawlTest, CandidatesAreOnlineOutsideTheRoomAndTheStrongestFirst) {
  // Added out of order on purpose, so the list has to sort them. The index 4 is the one who is
  // offline and must not be offered.
  for (int who : {2, 1, 4, 3})
    hero().addFriendData(
        std::make_shared<FriendData>(CharacterData::fromServerObject(practice::Folk()[who]), who != 4));
  Enter(Room({MAREN, 0}));
  // The button belongs to the free slot, the second row.
  Click(Shown<BrawlTeamList>().HolderOf(1)->addBtn->object());
  Settle();
  auto listed = [] {
    std::vector<int> ids;
    for (auto& user : Shown<BrawlInviteList>().Data.rows) ids.push_back(user->id());
    return ids;
  };
  EXPECT_THAT(listed(), ElementsAre(TOBIAS, ILKA, 70'004));
  // Ilka takes the free slot while the list of candidates is open, so she has to vanish from it
  // without its being opened again.
  Hear(BrawlDALC::CHANGE, Room({MAREN, ILKA}));
  EXPECT_THAT(listed(), ElementsAre(TOBIAS, 70'004));
}

}  // namespace
