/*
 * Checks where layout groups put their children, how the canvas fits the screen and which quads an
 * image draws. Expected boxes give the lower left corner and the size, counted from the middle
 * with y going up, so a group of 200 by 80 has its upper left corner at -100,40. Layout results
 * are compared as rounded text, images by their quads in the world and in the texture.
 */
#include "Stage.h"
#include "engine/ui/LayoutGroup.h"

using namespace engine;

namespace {

// A text of so many letters, ten by ten each, that wraps.
struct Letters : Component, Sized {
  int count = 0;
  float Preferred(Axis axis) const override {
    if (axis == Axis::Width) return count * 10.f;
    // The height depends on the width the object has now, so a group must set widths before it
    // asks for heights. 25 letters at a width of 100 need 2.5 rows, rounded up to 3, thus 30. The
    // least width of 10 holds one letter and keeps a width of 0 out of the division.
    return std::ceil(count * 10 / std::max(10.f, object()->size().x)) * 10;
  }
  COMPONENT(Letters, Component, count)
};

class UiLayoutTest : public Stage {
 protected:
  static std::string Boxes(Object* group) {
    std::string text;
    for (Object* child : group->children()) {
      // Brought back into the group's own space, whatever its place in the world.
      Rect box = group->toWorld().Inverse().Bounds(child->worldBox());
      text += fmt::format("{:.0f},{:.0f} {:.0f}x{:.0f} | ", box.x, box.y, box.width, box.height);
    }
    return text.substr(0, text.size() - 3);
  }
};

TEST_F(UiLayoutTest, GroupsLineUpTheirChildren) {
  struct Case {
    std::string_view name;
    std::function<void(Object* group)> prepare;
    std::string_view boxes;
  } cases[] = {
      {"across", [](Object* g) { g->Add<HorizontalGroup>()->spacing = 5; }, "-100,20 30x20 | -65,20 30x20"},
      {"in the middle", [](Object* g) { g->Add<HorizontalGroup>()->align = Align::Center; },
       "-30,-10 30x20 | 0,-10 30x20"},
      {"down, with padding",
       [](Object* g) {
         auto* group = g->Add<VerticalGroup>();
         // 1 counts at the left, 3 at the right and 4 at the top: x starts at -99, the width is
         // 200 - 4, and the first child's upper edge is at 36.
         group->padding = {1, 2, 3, 4};
         group->stretch = true;
       },
       "-99,16 196x20 | -99,-4 196x20"},
      {"one grows",
       [](Object* g) {
         g->Add<HorizontalGroup>();
         // It gets the whole rest: 200 - 60 is 140, on top of its own 30.
         g->child(1)->Add<LayoutElement>()->grow = 1;
       },
       "-100,20 30x20 | -70,20 170x20"},
      {"shrinks to the least",
       [](Object* g) {
         g->Add<HorizontalGroup>();
         auto* element = g->child(0)->Add<LayoutElement>();
         // Together they want 330 and have 200. The first gives up the missing 130 and ends at
         // 170, still above its least of 50, while the other keeps its 30.
         element->preferredWidth = 300;
         element->minWidth = 50;
       },
       "-100,20 170x20 | 70,20 30x20"},
      {"left alone",
       [](Object* g) {
         g->Add<HorizontalGroup>();
         // It stays where it was made, in the middle, and the next child takes the first place as
         // if it were alone.
         g->child(0)->Add<LayoutElement>()->ignored = true;
       },
       "-15,-10 30x20 | -100,20 30x20"},
      {"grid",
       [](Object* g) {
         auto* grid = g->Add<GridGroup>();
         // The cells set the size, not the children's 30 by 20. The second row lies 10 + 5 below
         // the first, at 15.
         grid->cell = {60, 10};
         grid->spacing = {10, 5};
         grid->columns = 1;
         grid->align = Align::Top;
       },
       "-30,30 60x10 | -30,15 60x10"},
  };
  for (auto& [name, prepare, boxes] : cases) {
    auto* group = Make(canvas, {0, 0}, {200, 80});
    Make(group, {0, 0}, {30, 20});
    Make(group, {0, 0}, {30, 20});
    prepare(group);
    Frame();
    EXPECT_EQ(Boxes(group), boxes) << name;
    // Gone before the next case, which builds its own group in the same spot.
    group->Destroy();
  }
}

TEST_F(UiLayoutTest, TextsGetTheirHeightForTheWidthTheyHave) {
  auto* column = Make(canvas, {0, 0}, {100, 0});
  column->Add<VerticalGroup>();
  column->Add<SizeFitter>()->height = Fit::Preferred;
  Make(column, {0, 0}, {0, 0})->Add<Letters>()->count = 25;
  Make(column, {0, 0}, {40, 20});
  Layouts::RebuildNow(column);
  // No frame has run, so the rebuild does it alone: 30 for three rows of letters and 20 for the
  // other child.
  EXPECT_EQ(column->size(), Vector2(100, 50));
  EXPECT_EQ(Boxes(column), "-50,-5 100x30 | -50,-25 40x20");
  // Five letters want 50 by 10, and the column shrinks to 30 with the next frame, without a call
  // to rebuild.
  column->child(0)->Get<Letters>()->count = 5;
  Frame();
  EXPECT_EQ(column->size(), Vector2(100, 30)) << "it follows by itself";
}

TEST_F(UiLayoutTest, TheCanvasFillsAnyScreenInUnitsOfTheStage) {
  // The smaller of the two ratios to 800 by 480 sets the scale, so the stage is seen whole and the
  // longer side gets more units. 1920 by 1080 gives 2.4 and 2.25, thus 480 high; 1024 by 768 gives
  // 1.28 and 1.6, thus 800 wide.
  for (auto [screen, units] : {std::pair{Vector2(800, 480), Vector2(800, 480)},
                               {{1920, 1080}, {1920 / 2.25f, 480}},
                               {{1024, 768}, {800, 600}}}) {
    Screen::SetSize(screen);
    Frame();
    EXPECT_NEAR(canvas->size().x, units.x, 0.01f);
    EXPECT_NEAR(canvas->size().y, units.y, 0.01f);
    Rect seen = Camera::Main()->view(), box = canvas->worldBox();
    EXPECT_NEAR(seen.x, box.x, 0.1f);
    EXPECT_NEAR(seen.Top(), box.Top(), 0.1f);
  }
}

class UiImageTest : public Stage {
 protected:
  // The quads drawn, each with its box in the world and in the texture.
  static std::vector<std::pair<Rect, Rect>> Quads() {
    auto& list = Camera::Main()->seen();
    std::vector<std::pair<Rect, Rect>> quads;
    // Four corners make a quad, and the first and third lie opposite each other. Texture rows go
    // down while the world goes up, so the y of the texels is taken the other way round.
    for (size_t i = 0; i + 3 < list.corners.size(); i += 4) {
      auto &a = list.corners[i], &b = list.corners[i + 2];
      quads.emplace_back(Rect::Between(a.position, b.position),
                         Rect::Between({a.texel.x, b.texel.y}, {b.texel.x, a.texel.y}));
    }
    return quads;
  }
  static SpriteRef MakeSprite(float border = 0) {
    auto texture = std::make_shared<Texture>(64, 64, std::vector<uint8_t>(64 * 64 * 4, 255));
    // A square of 12 at 10,20 in the texture, so its texels run to 22 and 32; a border, if given,
    // is the same on the four sides.
    return std::make_shared<Sprite>(Sprite{.texture = texture,
                                           .pixels = {10, 20, 12, 12},
                                           .size = {12, 12},
                                           .left = border,
                                           .bottom = border,
                                           .right = border,
                                           .top = border});
  }
};

TEST_F(UiImageTest, BordersKeepTheirSizeAndTheFillCutsTheRest) {
  auto* image = MakeImage(canvas, {0, 0}, {100, 40})->Get<Image>();
  image->sprite = MakeSprite(4);
  Frame();
  auto quads = Quads();
  ASSERT_EQ(quads.size(), 9u);
  EXPECT_EQ(quads[0], std::pair(Rect{-50, -20, 4, 4}, Rect{10, 28, 4, 4})) << "the texture's rows go down";
  // Quads go row by row from the bottom, so the fifth is the middle: what 4 units of border leave
  // of 100 by 40, stretched from 4 by 4 texels.
  EXPECT_EQ(quads[4], std::pair(Rect{-46, -16, 92, 32}, Rect{14, 24, 4, 4}));
  image->fill = 0.5f;
  Frame();
  quads = Quads();
  ASSERT_EQ(quads.size(), 6u);
  // The cut at x 0 drops the right column, and the middle is now the fourth quad. Half of its 92
  // units is left, with half of its texels, so the picture is cut and not squeezed.
  EXPECT_EQ(quads[3], std::pair(Rect{-46, -16, 46, 32}, Rect{14, 24, 2, 4}));
}

TEST_F(UiImageTest, FillsFromEachSideTilesAndKeepsItsShape) {
  auto* image = MakeImage(canvas, {0, 0}, {24, 12})->Get<Image>();
  image->sprite = MakeSprite();
  image->fill = 0.25f;
  // A quarter of the image shows a quarter of the texels, taken from the same side: from the right
  // these are the last 3 of 12, starting at 19.
  for (auto [from, place, texels] : {std::tuple{FillFrom::Left, Rect{-12, -6, 6, 12}, Rect{10, 20, 3, 12}},
                                     {FillFrom::Right, {6, -6, 6, 12}, {19, 20, 3, 12}},
                                     {FillFrom::Bottom, {-12, -6, 24, 3}, {10, 29, 12, 3}},
                                     {FillFrom::Top, {-12, 3, 24, 3}, {10, 20, 12, 3}}}) {
    image->fillFrom = from;
    Frame();
    ASSERT_EQ(Quads().size(), 1u);
    EXPECT_EQ(Quads()[0], std::pair(place, texels));
  }
  image->fill = 1;
  image->tiled = true;
  Frame();
  // 24 by 12 units hold the sprite of 12 by 12 twice.
  EXPECT_EQ(Quads().size(), 2u);
  image->tiled = false;
  image->keepAspect = true;
  Frame();
  // The largest square that fits in 24 by 12, in its middle.
  EXPECT_EQ(Quads()[0].first, (Rect{-6, -6, 12, 12}));
}

}  // namespace
