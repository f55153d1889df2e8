/*
 * Checks which pictures the small helpers for trophies, dots, augment slots and locked images put
 * on an image. One image serves each whole test, so the order of the cases matters: a later one
 * also shows whether something of an earlier one was left behind. Shown turns the current sprite
 * back into a name.
 */
#include "engine/motion/Animator.h"
#include "tests/support/GameStage.h"
#include "ui/framework/widgets/SpriteLibraries.h"
#include "ui/framework/widgets/UIUtil.h"

using namespace engine;
using namespace stelmaran;

namespace {

struct WidgetPicturesTest : WidgetStage {
  void SetUp() override {
    WidgetStage::SetUp();
    image = Open<Image>("<image sprite='ui/art/white'/>");
  }
  // What the image shows, and whether it is mirrored.
  std::string Shown(std::string_view candidates) const {
    std::string mirrored = image->object()->localScale().x < 0 ? " mirrored" : "";
    // Only the names passed in are tried, and the first match wins. Any other sprite gives an
    // empty text.
    for (auto part : candidates | std::views::split(' ')) {
      std::string name(part.begin(), part.end());
      if (image->sprite == FindSprite("ui/art/" + name)) return name + mirrored;
    }
    return "";
  }
  Image* image;
};

TEST_F(WidgetPicturesTest, PlacesHaveTrophies) {
  // Ranks outside the first three, 0 among them, get iron.
  for (auto [rank, trophy] :
       {std::pair{1, "trophy_gold"}, {3, "trophy_bronze"}, {0, "trophy_iron"}, {5, "trophy_iron"}}) {
    TrophyHandler::ReplaceTrophy(image->object(), rank);
    EXPECT_EQ(Shown("trophy_gold trophy_silver trophy_bronze trophy_iron"), trophy) << rank;
  }
  // A missing object is accepted and nothing happens.
  TrophyHandler::ReplaceTrophy(nullptr, 1);
}

TEST_F(WidgetPicturesTest, OnlyTheFirstThreeTrophiesShine) {
  // Rank 4 comes last on purpose: the image has played three clips by then and must have none
  // left, with its colour and rotation back at their defaults.
  for (auto [rank, clip] : {std::pair{2, "silver"}, {3, "bronze"}, {1, "gold"}, {4, ""}}) {
    TrophyHandler::ReplaceTrophy(image->object(), rank);
    Pass(0.2);
    auto* animator = image->Get<Animator>();
    EXPECT_EQ(animator ? animator->clip()->name : "", clip);
  }
  EXPECT_EQ(image->color, Color()) << "nothing of the glint stays on a reused row";
  EXPECT_EQ(image->object()->localRotation(), Vector3());
}

TEST_F(WidgetPicturesTest, AnUnknownDotChangesNothing) {
  // An index without a dot keeps the picture before it: white at first, and green for -1 because 1
  // came just before.
  for (auto [index, dot] : {std::pair{7, "white"}, {0, "dot_red"}, {1, "dot_green"}, {-1, "dot_green"}}) {
    DotsHandler::ReplaceDot(image, index);
    EXPECT_EQ(Shown("white dot_red dot_green dot_blue"), dot) << index;
  }
}

TEST_F(WidgetPicturesTest, AugmentSlotsShareThreeShapes) {
  // Slots 2 and 5 reuse a shape by turning it round with a negative x scale. Slot 1 follows 5, so
  // the mirroring has to be undone as well.
  for (auto [slot, shape] : {std::pair{0, "augment1"},
                             {2, "augment1 mirrored"},
                             {5, "augment2 mirrored"},
                             {1, "augment0"},
                             {3, "augment2"},
                             {6, "augment0"}}) {
    AugmentsHandler::ReplaceAugmentBG(image, slot);
    EXPECT_EQ(Shown("augment0 augment1 augment2"), shape) << slot;
  }
}

TEST_F(WidgetPicturesTest, LockedPicturesKeepTheirColour) {
  // Locking halves the opacity and stops the image from catching the pointer; red, green and blue
  // stay as they were. Unlocking sets both back.
  image->color = Color{1, 0.5f, 0, 1};
  UIUtil::LockImage(image, true);
  EXPECT_EQ(image->color, Color(1, 0.5f, 0, 0.5f));
  EXPECT_FALSE(image->catches);
  UIUtil::LockImage(image, false);
  EXPECT_EQ(image->color, Color(1, 0.5f, 0, 1));
  EXPECT_TRUE(image->catches);
  UIUtil::LockImage(nullptr, true);
}

}  // namespace
