/*
 * Draws a Text into a DrawList of its own and examines the corners that come out, without a real
 * screen. The list's toPixels matrix plays the part of the screen's scale, and each drawing begins
 * the list anew, so the corners are those of the last one. The text remembers where it was drawn
 * before, which is why some tests draw twice.
 */
#include "engine/text/Text.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

class TextDraw : public Stage {
 protected:
  Text* text = nullptr;
  DrawList list;

  void SetUp() override {
    Stage::SetUp();
    text = Make(canvas, {10.3f, -7.7f}, {200, 50})->Add<Text>();
    text->text = "Каждый letter ดาบ";
    Zoom(2.4f);
  }
  void Zoom(float scale) { list.toPixels = {scale, 0, 0, scale, 960, 540}; }
  void Draw(int times = 1) {
    while (times-- > 0) {
      list.Begin(everywhere);
      text->Draw(list);
    }
  }
  // Every pixel of a letter's picture falls on one pixel of the screen.
  bool isCrisp() const {
    // A letter has four corners, and the first and third lie opposite each other. The lower one
    // must fall on whole pixels, and the distance between them must equal their distance in the
    // texture, whose y runs the other way. An empty list counts as not crisp, so that a text that
    // draws nothing cannot pass.
    for (size_t i = 0; i + 3 < list.corners.size(); i += 4) {
      auto &a = list.corners[i], &b = list.corners[i + 2];
      Vector2 low = list.toPixels(a.position), high = list.toPixels(b.position);
      float off = std::abs(low.x - std::round(low.x)) + std::abs(low.y - std::round(low.y)) +
                  std::abs(high.x - low.x - (b.texel.x - a.texel.x)) +
                  std::abs(high.y - low.y - (a.texel.y - b.texel.y));
      if (off > 0.02f) return false;
    }
    return !list.corners.empty();
  }
};

TEST_F(TextDraw, IsCrispAtEverySize) {
  Draw();
  EXPECT_TRUE(isCrisp());
  size_t letters = list.corners.size();
  for (float scale : {1.f, 1.6f, 2.25f}) {
    Zoom(scale);
    Draw(2);  // the first frame still takes it for a movement
    EXPECT_TRUE(isCrisp()) << scale;
    EXPECT_EQ(list.corners.size(), letters);
  }
}

TEST_F(TextDraw, MovesSmoothlyAndRestsOnThePixels) {
  Draw();
  Vector2 before = list.corners[0].position;
  for (int i = 0; i < 5; ++i) {
    text->object()->SetAnchoredPosition(text->object()->box().anchoredPosition + Vector2{0.1f, 0});
    Draw();
    // The first step is left out: it also contains the jump from the rounded resting place to the
    // true position.
    if (i > 0) {
      EXPECT_NEAR(list.corners[0].position.x - before.x, 0.1f, 0.001f);
    }
    before = list.corners[0].position;
  }
  // Nothing moved since the last drawing, so the text settles on whole pixels again.
  Draw();
  EXPECT_TRUE(isCrisp());
}

TEST_F(TextDraw, LayersLieBehindTheLetters) {
  text->text = "a<color=#00ffff>b</color>";
  text->color = {1, 0, 0, 0.5f};
  text->outline = 1;
  text->outlineColor = {0, 0, 0, 1};
  text->shadowColor = {0, 0, 1, 1};
  Draw();
  // Two letters in three layers, drawn from back to front: shadow, outline, face. The text's alpha
  // of 0.5 dims every layer, while the color tag changes only the face of its letter.
  ASSERT_EQ(list.corners.size(), 6 * 4u);
  const Color colors[] = {{0, 0, 1, 0.5f}, {0, 0, 1, 0.5f}, {0, 0, 0, 0.5f},
                          {0, 0, 0, 0.5f}, {1, 0, 0, 0.5f}, {0, 1, 1, 0.5f}};
  for (int i = 0; i < 6; ++i) EXPECT_EQ(list.corners[4 * i].color, colors[i]) << i;
}

TEST_F(TextDraw, LongTextsDrawOnlyWhatShows) {
  text->align = Align::TopLeft;
  text->text.clear();
  for (int i = 0; i < 200; ++i) text->text += "line<br>";
  Draw();
  // Four letters a line and four corners a letter make 3200; the line breaks add none.
  EXPECT_EQ(list.corners.size(), 200u * 4 * 4);
  list.Begin({-400, -240, 800, 480});
  text->Draw(list);
  EXPECT_LT(list.corners.size(), 30u * 4 * 4);
  EXPECT_GT(list.corners.size(), 10u * 4 * 4);
}

TEST_F(TextDraw, ManyLettersMoveToAnotherTexture) {
  for (int size = 60; size < 90; size += 10) {  // more than one texture holds
    text->fontSize = float(size);
    text->text = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    Draw();
    ASSERT_FALSE(list.paints.empty());
    auto& texture = *list.paints.back().texture;
    // Corners and texture must change together: coordinates left from a larger texture would lie
    // outside this one.
    for (auto& corner : list.corners) ASSERT_LE(corner.texel.x, float(texture.width()));
  }
}

}  // namespace
