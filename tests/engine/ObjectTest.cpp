/*
 * Checks how objects, components, scenes and routines behave over time. Components write short
 * marks into one shared diary string, and the tests compare it with the exact order they expect.
 * Time moves only when a test calls Frame, so everything that waits can be counted in frames of
 * 0.1 seconds. The diary is cleared before each test and the scene is reset after it, because both
 * are global.
 */
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

std::string diary;

// Each callback writes the name and a mark of its own: + created, e enabled, 1 first frame, a dot
// for a frame, d disabled, - destroyed. With the default name, "x+xe" therefore means created and
// then enabled.
class Diarist : public Component {
 public:
  std::string name = "x";
  Ref<Object> friendly;
  Ref<Diarist> peer;
  std::vector<Ref<Object>> all;
  int heard = 0;
  void Hear(int n) { heard += n; }
  void Shout() { diary += name + "!"; }

 protected:
  void OnCreated() override { diary += name + "+"; }
  void OnEnabled() override { diary += name + "e"; }
  void OnFirstFrame() override { diary += name + "1"; }
  void OnFrame() override { diary += name + "."; }
  void OnDisabled() override { diary += name + "d"; }
  void OnDestroyed() override { diary += name + "-"; }

  // Hear and Shout have to be listed for Send to reach them by name; the question mark makes peer
  // optional.
  COMPONENT(Diarist, Component, name, friendly, (peer, "peer?"), all, Hear, Shout)
};

// Naming Diarist as the base is what lets a search for Diarist find a Quiet, and lets Quiet answer
// to Hear.
struct Quiet : Diarist {
  COMPONENT(Quiet, Diarist)
};

// Destroys its object as soon as it is created, or when it is switched off.
struct Fleeting : Component {
  // Read in OnCreated, so it has to be set while the object is still inactive; under an active
  // parent, Add would already have run the callback.
  bool atOnce = false;
  COMPONENT(Fleeting, Component, atOnce)

 protected:
  void OnCreated() override {
    if (atOnce) object()->Destroy();
  }
  void OnDisabled() override { object()->Destroy(); }
};

// Asks for somebody when it is too late.
struct Widow : Component {
  COMPONENT(Widow, Component)

 protected:
  void OnDestroyed() override { Object::New("late")->Add<Diarist>(); }
};

class ObjectTest : public testing::Test {
 protected:
  void SetUp() override { diary.clear(); }
  void TearDown() override { Scene::Reset(); }
  static void Frame() { Loop::Frame(0.1); }
};

// The first frame gives "x1x.", the second "x.", switching off and on "xdxe", and the last frame
// only "x.": OnFirstFrame does not come again after a pause. The frame spent inactive writes
// nothing.
TEST_F(ObjectTest, CallbacksFollowTheLifeOfAnObject) {
  auto* object = Object::New("a");
  object->Add<Diarist>();
  EXPECT_EQ(diary, "x+xe");
  Frame();
  Frame();
  object->SetActive(false);
  Frame();
  object->SetActive(true);
  Frame();
  EXPECT_EQ(diary, "x+xex1x.x.xdxex.");
  diary.clear();
  object->Destroy();
  EXPECT_EQ(diary, "xdx-");
}

TEST_F(ObjectTest, DestroyedReadsAsNoneAtOnceWhileCodeGoesOn) {
  auto* parent = Object::New("parent");
  Ref<Object> child = Object::New("child", parent);
  Ref<Diarist> diarist = child->Add<Diarist>();
  // The plain pointer outlasts the Ref on purpose: references read as empty at once, but the
  // memory stays until the end of the frame, so a method that destroys its own object can finish.
  Diarist* running = diarist.get();
  parent->Destroy();
  EXPECT_FALSE(child);
  EXPECT_FALSE(diarist);
  EXPECT_EQ(Scene::FindObject("parent"), nullptr);
  EXPECT_EQ(running->name, "x");  // still there until the frame ends
  running->Destroy();             // destroying it twice does no harm
  Frame();
}

