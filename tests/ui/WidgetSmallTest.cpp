/*
 * Covers small widgets that have little in common: a tooltip, rising texts, a curve, a cutout,
 * click marks, a switched sprite, a walking figure, figures for the interface and a path search
 * drawn on its map. Each test builds its own scene and compares positions, colours or flags with
 * values that can be worked out from the numbers in it. Several pass exact times or single frames,
 * because the point is when a thing appears, goes or is used again.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "tests/support/GameStage.h"
#include "ui/framework/widgets/DestroyedEvent.h"
#include "ui/framework/widgets/FigureTrials.h"
#include "ui/framework/widgets/MousePointer.h"
#include "ui/framework/widgets/PathGrid.h"
#include "ui/framework/widgets/SwitchByCode.h"
#include "ui/framework/widgets/TextTooltip.h"
#include "ui/framework/widgets/effects/AnimationToUI.h"
#include "ui/framework/widgets/effects/BezierLineRenderer.h"
#include "ui/framework/widgets/effects/CutoutMask.h"
#include "ui/framework/widgets/effects/SpawnerHitText.h"
#include "world/grid/GridMap.h"

using namespace engine;
using namespace stelmaran;

namespace {

using WidgetSmallTest = WidgetStage;

TEST_F(WidgetSmallTest, ATooltipsArrowEndsBeforeItsTarget) {
  auto* tooltip = Open<TextTooltip>("<object use='ui/widgets/TextTooltip'/>");
  // The middle is at 30, 20, so the edges are at x 0 and 60 and y -30 and 70. The arrow's tip
  // stays 10 away from the edge it points to: 70, -10, -40 and 80.
  Object* button = Make(canvas, {30, 20}, {60, 100});
  // A hidden arrow gives the zero vector, which none of the expected tips equals.
  auto tip = [&](std::string_view arrow) {
    Object* found = tooltip->object()->FindBelow(arrow);
    return found->active() ? Vector2(found->position()) : Vector2();
  };
  struct Case {
    int position;
    std::string_view arrow;
    Vector2 at;
  };
  for (auto [position, arrow, at] : {Case{1, "arrowLeft", {70, 20}},
                                     {2, "arrowRight", {-10, 20}},
                                     {3, "arrowTop", {30, -40}},
                                     {4, "arrowBottom", {30, 80}}}) {
    // The first text is replaced before a frame has passed. The tooltip stays transparent until it
    // has been laid out, and then it is in place for the second.
    for (auto text : {"Replaced at once", "A few words"}) tooltip->LoadDetails(text, position, button, 100);
    EXPECT_EQ(tooltip->Get<GroupAlpha>()->alpha, 0);
    Frame();
    EXPECT_EQ(tooltip->Get<GroupAlpha>()->alpha, 1);
    EXPECT_LT(Vector2::Distance(tip(arrow), at), 0.01f) << arrow;
    // A point has no edges, so here the tip lies right on it, without the gap.
    tooltip->LoadDetails("At a point", position, Vector2(5, 6), 100);
    Frame();
    EXPECT_LT(Vector2::Distance(tip(arrow), {5, 6}), 0.01f) << arrow;
  }
  // Position 0 has no arrow and centres the tooltip on its target.
  tooltip->LoadDetails("Without an arrow", 0, button, 100);
  Frame();
  EXPECT_EQ(tip("arrowBottom"), Vector2());
  EXPECT_EQ(Vector2(tooltip->object()->position()), Vector2(30, 20));
}

TEST_F(WidgetSmallTest, FloatingTextsRiseAndServeAgain) {
  auto* spawner =
      Open<SpawnerHitText>("<object class='SpawnerHitText'><text name='textHit' active='false'/></object>");
  spawner->SetEnabled(false);  // none of its own
  spawner->Spawn("Level up!", "yellow");
  auto* text = spawner->object()->GetBelow<Text>();
  EXPECT_EQ(text->text, "<color=yellow>Level up!</color>");
  // The text has risen by about 8 at 1.96 seconds and is switched off within the next 0.2.
  Pass(1.96);
  EXPECT_NEAR(text->object()->localPosition().y, 8, 0.1);
  Pass(0.2);
  EXPECT_FALSE(text->object()->active());
  spawner->Spawn("Again", "#FFFF00");
  Frame();
  // The same text object was used again, back at height 0, and no second one was made.
  EXPECT_EQ(spawner->object()->GetAllBelow<Text>(), std::vector{text});
  EXPECT_EQ(text->object()->localPosition().y, 0);
}

TEST_F(WidgetSmallTest, ACurveRunsFromItsFirstPointToItsLast) {
  // 100 steps give 101 points. In the middle the weights are 1, 3, 3 and 1 over 8: x is (24 + 8) /
  // 8 = 4 and y is (24 + 24) / 8 = 6.
  auto points = BezierLineRenderer::CalculateCurve({0, 0}, {0, 8}, {8, 8}, {8, 0});
  ASSERT_EQ(points.size(), 101);
  EXPECT_EQ((std::vector{points[0], points[50], points[100]}),
            (std::vector<Vector2>{{0, 0}, {4, 6}, {8, 0}}));
  auto* curve = Object::New("line")->Add<BezierLineRenderer>();
  curve->LoadDetails("#B5C1CA");
  curve->DrawCurve({0, 0}, {0, 8}, {8, 8}, {8, 0});
  // The drawn line leaves out the first and the last point of the curve.
  EXPECT_EQ(curve->Get<LineRenderer>()->points, std::vector(points.begin() + 1, points.end() - 1));
}

TEST_F(WidgetSmallTest, ACutoutReachesBeyondTheBoxOfItsHole) {
  auto* shade = Open<CutoutMaskImage>(
      "<image size='20 20' class='ShapeMask'><object size='200 200' class='CutoutMaskImage'/></image>");
  Frame();
  // This is 80 to the right of the middle: outside the hole, which reaches 10, and inside the
  // shade, which reaches 100. The shade must be hit although it goes beyond its parent's box.
  auto hits = Camera::HitsAt({480, 240});
  ASSERT_EQ(hits.size(), 1);
  EXPECT_EQ(hits[0].object, shade->object());
}

TEST_F(WidgetSmallTest, AClickMarkGoesByItselfAndTheTutorialsStays) {
  Ref<Object> mark = Layout::Open("ui/widgets/MousePointer", canvas);
  Ref<Object> hint = Layout::Open("ui/widgets/MousePointerTutorial", canvas);
  // The plain pointer is kept only to compare addresses, since the object is gone by then and the
  // reference to it is empty.
  Object *watched = mark.get(), *told = nullptr;
  mark->Add<DestroyedEvent>()->DESTROYED.Add(canvas, [&](Object* object) { told = object; });
  // The mark is still there at 0.4 seconds and gone by 0.6.
  Pass(0.4);
  EXPECT_TRUE(mark);
  Pass(0.2);
  EXPECT_FALSE(mark);
  EXPECT_EQ(told, watched);
  EXPECT_TRUE(hint);
}

TEST_F(WidgetSmallTest, ASwitchShowsAnotherPictureAndLeavesASharedMaterialAlone) {
  auto* sprite = Open<SpriteRenderer>(
      "<node class='SpriteRenderer' sprite='ui/art/arrow_up'>"
      "<component class='SwitchByCode' anotherTexture='ui/art/arrow_left'/></node>");
  const SpriteRef before = sprite->sprite;
  // Set before the first frame, in which the switch does its work. It must then write to a copy,
  // or other sprites with this material would switch too.
  auto shared = sprite->material = std::make_shared<Material>();
  Frame();
  EXPECT_NE(sprite->sprite, before);
  EXPECT_EQ(sprite->material->GetFloat("_Switch"), 1);
  EXPECT_EQ(shared->GetFloat("_Switch"), 0);
  const Look& look = sprite->material->look();
  EXPECT_EQ(look.hueSaturationLightness.r, 0.5f);
  EXPECT_EQ(std::lerp(0.25f, 1.f, look.white) + look.added.g, 0.75f) << "the shader's sum, for a dark green";
}

TEST_F(WidgetSmallTest, AFigureTurnsOnlyAsItSetsOutAndRatherUpThanAside) {
  auto* animator = Open<Animator>("<node class='PlayerController'><component class='Animator'/></node>");
  // Both keys go down in the same frame, and up wins over right.
  for (auto key : {"Up", "Right"}) Input::KeyDown(key);
  Frame();
  // Right is still held, so the figure walks on, but it keeps facing the way it set out.
  Input::KeyUp("Up");
  Frame();
  EXPECT_TRUE(animator->GetBool("isWalking"));
  EXPECT_TRUE(animator->GetBool("lookUp"));
  EXPECT_FALSE(animator->GetBool("lookRight"));
  Input::KeyUp("Right");
  Frame();
  EXPECT_FALSE(animator->GetBool("isWalking"));
  Input::KeyDown("A");
  Frame();
  EXPECT_TRUE(animator->GetBool("lookLeft"));
  // The state of the keys is static and would otherwise stay pressed after this test.
  Input::KeyUp("A");
}

TEST_F(WidgetSmallTest, FiguresForTheInterfaceStandBesideEachOther) {
  // Knows a single layout, so "fx/ring" is found only if the folder ui and the prefix UI_ are put
  // into its path.
  Layout::load = [](std::string_view path) -> std::optional<std::string> {
    if (path.ends_with("fx/ui/UI_ring")) return "<node/>";
    return {};
  };
  // The missing one is asked for between the two others and must not use up a place: the second
  // stands exactly 1000 beside the first.
  Object *first = AnimationToUI::GetImageForAsset("fx/ring"),
         *none = AnimationToUI::GetImageForAsset("fx/none"),
         *second = AnimationToUI::GetImageForAsset("fx/ring");
  ASSERT_TRUE(first && second && !none);
  EXPECT_EQ(first->position().y, 100'000);
  EXPECT_EQ(second->position() - first->position(), Vector3(1000, 0, 0));
}

TEST_F(WidgetSmallTest, ASearchGoesAStepAtATimeAndShowsItsWay) {
  auto* map = Object::New("map")->Add<GridMap>();
  // Four by three tiles of 40 each.
  map->LoadDetails({4 * 40, 3 * 40, 40}, false, nullptr);
  auto tile = [&](int x, int y) { return map->getTileByPosition(x, y); };
  tile(1, 1)->walkable = false;
  PathGrid search(map);
  auto color = [&](int x, int y) { return search.probes.at(tile(x, y)).sprite->color; };
  // The first call, with the tile where the way begins, sets the start.
  search.GetPath(*tile(0, 0));
  // Each call moves the start one tile towards the target and colours it blue. Tile 1, 1 is
  // blocked, so the way goes round it, with a diagonal step from 0, 1 to 1, 2.
  for (auto [x, y] : {std::pair{0, 1}, {1, 2}, {2, 2}, {3, 2}}) {
    search.GetPath(*tile(3, 2));
    EXPECT_EQ(search.start, tile(x, y));
    EXPECT_EQ(color(x, y), PathGrid::BLUE);
  }
  // One more call after the arrival recolours the tiles of the way in green, while those only
  // looked at stay blue. The blocked tile never gets a sprite.
  search.GetPath(*tile(3, 2));
  EXPECT_EQ(color(1, 2), PathGrid::GREEN);
  EXPECT_EQ(color(3, 2), PathGrid::GREEN);
  EXPECT_EQ(color(1, 0), PathGrid::BLUE) << "considered, never taken";
  EXPECT_FALSE(search.probes.at(tile(1, 1)).sprite);
}

}  // namespace
