/*
 * Checks what cameras draw, in which order, and what lies under a pixel. Marks write their letter
 * into the shared string drawn when they are asked to draw, and each adds a quad and a hit box of
 * 10 by 10 to the draw list. Look runs a frame of no duration and returns the list of the
 * fixture's camera, from which the tests read batches, corners and masks. Sorting groups,
 * canvases, clip boxes and masks are placed in the tree around the marks to change the outcome.
 */
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/SpriteMask.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

std::string drawn;

std::shared_ptr<Texture> NewTexture() {
  // Ten by ten pixels of four bytes each, all 255: opaque white.
  return std::make_shared<Texture>(10, 10, std::vector<uint8_t>(400, 255));
}

// Writes its name when it is drawn, over a box of 10 by 10 around its object.
class Mark : public Drawable {
 public:
  char name = '?';
  std::shared_ptr<Texture> texture;
  std::shared_ptr<Material> material;
  void Draw(DrawList& list) override {
    // Written even if the quad falls outside the view, so drawn tells who was asked and the list
    // tells what was kept.
    drawn += name;
    list.AddQuad(object()->toWorld(), {-5, -5, 10, 10}, {texture, {0, 0, 10, 10}, {}, material.get()});
    list.AddHitBox(object(), {-5, -5, 10, 10});
  }

  COMPONENT(Mark, Drawable)
};
class ImageMark : public Mark {
 public:
  // Marks it as interface, which ObjectsAt leaves out when it looks into the world.
  bool isInterface() const override { return true; }

  COMPONENT(ImageMark, Mark)
};

class DrawOrderTest : public testing::Test {
 protected:
  void SetUp() override { camera = Object::New("camera")->Add<Camera>(); }
  void TearDown() override { Scene::Reset(); }

  // Uses the fixture's current texture, so a test can exchange that member before adding the next
  // mark. Without a parent the mark stands at the root.
  template <class T = Mark>
  T* Add(char name, Object* parent = nullptr, SortingLayer layer = {}, int order = 0) {
    auto* mark = Object::New(std::string(1, name), parent)->Add<T>();
    mark->name = name;
    mark->texture = texture;
    mark->sortingLayer = layer;
    mark->sortingOrder = order;
    return mark;
  }
  // Works for any component with a sorting layer and order, and returns the object so that
  // children can be hung below it.
  template <class T>
  Object* AddGroup(Object* parent, SortingLayer layer, int order) {
    auto* group = Object::New("group", parent)->Add<T>();
    group->sortingLayer = layer;
    group->sortingOrder = order;
    return group->object();
  }
  // The list belongs to the camera, so what was read from it should be checked before the next
  // frame.
  const DrawList& Look() {
    drawn.clear();
    Loop::Frame(0);
    return camera->seen();
  }
  std::string Order() {
    Look();
    return drawn;
  }
  static std::string HitsAt(Vector2 pixel) {
    std::string names;
    for (auto& hit : Camera::HitsAt(pixel)) names += hit.object->name;
    return names;
  }

  std::shared_ptr<Texture> texture = NewTexture();
  Camera* camera = nullptr;
};

TEST_F(DrawOrderTest, SortsByLayerOrderAndTree) {
  Add('f', nullptr, "OverUI", -5);
  Add('e', nullptr, "UI", -70000);
  Add('b');
  auto* parent = Add('c');
  Add('d', parent->object());
  Add('a', nullptr, "Default", -1);
  Add('0', nullptr, "Background", 5000);
  // The layer comes first, then the order within it, then the place in the tree: b, c and its
  // child d share layer and order. Even -70000 in "UI" stays above "Default".
  EXPECT_EQ(Order(), "0abcdef");
}