// Two pairs of a Fleeting and a Diarist wait under an inactive parent. Switching it on runs every
// OnCreated before the first OnEnabled, hence "x+x+xexe". The first Fleeting goes during that
// pass, leaving three children, and the second goes when the parent is switched off, leaving two.
// Both Diarists must still get their turn although the list of children shrinks meanwhile.
TEST_F(ObjectTest, WhoGoesMeanwhileTakesNobodyElsesTurn) {
  auto* parent = Object::New("parent");
  parent->SetActive(false);
  for (bool atOnce : {true, false}) {
    Object::New("fleeting", parent)->Add<Fleeting>()->atOnce = atOnce;
    Object::New("staying", parent)->Add<Diarist>();
  }
  parent->SetActive(true);
  EXPECT_EQ(diary, "x+x+xexe");
  EXPECT_EQ(parent->childCount(), 3);
  parent->SetActive(false);
  EXPECT_EQ(diary, "x+x+xexexdxd");
  EXPECT_EQ(parent->childCount(), 2);
}

TEST_F(ObjectTest, WhatAFarewellMakesGoesWithItsScene) {
  // A kept widow survives a load, so in the second round Reset has to end it. Either way its
  // OnDestroyed makes a Diarist that is created, enabled and destroyed without living through a
  // frame: the diary has no "x1" and no "x.".
  for (bool kept : {false, true}) {
    auto* widow = Object::New("widow");
    widow->Add<Widow>();
    if (kept) Scene::KeepAcrossLoads(widow);
    if (kept) Scene::Reset();
    Scene::Load("Next");
    Frame();
    Frame();
    EXPECT_EQ(diary, "x+xexdx-");
    diary.clear();
  }
}

TEST_F(ObjectTest, ACopyPointsIntoItself) {
  auto original = Object::NewTemplate("row");
  auto* other = Object::New("other");
  auto part = Object::NewTemplate("part");
  auto* diarist = original->Add<Diarist>();
  diarist->friendly = original->Adopt(std::move(part));
  diarist->peer = diarist;
  // One entry lies inside the template and one outside. Copying redirects the first kind to the
  // copy's own parts, as with friendly and peer, and leaves the second pointing at the same
  // object.
  diarist->all = {diarist->friendly, other};
  original->SetLocalPosition({3, 4});
  EXPECT_EQ(diary, "") << "a template does nothing";

  auto* copy = original->Copy(other);
  auto* made = copy->Get<Diarist>();
  EXPECT_EQ(diary, "x+xe");
  EXPECT_EQ(made->friendly, copy->child("part"));
  EXPECT_EQ(made->peer, made);
  EXPECT_EQ(made->all[1], other);
  EXPECT_EQ(copy->localPosition(), Vector3(3, 4));
}

TEST_F(ObjectTest, FindsByPathNameAndType) {
  auto* root = Object::New("root");
  auto* views = Object::New("Views", root);
  auto* icon = Object::New("Icon", views);
  auto* quiet = icon->Add<Quiet>();
  // child follows a path from direct children downwards, so "Icon" alone finds nothing, while
  // FindBelow looks at every depth.
  EXPECT_EQ(root->child("Views/Icon"), icon);
  EXPECT_EQ(root->child("Icon"), nullptr);
  EXPECT_EQ(root->FindBelow("Icon"), icon);
  EXPECT_EQ(root->GetBelow<Diarist>(), quiet) << "derived classes match";
  EXPECT_EQ(icon->GetAbove<Diarist>(), quiet);
  views->SetActive(false);
  EXPECT_EQ(root->GetBelow<Diarist>(), nullptr);
  // Passing true includes inactive objects; without it, hiding Views hides all that is below it
  // from the search.
  EXPECT_EQ(root->GetBelow<Diarist>(true), quiet);
  EXPECT_EQ(Scene::FindObject("Icon"), nullptr);
  auto* shown = Object::New("Icon", root);
  EXPECT_EQ(Scene::FindObject("Icon"), shown) << "the other one is hidden";
}

TEST_F(ObjectTest, MessagesReachEveryoneBelow) {
  auto* root = Object::New("root");
  auto* a = Object::New("a", root)->Add<Diarist>();
  auto* b = Object::New("b", root)->Add<Quiet>();
  // The argument is converted to the handler's parameter type: the int 2 and the float 3.0 both
  // arrive as int and add up to 5. A message without a handler is ignored.
  root->Send("Hear", 2);
  root->Send("Hear", 3.0f);
  root->Send("NobodyKnowsThis");
  EXPECT_EQ(a->heard, 5);
  EXPECT_EQ(b->heard, 5);
}

