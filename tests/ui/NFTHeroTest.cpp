/*
 * Builds a hero from named parts and checks which piece hangs on which node and which nodes show,
 * then tries the card and the banner that go with such a hero. Show takes the way through the
 * windows' display to get at the puppet. The expectations rest on two readings of the object tree:
 * the names of a node's children, and whether the node is active.
 */
#include <gmock/gmock.h>

#include "character/drawing/AvatarBackground.h"
#include "character/drawing/AvatarGenerationBanner.h"
#include "character/drawing/CharacterDisplay.h"
#include "character/drawing/CharacterPuppetIMXG0.h"
#include "data/RarityBook.h"
#include "data/records/RarityBookData.h"
#include "engine/ui/Image.h"
#include "tests/core/LogRecord.h"
#include "tests/support/ConvertBook.h"
#include "tests/support/GameStage.h"

using namespace stelmaran;
using namespace engine;

namespace {

struct NFTHeroTest : GameStage {
  CharacterPuppetIMXG0* Show(const IMXG0Data::Puppet& parts) {
    CharacterPuppetInfoIMXG0 info({.puppet = parts}, Gender::FEMALE);
    auto* hero = windows->GetCharacterDisplay(info);
    hero->SetCharacterDisplay(info);
    return dynamic_cast<CharacterPuppetIMXG0*>(hero->characterPuppet());
  }
  // The names of what lies on that node.
  static std::string On(const Component* owner, std::string_view node) {
    // The names are joined without a separator, so an empty string means an empty node, and a
    // piece left over from an earlier load would make the name longer.
    std::string names;
    for (Object* child : owner->object()->FindBelow(node)->children()) names += child->name;
    return names;
  }
  static bool Shows(const Component* owner, std::string_view node) {
    return owner->object()->FindBelow(node)->active();
  }
};

TEST_F(NFTHeroTest, EachPartLiesOnItsNode) {
  // Hair and hat look for a second piece under their own name with _back added, and these two
  // layouts provide it. The position 3 4 shows further down that a piece keeps its own place when
  // it is hung on the node.
  layouts.added = {{"assets/imx_hair/raven_back", "<node at='3 4'/>"},
                   {"assets/imx_hat/crown_back", "<node/>"}};
  // The parts go in by position: skin, outfit, eyes, mask, hair, hat, horn, halo. Skin and outfit
  // are cut into one piece for each limb, while the others keep their plain name.
  auto* rig = Show({"ember", "cinder", "amber", "veil", "raven", "crown", "ram", "ring"});
  for (std::string limb : {"rightHand", "leftHand", "rightFoot", "leftFoot", "torso"}) {
    EXPECT_EQ(On(rig, limb + "Skin"), "ember_" + limb);
    EXPECT_EQ(On(rig, limb + "Outfit"), "cinder_" + limb);
  }
  for (auto [node, part] : {std::pair{"headSkin", "ember_head"},
                            {"headEyelids", "ember_eyelids"},
                            {"backOutfit", "cinder_back"},
                            {"headOutfit", ""},
                            {"headEyes", "amber"},
                            {"headEyesFlipped", "amber_flipped"},
                            {"headMask", "veil"},
                            {"headHair", "raven"},
                            {"headHairBack", "raven_back"},
                            {"headHat", "crown"},
                            {"headHatBack", "crown_back"},
                            {"headHorn", "ram"},
                            {"headHalo", "ring"}})
    EXPECT_EQ(On(rig, node), part) << node;
  EXPECT_EQ(rig->object()->FindBelow("raven_back")->localPosition(), Vector3(3, 4, 0));
  EXPECT_FALSE(Shows(rig, "headBlush"));
  // This puppet can wear only information of its own kind and refuses the default hero's with an
  // exception.
  EXPECT_THROW(rig->SetCharacterPuppet(CharacterPuppetInfoDefault({Gender::MALE, 1, 0, 0})),
               std::invalid_argument);
}

TEST_F(NFTHeroTest, PartsThatMayBeAbsentAreNotMissed) {
  layouts.added = {{"assets/imx_hat/fez", "<node/>"}};
  CharacterPuppetInfoIMXG0 info({.puppet = {.hat = "fez"}}, Gender::FEMALE);
  LogRecord log;
  // The fez has a front but no back, so the first entry is null and the second is not. The log
  // stays empty, since a hat without a back is an ordinary case and no missing file.
  EXPECT_THAT(info.GetHatAssets(), testing::ElementsAre(nullptr, testing::NotNull()));
  EXPECT_TRUE(log.entries.empty());
}

TEST_F(NFTHeroTest, AClosedHelmetHidesTheFaceForGood) {
  auto* rig = Show({.skin = "ember", .eyes = "amber", .horn = "ram", .halo = "ring"});
  // Hiding the hair takes horn and hat along, and hiding the head's skin takes eyes and eyelids;
  // halo and mask stay. Animations then run for 6.3 seconds, because an animator that switches
  // nodes could otherwise bring the face back unnoticed.
  rig->ShowHair(false);
  rig->ShowHeadSkin(false);
  rig->StopAllAnimations();
  rig->PlayAnimation(CharacterPuppet::walk);  // starts the head's animator, too
  Pass(6.3);
  for (auto* node : {"headHorn", "headHat", "headSkin", "headEyes", "headEyelids"})
    EXPECT_FALSE(Shows(rig, node)) << node;
  for (auto* node : {"headHalo", "headMask", "torsoOutfit"}) EXPECT_TRUE(Shows(rig, node)) << node;
  rig->ShowOutfit(false);
  EXPECT_FALSE(Shows(rig, "torsoOutfit"));
}

TEST_F(NFTHeroTest, ACardShowsItsLastLoadWhereItMay) {
  auto first = Object::NewTemplate("first"), second = Object::NewTemplate("second");
  auto* card = Open<AvatarBackground>("<object use='ui/character/AvatarBackground' disableFrame='true'/>");
  card->LoadDetails(first.get(), first.get(), first.get());
  // The second load has to replace the first, so the container holds "second" and not both names.
  // The frame's containers stay empty although templates are passed, because the card was opened
  // with disableFrame.
  card->LoadDetails(second.get(), second.get());
  EXPECT_EQ(On(card, "backgroundContainer"), "second");
  EXPECT_EQ(On(card, "frameContainer") + On(card, "frameSeparatorContainer"), "");
  EXPECT_FALSE(Shows(card, "frameContainer"));
  EXPECT_FALSE(card->frameGameObject());
}

TEST_F(NFTHeroTest, OnlyAMythicBannerIsRedAndCanTurnGrey) {
  // The book is filled with these rarities for the test; "unheard" is left out on purpose, to see
  // that an unknown one still gives a plain banner.
  Convert<&XMLBook::rarityBook>(RarityBook::Init, R"(<data><rarity link="generic"/><rarity link="common"/>
      <rarity link="rare"/><rarity link="epic"/><rarity link="legendary"/><rarity link="set"/>
      <rarity link="mythic"/></data>)");
  auto* banner = Open<AvatarGenerationBanner>("<object use='ui/character/AvatarGenerationBanner'/>");
  struct Case {
    const char *generation, *rarity;
    bool frozen;
    const char* number;
    bool red, grey;
  };
  // Red follows from mythic alone, and grey needs mythic and frozen together, so the frozen
  // legendary stays as it is. A generation that is no number, such as "x", is shown as 0.
  for (auto [generation, rarity, frozen, number, red, grey] : {Case{"12", "mythic", true, "12", true, true},
                                                               {"1", "mythic", false, "1", true, false},
                                                               {"x", "legendary", true, "0", false, false},
                                                               {"2", "unheard", false, "2", false, false}}) {
    SCOPED_TRACE(generation);
    // One banner serves every row, and the first makes it red and grey, so the later rows also
    // show that a load undoes the one before.
    banner->LoadDetails(generation, rarity, frozen);
    EXPECT_EQ(banner->object()->GetBelow<Text>()->text, number);
    for (auto* node : {"redFrame", "swordOrnament"}) {
      EXPECT_EQ(Shows(banner, node), red);
      auto& material = banner->object()->FindBelow(node)->Get<Image>()->material;
      // A picture without a material counts as not grey; the check for null has to come first.
      EXPECT_EQ(material && material->look().grey == 1, grey);
    }
  }
}

}  // namespace