TEST_F(DrawOrderTest, GroupsStayTogetherUntilSwitchedOff) {
  Add('b', nullptr, "Default", 2);
  auto* outer = AddGroup<SortingGroup>(nullptr, "Default", 3);
  Add('e', outer, "Default", 9);
  Add('d', AddGroup<SortingGroup>(outer, "Default", 4), "OverUI", 100);
  Add('c', outer, "Default", -9);
  Add('f', nullptr, "Default", 4);
  // Inside the outer group -9, 4 and 9 give c, d, e, and the group as a whole sits at 3. The
  // "OverUI" of d counts only within its own group.
  EXPECT_EQ(Order(), "bcdef");
  outer->Get<SortingGroup>()->SetEnabled(false);
  // Without the outer group its members sort among the rest: -9, 2, 4, 4, 9. The two fours fall
  // back to the tree, where d comes before f.
  EXPECT_EQ(Order(), "cbdfe");
}

TEST_F(DrawOrderTest, AHeroStandsBetweenTwoCanvasesOfOneWindow) {
  auto* window = AddGroup<Canvas>(nullptr, "UI", 5200);
  Add<ImageMark>('a', window);
  auto* above = AddGroup<Canvas>(window, "UI", 5202);
  above->Get<Canvas>()->overrideSorting = true;
  Add<ImageMark>('g', above);
  auto* hero = AddGroup<SortingGroup>(window, "UI", 5201);
  Add('f', hero, "Default", 2);
  Add('e', hero, "Default", 1);
  Add<ImageMark>('c', Add<ImageMark>('b', window)->object(), "Background", -1);
  Add<ImageMark>('d', AddGroup<Canvas>(window, "UI", 9999));  // has no sorting of its own
  // Under a canvas the tree alone decides, so the layer and order given to c have no effect. The
  // group at 5201 then fits between the canvas at 5200 and the overriding one at 5202.
  EXPECT_EQ(Order(), "abcdefg");
}

TEST_F(DrawOrderTest, CamerasSeeTheirLayersDepthsAndSurroundings) {
  Add('a')->object()->SetRenderLayer(RenderLayer("UI"));
  Add('b')->object()->SetLocalPosition({0, 0, -150000});
  Add('c');
  Add('d')->object()->SetLocalPosition({410, 0});
  // Two quads of six indices, for a and c. The view reaches 400 to the right, while d begins at
  // 405; b is too far away in depth to be asked at all.
  EXPECT_EQ(Look().batches[0].count, 12);  // what lies beside the view is asked, but not drawn
  EXPECT_EQ(drawn, "acd");
  camera->layers = "UI OVERUI";
  EXPECT_EQ(Order(), "a");
  camera->object()->SetPosition({0, 0, -150000});
  // An empty set of layers means no restriction.
  camera->layers = {};
  EXPECT_EQ(Order(), "b");
}

TEST_F(DrawOrderTest, PicksWhatIsOnTop) {
  auto* ui = Object::New("ui")->Add<Camera>();
  ui->layers = "UI";
  ui->depth = 1;
  camera->layers = "Default";
  auto* back = Add('b');
  auto* front = Add('a', nullptr, "Default", 1);
  auto* button = Add<ImageMark>('u', AddGroup<Canvas>(nullptr, "Background", 0));
  button->object()->SetRenderLayer(RenderLayer("UI"));
  Look();
  Vector2 middle{400, 240};
  // The pixel in the middle shows the origin. The camera of greater depth is picked first, so u
  // lies on top in spite of its "Background" layer.
  EXPECT_EQ(HitsAt(middle), "uab");
  EXPECT_EQ(HitsAt({406, 240}), "");
  EXPECT_EQ(Camera::ObjectsAt({0, 0}).size(), 2) << "the interface is no part of the world";
  front->SetEnabled(false);  // takes effect at once
  EXPECT_EQ(HitsAt(middle), "ub");
  back->object()->Destroy();
  EXPECT_EQ(HitsAt(middle), "u");
  button->object()->parent()->Add<GroupAlpha>()->blocksInput = false;
  Look();
  EXPECT_EQ(HitsAt(middle), "");
}

