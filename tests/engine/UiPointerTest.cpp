/*
 * Sends mouse, finger and key input to objects on a stage and compares which of them were told
 * what, and in which order. Each watched object writes its name and a sign for the event into one
 * shared diary. Told returns what has been written since it was last asked and empties the diary,
 * so a check covers the input right before it. Input takes effect with the next frame, which is
 * why new objects and new input are followed by one.
 */
#include "Stage.h"
#include "engine/draw/HitBox.h"
#include "engine/input/Pointers.h"
#include "engine/ui/PointerTrigger.h"

using namespace engine;

namespace {

// One string for all witnesses, as the order of events between different objects is part of what
// is tested.
std::string pointerDiary;

// Writes down what comes: > < enter and exit, ( ) down and up, ! click, [ - ] drag, # cancel, * drop, + =
// selection.
struct Witness : Component, PointerHandler {
  // A set of bits for the kinds of event the object wants. It starts at 0, which takes nothing,
  // until Watch sets it.
  int takes = 0;
  int Takes() const override { return takes; }
  void Note(std::string_view what) { pointerDiary += object()->name + std::string(what) + " "; }
  void OnPointerEnter(const PointerEvent&) override { Note(">"); }
  void OnPointerExit(const PointerEvent&) override { Note("<"); }
  void OnPointerDown(const PointerEvent&) override { Note("("); }
  void OnPointerUp(const PointerEvent&) override { Note(")"); }
  void OnPointerClick(const PointerEvent&) override { Note("!"); }
  void OnBeginDrag(const PointerEvent&) override { Note("["); }
  void OnDrag(const PointerEvent&) override { Note("-"); }
  void OnEndDrag(const PointerEvent&) override { Note("]"); }
  void OnCancelDrag(const PointerEvent&) override { Note("#"); }
  // Also names what was dropped, so "slot*hero" tells both the receiver and the dragged object.
  void OnDrop(const PointerEvent& event) override { Note(event.dragged ? "*" + event.dragged->name : "*"); }
  void OnWheel(const PointerEvent&) override { Note("~"); }
  void OnSelect() override { Note("+"); }
  void OnDeselect() override { Note("="); }
  COMPONENT(Witness, Component, takes)
};

class UiPointerTest : public Stage {
 protected:
  void SetUp() override {
    Stage::SetUp();
    // The diary outlives a test, so what an earlier one left unread has to go.
    pointerDiary.clear();
  }
  static Witness* Watch(Object* object, int takes) {
    auto* witness = object->Add<Witness>();
    witness->takes = takes;
    return witness;
  }
  static std::string Told() {
    // Each note ends in a space. The last one is cut off so that expected texts can be written
    // without it; an empty diary has none to cut.
    if (!pointerDiary.empty()) pointerDiary.pop_back();
    return std::exchange(pointerDiary, "");
  }
};

constexpr int hover = PointerHandler::Hover, press = PointerHandler::Press, click = PointerHandler::Click,
              drag = PointerHandler::Drag, drop = PointerHandler::Drop;

// The icon has no witness, so its events rise to its parents. The kinds part ways there: press and
// click stop at the row, the drag goes on to the list, and hovering is told to both, the inner one
// first.
TEST_F(UiPointerTest, EachKindGoesToTheNearestWhoTakesIt) {
  auto* list = MakeImage(canvas, {0, 0}, {400, 400}, "list");
  auto* row = MakeImage(list, {0, 0}, {200, 100}, "row");
  auto* icon = MakeImage(row, {0, 0}, {50, 50}, "icon");
  Watch(list, hover | drag);
  Watch(row, hover | press | click);
  Frame();
  Click(icon);
  EXPECT_EQ(Told(), "row> list> row( row) row!");
  DragTo(PixelOf(icon), PixelOf(icon) + Vector2(30, 0), 2);
  EXPECT_EQ(Told(), "row( row) list[ list- list-") << "the list's drag ends the press of the row";
  Input::Release();
  Frame();
  EXPECT_EQ(Told(), "list]") << "and no click follows";
  // The list covers pixels 200 to 600 across, so this corner is outside both.
  Input::MoveTo({1, 1});
  Frame();
  EXPECT_EQ(Told(), "row< list<");
}

TEST_F(UiPointerTest, AClickNeedsBothEndsOnOneObject) {
  auto* a = MakeImage(canvas, {-100, 0}, {50, 50}, "a");
  auto* b = MakeImage(canvas, {100, 0}, {50, 50}, "b");
  Watch(a, press | click);
  Watch(b, press | click);
  // The canvas is a parent of both ends and takes clicks, yet it gets none either: pressing on one
  // child and letting go on another is no click on what they share.
  Watch(canvas, click);
  Frame();
  DragTo(PixelOf(a), PixelOf(b));
  Input::Release();
  Frame();
  EXPECT_EQ(Told(), "a( a)");
}

TEST_F(UiPointerTest, WhatIsOnTopIsHitAndWhatIsSwitchedOffIsNot) {
  auto* ground = Object::New("ground");
  // As large as the stage, so that whatever falls through the things above it lands here.
  ground->Add<HitBox>()->size = {800, 480};
  Watch(ground, press);
  auto* tree = Object::New("tree");
  auto* box = tree->Add<HitBox>();
  box->size = {50, 50};
  Watch(tree, press);
  Frame();
  Click(tree);
  EXPECT_EQ(Told(), "tree( tree)") << "objects that draw nothing have a place, too";
  box->SetEnabled(false);
  // Serves for its position alone: with the box off, the tree can't be hit and the ground behind
  // it is.
  Click(tree);
  EXPECT_EQ(Told(), "ground( ground)");
  auto* panel = MakeImage(canvas, {0, 0}, {100, 100}, "panel");
  Frame();
  Click(panel);
  EXPECT_EQ(Told(), "") << "the interface wins over the map, also where nobody listens";
  panel->Get<Image>()->catches = false;
  Frame();
  Click(panel);
  EXPECT_EQ(Told(), "ground( ground)");
}

TEST_F(UiPointerTest, DragsDropOnWhatLiesBelow) {
  auto* slot = MakeImage(canvas, {200, 0}, {80, 80}, "slot");
  auto* hero = MakeImage(canvas, {0, 0}, {50, 50}, "hero");
  Watch(slot, drop);
  Watch(hero, drag);
  auto* trigger = hero->Add<PointerTrigger>();
  // Keeps the hero under the pointer all the way, so it covers the slot when it is let go. The
  // drop must look past the dragged object to reach what lies below.
  trigger->drag.Add(hero, [=](const PointerEvent& e) { hero->SetPosition(e.world); });
  Frame();
  DragTo({400, 240}, {600, 240}, 2);
  EXPECT_EQ(Told(), "hero[ hero- hero-");
  EXPECT_NEAR(hero->position().x, 200, 1);
  Input::Release();
  Frame();
  // The drop is told before the end of the drag, so the receiver can act while the drag still
  // stands.
  EXPECT_EQ(Told(), "slot*hero hero]");
  DragTo({600, 240}, {500, 240}, 1);
  Input::Key("Escape");
  Frame();
  // Moving and letting go after the cancel must add neither a drag, a drop nor an end to the
  // diary.
  Input::MoveTo({450, 240});
  Input::Release();
  Frame();
  EXPECT_EQ(Told(), "hero[ hero- hero#") << "a cancelled drag is over";
}

TEST_F(UiPointerTest, APressSelectsAndOneElsewhereDeselects) {
  auto* field = MakeImage(canvas, {0, 0}, {50, 50}, "field");
  Watch(field, PointerHandler::Selection);
  Frame();
  Click(field);
  EXPECT_EQ(Pointers::Selected(), field);
  // A second click on what is already selected isn't told again. The press in the corner then
  // deselects without waiting for its release.
  Click(field);
  Input::MoveTo({5, 5});
  Input::Press();
  Frame();
  EXPECT_EQ(Told(), "field+ field=");
  EXPECT_EQ(Pointers::Selected(), nullptr);
}

TEST_F(UiPointerTest, FingersActSideBySide) {
  auto* a = MakeImage(canvas, {-100, 0}, {50, 50}, "a");
  auto* b = MakeImage(canvas, {100, 0}, {50, 50}, "b");
  Watch(a, hover | press | click);
  Watch(b, hover | drag);
  Frame();
  // Both fingers act within one frame, and their events have to come out in the order they went
  // in. A lifted finger no longer hovers, so each object is also left at the end.
  Input::Touch(1, Finger::Began, PixelOf(a));
  Input::Touch(2, Finger::Began, PixelOf(b));
  Input::Touch(2, Finger::Moved, PixelOf(b) + Vector2(20, 0));
  Input::Touch(1, Finger::Ended, PixelOf(a));
  Input::Touch(2, Finger::Ended, PixelOf(b) + Vector2(20, 0));
  Frame();
  EXPECT_EQ(Told(), "a> a( b> b[ b- a) a! a< b] b<");
}

// A finger may miss a small target by a little, a mouse may not. The cross is 26 wide, so it ends
// 13 from its centre: a finger 18 away on both axes still gets it, one 22 away doesn't. What is
// really under the finger, such as the row around the star, gives way to the small target near by.
TEST_F(UiPointerTest, AFingerFindsWhatIsSmall) {
  auto* panel = MakeImage(canvas, {0, 0}, {400, 300}, "panel");
  auto* row = MakeImage(panel, {0, 0}, {300, 34}, "row");
  Watch(MakeImage(panel, {200, 150}, {26, 26}, "cross"), click);
  Watch(row, click);
  Watch(MakeImage(row, {100, 0}, {12, 12}, "star"), click);
  // These two end 7 units apart, at -89 and -82. At -87 the left centre is 13 away and the right
  // one 16; at -84 it is the other way round.
  Watch(MakeImage(panel, {-100, 100}, {22, 22}, "left"), click);
  Watch(MakeImage(panel, {-71, 100}, {22, 22}, "right"), click);
  Watch(MakeImage(canvas, {0, -185}, {100, 30}, "behind"), click);
  MakeImage(canvas, {0, -200}, {200, 30}, "cover");
  Frame();
  struct {
    Vector2 at;
    std::string finger, mouse;
  } cases[] = {
      {{200, 150}, "cross!", "cross!"}, {{182, 132}, "cross!", ""},     {{178, 150}, "", ""},
      {{100, 0}, "star!", "star!"},     {{83, 4}, "star!", "row!"},     {{78, 0}, "row!", "row!"},
      {{-87, 100}, "left!", ""},  // of two, the nearer one
      {{-84, 100}, "right!", ""},       {{-91, 100}, "left!", "left!"}, {{0, -188}, "", ""},  // covered
  };
  for (auto& [at, finger, mouse] : cases) {
    // The cases are given from the centre of the canvas, which lies at pixel (400, 240).
    Vector2 pixel = Vector2(400, 240) + at;
    Input::Touch(1, Finger::Began, pixel);
    Input::Touch(1, Finger::Ended, pixel);
    Frame();
    EXPECT_EQ(Told(), finger) << at.x << " " << at.y;
    Input::MoveTo(pixel);
    Input::Press();
    Input::Release();
    Frame();
    EXPECT_EQ(Told(), mouse) << at.x << " " << at.y;
  }
}

TEST_F(UiPointerTest, AListenerMayEndWhatItListensTo) {
  auto* doomed = MakeImage(canvas, {0, 0}, {50, 50}, "doomed");
  auto* trigger = doomed->Add<PointerTrigger>();
  // The object goes while its own press is being told. The witness, added after the trigger, must
  // then hear neither the press nor a click.
  trigger->down.Add(canvas, [=](const PointerEvent&) { doomed->Destroy(); });
  Watch(doomed, press | click);
  Frame();
  Click(doomed);
  EXPECT_EQ(Told(), "");
}

}  // namespace
