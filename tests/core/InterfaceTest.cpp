#include "core/util/Interface.h"

#include <gmock/gmock.h>

#include "core/DebugUtil.h"
#include "engine/draw/Camera.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;
using namespace engine;
using testing::ElementsAre;

namespace {

struct InterfaceTest : testing::Test {
  ~InterfaceTest() override { Scene::Reset(); }

  Object* root = Object::New("root");
  Button* button = root->Add<Button>();
  Image* image = root->Add<Image>();
  Text* label = Object::New("label", root)->Add<Text>();
};

TEST_F(InterfaceTest, ControlsShowWhetherTheyWork) {
  image->color = {0.2f, 0.3f, 0.4f, 1};
  struct {
    void (*set)(Selectable*, bool, bool);
    bool on, useInteractable;
    float alpha;
    bool enabled, interactable;
  } cases[] = {
      {Util::SetButton, false, false, 0.5f, false, true}, {Util::SetButton, true, false, 1, true, true},
      {Util::SetButton, false, true, 0.5f, true, false},  {Util::SetButton, true, true, 1, true, true},
      {Util::SetTab, true, false, 1, false, true},        {Util::SetTab, false, false, 0.5f, true, true}};
  for (auto& c : cases) {
    c.set(button, c.on, c.useInteractable);
    EXPECT_EQ(image->color, (Color{0.2f, 0.3f, 0.4f, c.alpha}));
    EXPECT_EQ(label->color.a, c.alpha);
    EXPECT_EQ(button->enabled(), c.enabled);
    EXPECT_EQ(button->interactable(), c.interactable);
  }
  Util::SetButton(nullptr, true);
  Util::SetImageAlpha(nullptr, true);
  Util::SetImageAlpha(image, true);
  EXPECT_EQ(image->color.a, 0.5f);
}

TEST_F(InterfaceTest, LooksChangeForOneAlone) {
  auto shared = std::make_shared<Material>();
  image->material = shared;
  Util::adjustBrightness(image, 1.5f);
  EXPECT_EQ(image->material->GetColor("_Color"), (Color{1.5f, 1.5f, 1.5f, 1}));
  EXPECT_NE(shared->GetColor("_Color"), image->material->GetColor("_Color"));
  Util::AddGrayscale(image, "Shader/Grayscale", 0.7f);
  EXPECT_EQ(image->material->shader(), "Shader/Grayscale");
  Util::ClearGrayscale(image, 1);
  EXPECT_EQ(image->material->shader(), Material().shader());

  label->color = {1, 0.5f, 0.75f, 1};
  Util::adjustTextSaturation(label, -0.25f);
  EXPECT_EQ(label->color, (Color{1, 0.75f, 0.875f, 1}));
}

TEST_F(InterfaceTest, FindsWhatLiesUnderAPoint) {
  Object::New("camera")->Add<Camera>();
  auto add = [](const char* name, Object* parent, int order) {
    auto* sprite = Object::New(name, parent)->Add<SpriteRenderer>();
    sprite->sortingOrder = order;
    sprite->object()->Add<HitBox>()->size = {10, 10};
    return sprite->object();
  };
  Object* hero = Object::New("hero");
  Object* back = add("hero", nullptr, 1);
  Object *body = add("body", hero, 2), *hand = add("hand", hero, 3);
  Loop::Frame(0);
  EXPECT_THAT(Util::GetObjectsUnderPointByName({0, 0}, "hero"), ElementsAre(hero, back));
  EXPECT_THAT(Util::GetObjectsUnderPointByName({0, 0}, "hero", 1), ElementsAre(hero));
  EXPECT_THAT(Util::GetObjectsUnderPointByName({0, 0}, "hero", 0, {hero}), ElementsAre(back));
  EXPECT_THAT(Util::GetObjectsUnderPointByClass<SpriteRenderer>({4, 4}), ElementsAre(hand, body, back));
  EXPECT_THAT(Util::GetObjectsUnderPointByName({6, 0}, "hero"), ElementsAre());
}

TEST_F(InterfaceTest, ChildrenAndAngles) {
  Object* inner = Object::New("label", label->object());
  label->object()->tag = "text";
  EXPECT_THAT(Util::GetChildrenByName(root, "label"), ElementsAre(label->object()));
  EXPECT_THAT(Util::GetChildsWithTag(root, "text"), ElementsAre(label->object()));
  EXPECT_THAT(Util::GetChildrenByName(nullptr, "label"), ElementsAre());
  Util::RotateChildrenByName(root, 30, "label");
  EXPECT_EQ(label->object()->localRotation().z, 30);
  Util::ChangeLayer(root, "OVERUI");
  EXPECT_EQ(inner->renderLayer, RenderLayer("OVERUI"));

  EXPECT_EQ(Util::getRotation(0, 1, 0, 0), 0);
  EXPECT_EQ(Util::getRotation(1, 0, 0, 0), -90);
  EXPECT_EQ(Util::GetDistance(0, 0, 3, 4), 5);
}

TEST_F(InterfaceTest, LogsWhatAnObjectIsMadeOf) {
  LogRecord log;
  DebugUtil::LogComponents(root);
  DebugUtil::LogComponents(nullptr);
  ASSERT_EQ(log.entries.size(), 2u);
  EXPECT_EQ(log.entries[0].text, "Object: root\n1: Button\n2: Image");
  EXPECT_EQ(log.entries[1].type, LogType::Warning);
}

}  // namespace