TEST_F(DrawOrderTest, HitBoxesLieAsDeepAsWhatTheyStandFor) {
  auto* ground = Object::New("G");
  ground->Add<HitBox>()->size = {900, 900};
  Add('g', ground, "Background")->object()->Add<HitBox>();
  for (auto [name, order] : {std::pair{"A", 7}, {"B", 3}}) {
    auto* hero = Object::New(name, ground);
    hero->Add<HitBox>()->size = {20, 40};
    Add('h', AddGroup<SortingGroup>(hero, "Default", order));
    Add('o', AddGroup<SortingGroup>(hero, "Overall", order));
  }
  Look();
  // Nine pixels to the right is outside the marks, which reach 5, but inside the heroes' boxes,
  // which reach 10. A lies above B because of order 7 against 3, although it comes first in the
  // tree.
  EXPECT_EQ(HitsAt({409, 240}), "ABG");
  EXPECT_EQ(HitsAt({300, 240}), "G");
}

TEST_F(DrawOrderTest, ClipsWhatIsDrawnAndHit) {
  auto* viewport = Object::New("viewport");
  viewport->SetSize({20, 8});
  viewport->Add<ClipBox>();
  auto* row = Add('r', viewport);
  row->object()->SetLocalPosition({8, 0});
  auto& list = Look();
  // Starts from a point inside the expected area, so the union grows from the corners and isn't
  // pulled elsewhere.
  Rect seen{8, 0, 0, 0};
  for (uint32_t index : list.indices) {
    auto& corner = list.corners[index];
    seen = seen.Union({corner.position.x, corner.position.y, 0, 0});
    EXPECT_FLOAT_EQ(corner.texel.x, corner.position.x - 3);
    EXPECT_FLOAT_EQ(corner.texel.y, 5 - corner.position.y);
  }
  // The row spans 3 to 13 and the viewport ends at 10, which leaves a width of 7; its height of 8
  // cuts the mark's 10.
  EXPECT_EQ(seen, (Rect{3, -4, 7, 8}));
  EXPECT_EQ(HitsAt({409, 240}), "r");
  EXPECT_EQ(HitsAt({411, 240}), "");
  EXPECT_EQ(HitsAt({409, 244.5f}), "");

  // The mark now spans 11 to 21, wholly beside the viewport.
  row->object()->SetLocalPosition({16, 0});
  EXPECT_TRUE(Look().indices.empty());
}

TEST_F(DrawOrderTest, WhatDoesNotOverlapIsDrawnAtOnce) {
  auto grey = std::make_shared<Material>("Shader/Grayscale"), bright = std::make_shared<Material>();
  bright->SetColor({1.5f, 1.5f, 1.5f, 1});
  auto frame = NewTexture(), letters = NewTexture();
  for (int row = 0; row < 10; ++row)
    for (auto& [drawnWith, material] : {std::pair{frame, bright}, {letters, grey}}) {
      texture = drawnWith;
      auto* mark = Add('a');
      mark->material = material;
      mark->object()->SetLocalPosition({0, float(20 * row)});
    }
  auto& list = Look();
  // Twenty marks alternate between two textures, but the rows are 20 apart and don't overlap. So
  // the ten frames can be drawn together, followed by the ten letters.
  EXPECT_EQ(list.batches.size(), 2);
  EXPECT_FALSE(list.paints[0].look) << "a mere tint is no look of its own";
  EXPECT_EQ(list.corners[0].color.r, 1.5f);

  texture = frame;
  Add('a');  // over the letters of the first row
  // The new frame has to cover letters already drawn, so it can't join the first batch.
  EXPECT_EQ(Look().batches.size(), 3);
}