TEST_F(ObjectTest, KeepsItsWorldPlacementUnderANewParent) {
  auto* turned = Object::New("turned");
  turned->SetLocalPosition({10, 20});
  turned->SetLocalRotation({0, 0, 90});
  turned->SetLocalScale(2);
  auto* mirrored = Object::New("mirrored");
  mirrored->SetLocalScale({-1, 1, 1});
  auto* object = Object::New("o", turned);
  object->SetLocalPosition({1, 0});
  // The child's (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved by (10, 20),
  // which gives (10, 22).
  EXPECT_NEAR(object->position().y, 22, 1e-4);
  // The cast is needed because a braced list must have one element type. Each step starts from
  // where the last one left the object, so it passes through a mirrored, a turned and scaled, and
  // no parent.
  for (Object* parent : {mirrored, turned, static_cast<Object*>(nullptr)}) {
    Vector2 before = object->ToWorld({3, 5});
    object->SetParent(parent, true);
    EXPECT_NEAR(Vector2::Distance(object->ToWorld({3, 5}), before), 0, 1e-4);
  }
}

TEST_F(ObjectTest, BoxesFollowTheirAnchors) {
  auto* screen = Object::New("screen");
  screen->SetSize({800, 480});
  auto* filling = Object::New("filling", screen);
  filling->SetBox({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .sizeDelta = {-20, 1}});
  // Anchors from 0 to 1 span the whole parent and sizeDelta is added: 800 - 20 = 780 and 480 + 1 =
  // 481.
  EXPECT_EQ(filling->size(), Vector2(780, 481));
  auto* corner = Object::New("corner", screen);
  corner->SetBox({.anchorMin = {1, 1},
                  .anchorMax = {1, 1},
                  .pivot = {1, 1},
                  .anchoredPosition = {-5, -5},
                  .sizeDelta = {40, 30}});
  // The screen is centred on the origin, so its upper right corner is (400, 240). The pivot sits 5
  // inside it at (395, 235), and as it is the box's own upper right corner, the box starts at
  // (355, 205).
  EXPECT_EQ(corner->worldBox(), (Rect{355, 205, 40, 30}));
  // Changing the pivot must not move what is seen, so the anchored position has to make up for it,
  // also when the box is turned.
  corner->SetPivot({0, 0});
  EXPECT_EQ(corner->worldBox(), (Rect{355, 205, 40, 30}));
  corner->SetLocalRotation({0, 0, 90});
  Rect turned = corner->worldBox();
  corner->SetPivot({1, 0.5f});
  EXPECT_NEAR(Vector2::Distance(corner->worldBox().Min(), turned.Min()), 0, 1e-3);
  // The pivot goes back before the rotation does: the box was turned about this corner, and
  // undoing the turn about another point would leave it elsewhere.
  corner->SetPivot({0, 0});
  corner->SetLocalRotation({});
  screen->SetSize({1000, 480});
  EXPECT_EQ(corner->worldBox(), (Rect{455, 205, 40, 30}));
}

TEST_F(ObjectTest, ScenesReplaceEachOtherButLeaveKeptObjects) {
  Scene::KeepAcrossLoads(Object::New("kept"));
  Object::New("gone");
  Scene::Load("Next");
  EXPECT_TRUE(Scene::FindObject("gone")) << "until the next frame";
  Frame();
  EXPECT_FALSE(Scene::FindObject("gone"));
  EXPECT_TRUE(Scene::FindObject("kept"));
  Scene* beside = nullptr;
  // The callback hands over the new scene, which is there after the next frame; the active scene
  // stays as it was.
  Scene::LoadBeside("Battle", [&](Scene* scene) { beside = scene; });
  Frame();
  EXPECT_EQ(beside, Scene::Find("Battle"));
  EXPECT_EQ(Scene::Active()->name, "Next");
}

// ---- routines

