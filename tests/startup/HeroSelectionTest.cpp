#include "character/Character.h"
#include "net/PlayerDALC.h"
#include "net/Project.h"
#include "startup/GameData.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "tests/support/GameStage.h"
#include "tests/support/SentRequests.h"

using namespace stelmaran;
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
    return {{"cha1", id}, {"cha2", fmt::format("Hero {}", id)}, {"cha4", 10 + id}};
  }
  static void Answer(const std::vector<ServerObject>& heroes) {
    PlayerDALC::instance().dispatch(PlayerDALC::GET_CHARACTER_LIST, {{"pla14", heroes}});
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
  auto chosen = CharacterData::fromServerObject(Hero(3));
  auto* window = windows->NewHeroSelectWindow(chosen, true);
  struct Case {
    std::vector<ServerObject> heroes;
    const char *tiles, *button;
  };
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
  EXPECT_EQ(windows->NewHeroSelectWindow(nullptr, false), window);
  EXPECT_EQ(windows->dialogCount(), 1);
  window->DoDestroy();
  EXPECT_NE(windows->NewHeroSelectWindow(nullptr, false), nullptr);
}

TEST_F(HeroSelectionTest, ConfirmsAnotherHeroOnly) {
  SentRequests sent;
  GameData::instance().PROJECT->character = std::make_unique<Character>(1);
  auto* window = windows->NewHeroSelectWindow(CharacterData::fromServerObject(Hero(1)), true);
  Answer({Hero(1), Hero(2)});
  auto confirm = [&] { window->object()->FindBelow("confirmBtn")->Get<Button>()->Click(); };
  window->object()->FindBelow("heroTile1")->Get<Button>()->Click();
  EXPECT_EQ(sent.By(confirm).action, PlayerDALC::SELECT_CHARACTER);
  window->object()->FindBelow("heroTile0")->Get<Button>()->Click();
  EXPECT_EQ(sent.By(confirm).action, -1);
  EXPECT_TRUE(window->scrollingOut);
}

}  // namespace