TEST_F(DrawOrderTest, GroupAlphaFades) {
  auto* outer = Object::New("outer");
  outer->Add<GroupAlpha>()->alpha = 0.5f;
  auto* inner = Object::New("inner", outer);
  inner->Add<GroupAlpha>()->alpha = 0.5f;
  Add('a', inner);
  // Nested fades multiply: 0.5 times 0.5 is 0.25.
  EXPECT_EQ(Look().corners[0].color, Color(1, 1, 1, 0.25f));
}

// The tests that each drawn thing has to pass, as "name:shape+" or "name:shape-".
struct MaskTest : DrawOrderTest {
  SpriteMask* AddMask(Object* parent = nullptr) { return Object::New("mask", parent)->Add<SpriteMask>(); }
  // Sets the mode on every mark, draws, and returns the letters followed by the tests. The number
  // is how many drawables the shape consists of, and the index false or true picks - or +.
  std::string Masks(MaskMode mode) {
    for (auto* mark : Scene::FindComponents<Mark>()) mark->maskMode = mode;
    std::string result;
    for (auto& batch : Look().batches)
      for (auto& test : camera->seen().paints[batch.paint].masks)
        result += std::to_string(camera->seen().shapes[test.shape].drawables.size()) + "-+"[test.inside];
    return drawn + " " + result;
  }
};

TEST_F(MaskTest, SpriteMasksReachTheirRange) {
  auto* mask = AddMask();
  mask->customRange = true;
  mask->frontSortingLayer = mask->backSortingLayer = "UI";
  mask->backSortingOrder = 5;
  mask->frontSortingOrder = 6;
  Add('a', nullptr, "UI", 5);
  Add('b', AddGroup<SortingGroup>(AddGroup<SortingGroup>(nullptr, "UI", 6), "Default", 99), "Default", 3);
  Add('c', nullptr, "UI", 7);
  EXPECT_EQ(Masks(MaskMode::Always), "abc ");
  // The range leaves out its back end, 5, and includes its front end, 6. Inside without a mask in
  // reach means not drawn at all, so a and c are missing. For b the outermost group's order
  // counts.
  EXPECT_EQ(Masks(MaskMode::Inside), "b 1+");
  EXPECT_EQ(Masks(MaskMode::Outside), "abc 1-");
  AddMask();  // without a range: for everybody beside it
  // Two masks that reach the same mark are joined into one shape, hence the 2 for b.
  EXPECT_EQ(Masks(MaskMode::Inside), "abc 1+2+1+");
}

TEST_F(MaskTest, AMaskInAGroupStaysInIt) {
  AddMask(AddGroup<SortingGroup>(nullptr, "Default", 1));
  Add('a');
  // The mask lies in a group that the mark isn't part of, so nothing reaches the mark and it stays
  // undrawn.
  EXPECT_EQ(Masks(MaskMode::Inside), " ");
}

TEST_F(MaskTest, ShapeMasksNestAndCanBeCutOut) {
  auto* canvas = AddGroup<Canvas>(nullptr, "UI", 0);
  auto* outer = Add<ImageMark>('a', canvas);
  outer->object()->SetSize({10, 10});
  outer->object()->Add<ShapeMask>();
  auto* inner = Add<ImageMark>('b', outer->object());
  inner->object()->SetSize({10, 10});
  inner->object()->Add<ShapeMask>();
  Add<ImageMark>('c', inner->object());
  Masks(MaskMode::Always);
  // Stops the test here if it fails, because the batches are indexed below.
  ASSERT_EQ(camera->seen().batches.size(), 3);
  auto masksOf = [&](size_t batch) {
    return camera->seen().paints[camera->seen().batches[batch].paint].masks;
  };
  // Each level adds one test: none for a, one for b, two for c.
  for (size_t batch : {0, 1, 2}) EXPECT_EQ(masksOf(batch).size(), batch);
  Masks(MaskMode::Outside);
  // Outside turns only the first of the two tests round; the other still keeps c within its shape.
  EXPECT_EQ(masksOf(2)[0].inside, false);
  EXPECT_EQ(masksOf(2)[1].inside, true);
}

}  // namespace