class Worker : public Component {
 public:
  Routine Inner() {
    diary += "i";
    // At 0.1 seconds a frame, 0.15 seconds are over in the second frame.
    co_await Seconds(0.15);
    diary += "I";
  }
  Routine Outer() {
    diary += "o";
    co_await Inner();
    co_await NextFrame();
    diary += "O";
  }
  Routine ClosesItself() {
    co_await NextFrame();
    // Destroying the owner does not cut the running code short; the routine goes on to its next
    // wait and is dropped there.
    object()->Destroy();
    diary += "goes on";
    co_await NextFrame();
    diary += "never";
  }
  // The unnamed parameter still lives in the coroutine's frame, so the pointer's use count tells
  // whether that frame has been freed.
  Routine Hide(std::shared_ptr<int>) {
    co_await NextFrame();
    object()->SetActive(false);
  }
  Routine HideAndGoOn(std::shared_ptr<int> held) {
    co_await Hide(held);
    diary += "never";
  }
  Routine AwaitsWhatFails() {
    // The first question answers false, the second throws, so the failure comes out of the wait
    // itself and not out of the routine's own code.
    co_await Until([asked = 0]() mutable { return asked++ ? throw std::runtime_error("no answer") : false; });
    diary += "never";
  }
  // The result can only be moved, and a negative number fails before any wait. In both cases the
  // outcome reaches the co_await of the caller.
  RoutineOf<std::unique_ptr<int>> Count(int to) {
    if (to < 0) throw std::runtime_error("too few");
    co_await NextFrame();
    co_return std::make_unique<int>(to);
  }
  Routine Reckon(Later<std::string> word) {
    diary += fmt::to_string(*co_await Count(3));
    try {
      co_await Count(-1);
    } catch (const std::exception& error) {
      diary += error.what();
    }
    diary += co_await word;
  }
  void Ring() { diary += "r"; }
  COMPONENT(Worker, Component, Ring)
};

// Start runs to the wait in Inner, "oi". Frame 2 ends the wait and returns to Outer, which then
// waits one frame more, so "O" comes in frame 3.
TEST_F(ObjectTest, RoutinesRunAtOnceToTheirFirstWaitAndNest) {
  auto* worker = Object::New()->Add<Worker>();
  auto handle = worker->StartRoutine(worker->Outer());
  EXPECT_EQ(diary, "oi");
  Frame();
  EXPECT_EQ(diary, "oi");
  Frame();
  EXPECT_EQ(diary, "oiI");
  Frame();
  EXPECT_EQ(diary, "oiIO");
  EXPECT_FALSE(handle.IsRunning());
}

TEST_F(ObjectTest, RoutinesHaveResultsAndAwaitCallbacks) {
  auto* worker = Object::New()->Add<Worker>();
  Later<std::string> word;
  worker->StartRoutine(worker->Reckon(word));
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(diary, "3too few");
  // Copies of a Later share one state: the routine holds one and the function another, yet the
  // call wakes the routine. Only the first call counts, so "?" is lost.
  std::function<void(const std::string&)> say = word;
  say("!");
  say("?");
  Frame();
  EXPECT_EQ(diary, "3too few!");
}
TEST_F(ObjectTest, RoutinesEndWithTheirOwner) {
  auto* worker = Object::New()->Add<Worker>();
  worker->StartRoutine(worker->Outer());
  // Switching off ends the routine for good. Switching on again does not resume it, so neither "I"
  // nor "O" appears.
  worker->object()->SetActive(false);
  worker->object()->SetActive(true);
  worker->StartRoutine(worker->ClosesItself());
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_EQ(diary, "oigoes on");
}

TEST_F(ObjectTest, ARoutineThatEndsItselfLeavesNothingBehind) {
  auto* worker = Object::New()->Add<Worker>();
  auto held = std::make_shared<int>();
  worker->StartRoutine(worker->HideAndGoOn(held));
  Routines::Start(worker, worker->AwaitsWhatFails());
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(diary, "");
  // Both routines took copies of the pointer. A count of 1 means that their frames are gone, even
  // though the inner one stopped its own owner while running.
  EXPECT_EQ(held.use_count(), 1);
}

TEST_F(ObjectTest, DelayedCallsGoOnWhileInactive) {
  auto* worker = Object::New()->Add<Worker>();
  // Calls fall due at 0.15, 0.25 and 0.35 seconds, so four frames bring three. The next, at 0.45,
  // is cancelled before the fifth frame.
  worker->CallLater("Ring", 0.15f, 0.1f);
  worker->object()->SetActive(false);
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(diary, "rrr");
  worker->CancelCalls("Ring");
  Frame();
  EXPECT_EQ(diary, "rrr");
}

}  // namespace
