/*
 * Plays the server to the hero selection window: lists of heroes are dispatched through
 * PlayerDALC, and the tests read the tiles, buttons and questions that come of them and catch the
 * requests that clicks send. The window is opened before the list arrives, as it fills itself from
 * the answer. Who plays at the moment is set in the current project and bears on whether a
 * confirmation sends anything. The later tests mark the list with a linkage conflict, upon which a
 * second window lets the player keep one of two heroes.
 */
#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/profile/CharacterNFTNameChangeWindow.h"
#include "character/profile/CharacterPlatformLinkWindow.h"
#include "core/Filter.h"
#include "engine/motion/Animator.h"
#include "net/areas/PlayerDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
using namespace ServerConstants;
using namespace engine;

namespace {

struct HeroSelectionTest : GameStage {
  void SetUp() override {
    GameStage::SetUp();
    GameData::instance().Init();
  }
  void TearDown() override {
    GameData::instance().Init();
    GameStage::TearDown();
  }
  static ServerObject Hero(int id) {
    return {{CHARACTER_ID, id}, {CHARACTER_NAME, fmt::format("Hero {}", id)}, {CHARACTER_LEVEL, 10 + id}};
  }
  static ServerObject NFT(NFTState state, const char* card = R"("frame": "ruby", "background": "embers")") {
    // Doubled braces come out single, so the card's text lands inside an object of its own: the
    // default gives "card": {"frame": "ruby", "background": "embers"}.
    auto looks = fmt::format(R"({{"name": "No. 7", "puppet": {{"skin": "ember"}}, "card": {{{}}}}})", card);
    return {
        {NFT_CHARACTER_RAW_DATA, looks}, {NFT_CHARACTER_TOKEN, "token"}, {NFT_CHARACTER_STATE, int(state)}};
  }
  static void Play(int id, const std::string& name = "Mara") {
    auto& hero = Current::project().character = std::make_unique<Character>(id);
    hero->name = name;
  }
  static void Click(const Component* window, std::string_view button) {
    window->object()->FindBelow(button)->GetBelow<Button>()->Click();
  }
  // To the question that is open.
  void Say(std::string_view button) {
    Click(windows->GetLastDialog(), button);
    Settle();
  }
  static void Answer(const std::vector<ServerObject>& heroes) {
    // An empty object in the list stands for a free place.
    PlayerDALC::instance().dispatch(PlayerDALC::GET_CHARACTER_LIST, {{PLAYER_CHARACTERS, heroes}});
  }
  static std::string TextOf(HeroSelectWindow& window, std::string_view object) {
    return window.object()->FindBelow(object)->GetBelow<Text>(true)->text;
  }
  // The names on the tiles; the selected one in brackets.
  static std::string Tiles(HeroSelectWindow& window) {
    std::string names;
    for (Object* tile : window.object()->FindBelow("heroContent")->children()) {
      bool isSelected = tile->FindBelow("frameSelected")->activeSelf();
      const std::string& name = tile->FindBelow("label")->Get<Text>()->text;
      names += isSelected ? fmt::format("[{}]", name) : fmt::format(" {} ", name);
    }
    return names;
  }
};

TEST_F(HeroSelectionTest, ATileForEachPlaceAndOneOfThemSelected) {
  Play(3);
  auto chosen = CharacterData::fromServerObject(Hero(3));
  auto* window = windows->NewHeroSelectWindow(chosen, true);
  struct Case {
    std::vector<ServerObject> heroes;
    const char *tiles, *button;
  };
  // Hero 3 was chosen beforehand. Without any heroes there is still one tile for a new one;
  // without hero 3 the first hero is selected, and a free place in between keeps its tile; when
  // hero 3 is in the list he is selected, though second.
  for (auto& [heroes, tiles, button] :
       {Case{{}, "[ui_new_hero]", "ui_create"},
        {{Hero(1), {}, Hero(2)}, "[Hero 1] ui_new_hero  Hero 2 ", "ui_confirm"},
        {{Hero(1), Hero(3)}, " Hero 1 [Hero 3]", "ui_confirm"}}) {
    SCOPED_TRACE(tiles);
    window->Call("OnRefreshBtn");
    Answer(heroes);
    EXPECT_EQ(Tiles(*window), tiles);
    EXPECT_EQ(TextOf(*window, "confirmBtn"), button);
  }
  window->object()->FindBelow("heroTile0")->Get<Button>()->Click();
  EXPECT_EQ(Tiles(*window), "[Hero 1] Hero 3 ");
  window->Call("OnRefreshBtn");
  Answer({});
  EXPECT_EQ(TextOf(*window, "levelTierTxt"), "ui_level_count\nui_tier_count");
  EXPECT_EQ(TextOf(*window, "powerTxt"), "6");
}

TEST_F(HeroSelectionTest, ThereIsOneAtATime) {
  auto* window = windows->NewHeroSelectWindow(nullptr, true);
  // The open window is returned, although the arguments differ now.
  EXPECT_EQ(windows->NewHeroSelectWindow(nullptr, false), window);
  EXPECT_EQ(windows->dialogCount(), 1);
  // A destroyed window mustn't be handed out again. Its address is no proof, since the new window
  // may get the same one, so only null is ruled out.
  window->DoDestroy();
  EXPECT_NE(windows->NewHeroSelectWindow(nullptr, false), nullptr);
}

TEST_F(HeroSelectionTest, ConfirmsAnotherHeroOnly) {
  SentRequests sent;
  Play(1);
  auto* window = windows->NewHeroSelectWindow(CharacterData::fromServerObject(Hero(1)), true);
  Answer({Hero(1), Hero(2)});
  auto confirm = [&] { window->object()->FindBelow("confirmBtn")->Get<Button>()->Click(); };
  window->object()->FindBelow("heroTile1")->Get<Button>()->Click();
  EXPECT_EQ(sent.By(confirm).action, PlayerDALC::SELECT_CHARACTER);
  window->object()->FindBelow("heroTile0")->Get<Button>()->Click();
  // No answer to the first request has come, so hero 1 still plays; choosing him again sends
  // nothing, which By tells as -1, and just closes the window.
  EXPECT_EQ(sent.By(confirm).action, -1);
  EXPECT_TRUE(window->scrollingOut);
}

TEST_F(HeroSelectionTest, BeforeTheGameEvenTheLoginsOwnHeroIsConfirmed) {
  SentRequests sent;
  Play(1);
  auto* window = windows->NewHeroSelectWindow(nullptr, false);
  Answer({Hero(1)});
  // With false as the second argument the hero who already plays is sent all the same, unlike in
  // the test above.
  EXPECT_EQ(sent.By([&] { Click(window, "confirmBtn"); }).keys.GetInt(CHARACTER_ID), 1);
}

TEST_F(HeroSelectionTest, AFreePlaceIsSelectedAndTheButtonFillsIt) {
  auto* window = windows->NewHeroSelectWindow(CharacterData::fromServerObject(Hero(1)), true);
  Answer({Hero(1), {}});
  Settle();
  // The click goes to the picture within the tile, and it only selects; the window for making a
  // hero opens with the button.
  Stage::Click(window->object()->FindBelow("heroTile1")->FindBelow("placeholderDisplay"));
  Settle();
  EXPECT_EQ(Tiles(*window), " Hero 1 [ui_new_hero]");
  EXPECT_EQ(windows->GetLastDialog(), window);
  Click(window, "confirmBtn");
  EXPECT_TRUE(windows->GetLastDialog()->Is("CharacterCustomizeWindow"));
}

TEST_F(HeroSelectionTest, WhoHasToChooseCanOnlyLogOutInstead) {
  for (auto [platform, canLogOut] :
       {std::pair{AppInfo::PLATFORM_ANDROID, false}, {AppInfo::PLATFORM_DESKTOP, true}}) {
    AppInfo::platform = platform;
    auto* window = windows->NewHeroSelectWindow(nullptr, false);
    Answer({});
    Settle();
    EXPECT_FALSE(window->closeBtn->object()->activeSelf());
    EXPECT_FALSE(window->DoBack());
    EXPECT_EQ(windows->GetLastDialog(), window) << "the back key does nothing";
    EXPECT_EQ(window->object()->FindBelow("logoutBtn")->active(), canLogOut);
    if (canLogOut) Click(window, "logoutBtn");
    // On Android the selection itself is still the last dialog, on the desktop it is the question
    // about logging out.
    EXPECT_EQ(windows->GetLastDialog()->Is("DialogWindow"), canLogOut);
    // Otherwise the next round would get this same window back, made for the other platform.
    windows->ClearAllWindows();
    Settle();
  }
  // The platform is static and would outlast the test.
  AppInfo::platform = -1;
}

TEST_F(HeroSelectionTest, TheHeroWhoPlaysIsInView) {
  auto* window = windows->NewHeroSelectWindow(CharacterData::fromServerObject(Hero(7)), true);
  Answer({Hero(1), Hero(2), Hero(3), Hero(4), Hero(5), Hero(6), Hero(7)});
  Settle();
  Rect tile = window->object()->FindBelow("heroTile6")->worldBox();
  EXPECT_LE(tile.Right(), window->object()->FindBelow("viewport")->worldBox().Right());
}

TEST_F(HeroSelectionTest, NFTHeroesHaveTheirCardsAndFrozenOnesStandStill) {
  auto* window = windows->NewHeroSelectWindow(nullptr, true);
  struct Case {
    ServerObject hero;
    std::string shown;
    bool moves;
  };
  // The plain background gives way only to a card with a frame: with embers alone it stays.
  // Freezing changes nothing of the card but adds two parts and stops the animators.
  for (auto& [hero, shown, moves] :
       {Case{Hero(1), "baseBackground ", true},
        {NFT(NFTState::dravolumHero), "embers ruby nftGenBanner ", true},
        {NFT(NFTState::dravolumHero, R"("background": "embers")"), "baseBackground embers nftGenBanner ",
         true},
        {NFT(NFTState::dravolumHeroFrozen), "embers ruby nftGenBanner freeze freezeOverlay ", false}}) {
    SCOPED_TRACE(shown);
    window->DoGetCharacterList();
    Answer({hero});
    Object* tile = window->object()->FindBelow("heroTile0");
    std::string seen;
    for (std::string name : {"baseBackground", "embers", "ruby", "nftGenBanner", "freeze", "freezeOverlay"})
      if (Object* part = tile->FindBelow(name); part && part->active()) seen += name + " ";
    EXPECT_EQ(seen, shown);
    // The figures stand outside the tiles, under a root of their own, so both places are searched
    // for animators.
    for (Object* root : {tile->FindBelow("backgroundContainer"), window->object()->FindBelow("figures")})
      for (auto* animator : root->GetAllBelow<Animator>()) EXPECT_EQ(animator->enabled(), moves);
  }
}

TEST_F(HeroSelectionTest, ATallHeroIsShrunkOnceAndItsPictureFollowsTheScreen) {
  auto* window = windows->NewHeroSelectWindow(nullptr, true);
  Answer({Hero(1)});
  auto* display = window->object()->GetBelow<CharacterDisplay>();
  display->characterPuppet()->object()->SetLocalScale(200);
  // The second turn measures a hero who has already been shrunk to 40; he must stay at 40 rather
  // than be scaled once more.
  for (int times : {1, 2}) {
    display->BOUNDS_UPDATED.Raise();
    // The bounds are in world units; divided by the vertical scale of the figures' root they are
    // in its own, where 40 is the height expected.
    float unit = window->object()->FindBelow("figures")->toWorld().d;
    EXPECT_NEAR(display->GetChildRenderersBounds().height / unit, 40, 0.01) << times;
  }
  auto* picture = window->object()->GetBelow<RawImage>();
  int height = picture->texture->height();
  Screen::SetSize(Screen::Size() * 2);
  Pass(0.1);
  EXPECT_EQ(picture->texture->height(), 2 * height);
}

TEST_F(HeroSelectionTest, AnAvatarIsNamedInsteadOfConfirmed) {
  SentRequests sent;
  Filter::SetWords({"darn"}, {}, {"admin"});
  auto* window = windows->NewHeroSelectWindow(nullptr, false);
  Answer({NFT(NFTState::dravolumAvatar)});
  EXPECT_EQ(Tiles(*window), "[No. 7]");
  // Takes up what opening the window has sent, so that the -1 below speaks of the click alone.
  sent.By([] {});
  EXPECT_EQ(sent.By([&] { Click(window, "confirmBtn"); }).action, -1);
  Settle();
  // A Ref becomes false when its window is gone, which the last line of the test asks.
  Ref naming = windows->GetDialogByClass<CharacterNFTNameChangeWindow>();
  auto propose = [&](const char* name) {
    naming->object()->GetBelow<InputField>()->SetText(name);
    Click(naming.get(), "changeBtn");
  };
  for (auto [name, error] : {std::pair{" ", "error_blank_name"},
                             {"darn", "error_invalid_name"},
                             {"admin", "error_invalid_name"}}) {
    propose(name);
    EXPECT_EQ(Told(), error) << name;
    Say("acceptBtn");
  }
  Filter::SetWords({}, {}, {});
  propose("Au ro#ra");
  // The space and the # have been dropped without an error. While the question is open the window
  // is disabled, and No has to enable it again.
  EXPECT_TRUE(naming->disabled());
  Say("noBtn");
  EXPECT_FALSE(naming->disabled());
  Click(naming.get(), "changeBtn");
  Sent request = sent.By([&] { Say("yesBtn"); });
  EXPECT_EQ(request.action, PlayerDALC::NAME_CHARACTER);
  EXPECT_EQ(request.keys.GetText(NFT_CHARACTER_TOKEN) + " " + request.keys.GetText(CHARACTER_NAME),
            "token Aurora");
  EXPECT_FALSE(naming);
}

// ---- a linked account with a hero of its own

struct AccountLinkTest : HeroSelectionTest {
  SentRequests sent;

