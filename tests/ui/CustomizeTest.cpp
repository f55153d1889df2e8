/*
 * Tests the window in which a hero's looks are chosen, both for a new hero and for the one who
 * plays. Buttons are pressed by calling their handlers by name, and the results are read from the
 * window's texts, swatches and dialogs. A new hero's looks go to a listener at once, while changes
 * to a playing hero wait for a server reply, which the tests dispatch themselves.
 */
#include <gmock/gmock.h>

#include "character/model/Character.h"
#include "character/profile/CharacterCustomizeWindow.h"
#include "core/Filter.h"
#include "data/language/Language.h"
#include "engine/input/Pointers.h"
#include "engine/system/Resources.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "tests/support/GameStage.h"
#include "tests/support/GameVariables.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using namespace engine;

namespace {

struct CustomizeTest : GameStage {
  CharacterCustomizeWindow* window = nullptr;

  void SetUp() override {
    GameStage::SetUp();
    SetGameVariables(
        "<characterNameLength>12</characterNameLength><serverIdleMilliseconds>99999</serverIdleMilliseconds>"
        "<serverIdleDisconnectMilliseconds>99999</serverIdleDisconnectMilliseconds>");
    // The one forbidden word, which the name tests below use.
    Filter::SetWords({"toad"}, {}, {});
    AddIdleMain();
    GameData::instance().Init();
  }
  void TearDown() override {
    GameData::instance().PROJECT = nullptr;
    Filter::SetWords({}, {}, {});
    GameStage::TearDown();
  }
  // With no hero in the project the window is for making one. Open puts a hero there first and
  // then comes through here as well, so the same call shows that hero.
  void OpenForNewHero() {
    window = windows->NewCharacterCustomizeWindow();
    Pass(1);
  }
  void Open(const std::string& name, int skin = 0) {
    auto hero = std::make_unique<Character>(7);
    hero->name = name;
    hero->gender = "F";
    hero->hairID = 17;
    hero->hairColorID = 10;
    hero->skinColorID = skin;
    hero->customconsum = "3";
    Current::project().character = std::move(hero);
    OpenForNewHero();
  }
  Object* Find(std::string_view name) { return window->object()->FindBelow(name); }
  std::string TextOf(std::string_view name) { return Find(name)->GetBelow<Text>()->text; }
  // Reaches the handlers for dialog answers too, without a click on the dialog.
  void Press(std::string_view handler) { window->Call(handler); }
  // Gives an empty text when no dialog is open, so a missing question fails a comparison instead
  // of crashing the test.
  std::string Question() {
    auto* dialog = windows->GetDialogByClass<DialogWindow>();
    return dialog ? dialog->object()->FindBelow("descriptionTxt")->Get<Text>()->text : "";
  }
};

TEST_F(CustomizeTest, GoesAroundAtTheEndsOfEachChoice) {
  Open("Mara");
  EXPECT_EQ(TextOf("hairIDTxt"), "17");
  // 17 is the last hair style, so a step to the right leads to 1, and a step back to 17.
  Press("OnHairIDRightBtn");
  EXPECT_EQ(TextOf("hairIDTxt"), "1");
  Press("OnHairIDLeftBtn");
  EXPECT_EQ(TextOf("hairIDTxt"), "17");
  auto colorAfter = [&](std::string_view handler, std::string_view swatch) {
    Press(handler);
    return Find(swatch)->Get<Image>()->color;
  };
  EXPECT_EQ(colorAfter("OnHairColorIDRightBtn", "hairColorIDSprite"), *Color::Parse("#FFDC81"));
  EXPECT_EQ(colorAfter("OnHairColorIDLeftBtn", "hairColorIDSprite"), *Color::Parse("#64615A"));
  EXPECT_EQ(colorAfter("OnSkinColorIDLeftBtn", "skinColorIDSprite"), *Color::Parse("#ddd4cc"));
  EXPECT_EQ(colorAfter("OnSkinColorIDRightBtn", "skinColorIDSprite"), *Color::Parse("#ffc790"));
  Press("OnGenderMaleBtn");
  EXPECT_EQ(TextOf("genderTxt"), "M");
  EXPECT_TRUE(Find("maleSkin")->activeSelf());
}

TEST_F(CustomizeTest, StepsBackFromARareSkinOneByOne) {
  Open("Mara", 19);
  // From 19 a step left shows a neighbouring skin. The step right from there leads to #ffc790, the
  // colour that skin 0 has in the test above.
  Press("OnSkinColorIDLeftBtn");
  EXPECT_EQ(Find("skinColorIDSprite")->Get<Image>()->color, *Color::Parse("#22c7d9"));
  Press("OnSkinColorIDRightBtn");
  EXPECT_EQ(Find("skinColorIDSprite")->Get<Image>()->color, *Color::Parse("#ffc790"));
}

TEST_F(CustomizeTest, AfterAMissingNameTheCursorIsBackInItsField) {
  OpenForNewHero();
  Settle();
  auto* name = Find("nameTxt")->Get<InputField>();
  name->SetText("");
  // Takes the focus away first, so that it can only be the dialog's answer that brings it back.
  Pointers::Select(nullptr);
  Press("OnSaveBtn");
  EXPECT_FALSE(name->hasFocus());
  windows->GetDialogByClass<DialogWindow>()->DoYes();
  EXPECT_TRUE(name->hasFocus());
}

TEST_F(CustomizeTest, AsksForANameThatCanBeUsed) {
  OpenForNewHero();
  auto* name = Find("nameTxt")->Get<InputField>();
  EXPECT_EQ(TextOf("saveBtn"), "ui_create");
  // The field drops the space, the dot and the hash as the text comes in, which leaves "Mara".
  name->SetText("M a.r#a");
  Frame();
  EXPECT_EQ(name->text(), "Mara");
  // An empty name and a forbidden word each get their error; a usable name leads on to the
  // question whether to create the hero.
  for (auto [text, answer] : {std::pair{"", "error_blank_name"},
                              {"toad", "error_invalid_name"},
                              {"Mara", "ui_customize_name_confirm"}}) {
    name->SetText(text);
    Press("OnSaveBtn");
    EXPECT_THAT(Question(), testing::HasSubstr(answer)) << text;
    // Closes the dialog, so that the next round doesn't read this answer again.
    windows->GetDialogByClass<DialogWindow>()->DoDestroy();
    Frame();
  }
  std::optional<HeroLooks> made;
  window->CREATED_CHARACTER.Add(window, [&](auto& looks) { made = looks; });
  Press("OnGenderFemaleBtn");
  // Confirms as the dialog's yes would. No server reply is needed here: the listener gets the
  // looks, and the window closes by itself.
  Press("DialogYesRecieverCharacter");
  ASSERT_TRUE(made);
  EXPECT_EQ(made->name, "Mara");
  EXPECT_FALSE(made->genderMale);
  Pass(1);
  EXPECT_FALSE(windows->HasDialogByClass<CharacterCustomizeWindow>());
}

TEST_F(CustomizeTest, ANewHeroHasNothingOfTheOneWhoPlays) {
  Open("Mara");
  // The explicit null asks for a new hero although one is playing; the call without an argument
  // would show Mara.
  window = windows->NewCharacterCustomizeWindow(nullptr);
  EXPECT_EQ(Find("nameTxt")->Get<InputField>()->text(), "");
  EXPECT_TRUE(Find("nameTxt")->Get<InputField>()->interactable());
  EXPECT_EQ(TextOf("saveBtn"), "ui_create");
}

TEST_F(CustomizeTest, ANameThatTheHeroHasAlreadyIsntJudgedAgain) {
  // SetUp forbids this word, but the name is unchanged, so the question about the looks comes
  // without an error.
  Open("toad");
  Press("OnSaveBtn");
  EXPECT_EQ(Question(), "ui_customize_appearance_confirm");
}

TEST_F(CustomizeTest, SavesTheLooksOfTheHeroWhoPlays) {
  Open("Mara");
  EXPECT_FALSE(Find("nameTxt")->Get<InputField>()->interactable());
  EXPECT_EQ(TextOf("saveBtn"), "ui_save");
  Press("OnGenderMaleBtn");
  Press("DialogYesRecieverCharacter");
  // The reply may be on its way already: nothing closes the window before it is there.
  int saved = 0;
  window->SELECT.Add(window, [&] { ++saved; });
  // A reply with an error saves nothing and leaves the window open, ready for another try.
  CharacterDALC::instance().dispatch(CharacterDALC::CUSTOMIZE, {{ERROR_CODE, 3}});
  EXPECT_EQ(saved, 0);
  EXPECT_TRUE(windows->HasDialogByClass<CharacterCustomizeWindow>());
  Press("DialogYesRecieverCharacter");
  // While the second request is unanswered, going back is refused and the window outlasts a second
  // of frames.
  EXPECT_FALSE(window->DoBack());
  Pass(1);
  EXPECT_TRUE(windows->HasDialogByClass<CharacterCustomizeWindow>());
  // The hero takes over what the reply says, not what the window showed: hair 4 comes from here,
  // while the window still had 17.
  CharacterDALC::instance().dispatch(
      CharacterDALC::CUSTOMIZE, {{CHARACTER_NAME, "Mara"}, {CHARACTER_GENDER, "M"}, {CHARACTER_HAIR, 4}});
  EXPECT_EQ(saved, 1);
  EXPECT_EQ(Character::Playing()->gender(), "M");
  EXPECT_EQ(Character::Playing()->hairID(), 4);
}

}  // namespace