  // Answers the list request with one hero of another player, hero 2 of player 20, marked as a
  // conflict. Gives null if no window had to open, as when nobody plays yet.
  CharacterPlatformLinkWindow* Conflict() {
    windows->NewHeroSelectWindow(nullptr, true);
    PlayerDALC::instance().dispatch(PlayerDALC::GET_CHARACTER_LIST,
                                    Hero(2).Put(PLAYER_ID, 20).Put(LINKAGE_PLAYER_CONFLICT, true));
    Settle();
    return windows->GetDialogByClass<CharacterPlatformLinkWindow>();
  }
  static void Select(const Component* window, std::string_view place) {
    window->object()->FindBelow(place)->FindBelow("selectBtn")->Get<Button>()->Click();
  }
  // The heroes that the request keeps and gives up.
  std::pair<int, int> Linked(const std::function<void()>& call) {
    Sent request = sent.By(call);
    EXPECT_EQ(request.action, PlayerDALC::CONFIRM_LINKAGE);
    // The second is -1 when there was nobody to give up.
    return {request.keys.GetInt(LINKAGE_SELECTED_CHARACTER_ID),
            request.keys.GetInt(LINKAGE_IGNORED_CHARACTER_ID)};
  }
  static void Reply(const ServerObject& reply) {
    PlayerDALC::instance().dispatch(PlayerDALC::CONFIRM_LINKAGE, reply);
  }
};

TEST_F(AccountLinkTest, ThePlayerKeepsOneAndMayChooseAgainAfterARefusal) {
  Play(1);
  auto* window = Conflict();
  Select(window, "placeholderCurrent");
  EXPECT_EQ(Told(), "ui_select_account_current_confirm");
  // The figures sort by an order of their own: they must lie above their window yet below the
  // question over it.
  for (auto* hero : window->object()->GetAllBelow<CharacterDisplay>()) {
    EXPECT_GT(hero->Get<SortingGroup>()->sortingOrder, window->sortingLayer());
    EXPECT_LT(hero->Get<SortingGroup>()->sortingOrder, windows->GetLastDialog()->sortingLayer());
  }
  EXPECT_EQ(Linked([&] { Say("yesBtn"); }), std::pair(1, 2));
  // The refusal opens a message; once it is accepted, the choice must be open again.
  Reply({{ERROR_CODE, 1}});
  Say("acceptBtn");

  Select(window, "placeholderLinked");
  EXPECT_EQ(Told(), "ui_select_account_other_confirm");
  EXPECT_EQ(Linked([&] { Say("yesBtn"); }), std::pair(2, 1));
}

TEST_F(AccountLinkTest, AHeroWithoutANameIsGivenUpWithoutAQuestion) {
  Play(1, "");
  auto* window = Conflict();
  // Hero 1 has no name, so the click itself sends the request.
  EXPECT_EQ(Linked([&] { Select(window, "placeholderLinked"); }), std::pair(2, 1));
}

TEST_F(AccountLinkTest, LeavingAsksAndThenFetchesTheListAgain) {
  Play(1);
  Ref window = Conflict();
  sent.By([] {});
  // No comes first, as it has to leave the window open for the second round; Yes closes it.
  for (auto [button, action] : {std::pair{"noBtn", -1}, {"yesBtn", int(PlayerDALC::GET_CHARACTER_LIST)}}) {
    ASSERT_TRUE(window && window->DoBack());
    EXPECT_EQ(Told(), "ui_cancel_confirm");
    EXPECT_EQ(sent.By([&, button = button] { Say(button); }).action, action);
  }
  EXPECT_FALSE(window);
}

TEST_F(AccountLinkTest, BeforeTheGameTheLinkedHeroIsKeptUnasked) {
  // The request goes out while the list is being received, so the whole of Conflict runs inside
  // the call that is watched.
  EXPECT_EQ(Linked([&] { EXPECT_FALSE(Conflict()); }), std::pair(2, -1));
  EXPECT_EQ(sent.By([] { Reply({{PLAYER_SHOW_HERO_SELECT, true}}); }).action, PlayerDALC::GET_CHARACTER_LIST);
  EXPECT_EQ(Told(), "");
}

}  // namespace
