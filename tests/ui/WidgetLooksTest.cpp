/*
 * Checks the looks that widgets put on for a while and take off again: hover and glow on pictures,
 * figures and texts, shaking and flashing, together with a key that presses a button and a button
 * in another's colour. The common thread is restoring: an effect works on a copy or remembers the
 * resting state, and the tests compare material, colour or position with what was there before.
 * Many of them repeat or interrupt an effect, because a second start could take the changed state
 * for the resting one.
 */
#include "engine/draw/HitBox.h"
#include "tests/support/GameStage.h"
#include "ui/framework/widgets/OverrideUIButtonColor.h"
#include "ui/framework/widgets/effects/Shake.h"
#include "ui/framework/widgets/effects/SpritesFlash.h"
#include "ui/framework/widgets/effects/TextBrightness.h"
#include "ui/framework/widgets/forms/KeyTriggersButton.h"
#include "ui/framework/widgets/hover/GlowNoOver.h"
#include "ui/framework/widgets/hover/HoverAndGlowEntity.h"
#include "ui/framework/widgets/hover/HoverAndGlowSprites.h"
#include "ui/framework/widgets/hover/HoverImages.h"
#include "ui/framework/widgets/hover/HoverText.h"

using namespace engine;
using namespace stelmaran;

namespace {

// The red channel stands for all, and an image without a material counts as plain, which is 1.
float Brightness(const Image* image) { return image->material ? image->material->GetColor("_Color").r : 1; }

struct WidgetHoverTest : WidgetStage {
  void SetUp() override {
    WidgetStage::SetUp();
    tile = Open<HoverImages>("<image size='50 50' catches='true'><component class='HoverImages'/></image>");
    image = tile->Get<Image>();
    image->material = std::make_shared<Material>();
  }
  void Point(Vector2 at) {
    Input::MoveTo(at);
    Frame();
  }
  HoverImages* tile;
  Image* image;
};

TEST_F(WidgetHoverTest, BrightensItsOwnPicturesOnly) {
  // Holds the material from before the hover, to show that the tile brightens a copy. Other
  // pictures drawn with the same one would light up too.
  auto shared = image->material;
  Frame();
  Point(PixelOf(tile->object()));
  EXPECT_EQ(Brightness(image), 1.5f);
  EXPECT_NE(image->material, shared);
  // A corner of the screen, away from the tile.
  Point({1, 1});
  EXPECT_EQ(Brightness(image), 1);
  tile->active = false;
  Point(PixelOf(tile->object()));
  EXPECT_EQ(Brightness(image), 1);
}

TEST_F(WidgetHoverTest, HiddenUnderThePointerItComesBackPlain) {
  Frame();
  Point(PixelOf(tile->object()));
  tile->object()->SetActive(false);
  // The pointer leaves while the tile is hidden, so the tile can't count on being told. Hiding or
  // showing it has to undo the brightness, and no frame passes before the check.
  Point({1, 1});
  tile->object()->SetActive(true);
  EXPECT_EQ(Brightness(image), 1);
}

TEST_F(WidgetHoverTest, AnAlmostGreyTextKeepsItsColour) {
  auto* text = Open<Text>("<button role='plain' at='200 0' class='HoverText'><text/></button>");
  Color before = text->color;
  Frame();
  Point(PixelOf(text->object()));
  EXPECT_NE(text->color, before);
  Point({1, 1});
  // The comparison is exact. In a nearly grey colour the hue is barely defined, so a colour worked
  // back from the brighter one could come out different.
  EXPECT_EQ(text->color, before);
}

// Derived for Point alone: SetUp calls the stage's directly and leaves out the tile, so tile and
// image are not set in these tests.
struct WidgetFigureTest : WidgetHoverTest {
  void SetUp() override {
    WidgetStage::SetUp();
    sprite = Object::New("figure")->Add<SpriteRenderer>();
    sprite->material = own;
    // The pointer finds the figure, which stands in the middle of the screen, by this box.
    sprite->object()->Add<HitBox>()->size = {40, 40};
    Frame();
  }
  float white() const { return sprite->material->look().white; }
  SpriteRenderer* sprite;
  std::shared_ptr<Material> own = std::make_shared<Material>();
};

TEST_F(WidgetFigureTest, GlowsWhileItIsPointedAtAndClickable) {
  auto* hover = sprite->object()->Add<HoverAndGlowEntity>();
  hover->GetTargetAssets();
  Point({400, 240});
  EXPECT_GT(white(), 0);
  hover->GetTargetAssets();  // again, and must not take the glow for its own look
  hover->SetHover(false);
  Frame();
  // Without the hover the figure has the very same material again, not an equal one.
  EXPECT_EQ(sprite->material, own);
  hover->SetHover(true);
  Frame();
  EXPECT_GT(white(), 0);
  // From here on the figure is grey with the pointer off it and on it, and no glow is added.
  hover->MakeGray();
  for (Vector2 at : {Vector2(1, 1), {400, 240}}) {
    Point(at);
    EXPECT_EQ(sprite->material->look(), Look{.grey = 1});
  }
}

TEST_F(WidgetFigureTest, PulsesOnACopyAndGivesItsMaterialBack) {
  auto* glow = sprite->object()->Add<HoverAndGlowSprites>();
  glow->GetTargetAssets();
  // The second call must keep the first material as the one to give back, as the last line of the
  // test checks.
  glow->GetTargetAssets();
  glow->StartGlow();
  Pass(1);
  EXPECT_NEAR(white(), 0.3f, 0.02f);
  // The pulse is at about 0.3 on the copy, while the figure's own material is untouched.
  EXPECT_EQ(own->look(), Look{});
  glow->StopGlowing();
  Pass(0.5);
  EXPECT_EQ(white(), 0);
  glow->Destroy();
  EXPECT_EQ(sprite->material, own);
}

TEST_F(WidgetHoverTest, GlowsUntilThePointerHasFoundIt) {
  Frame();
  tile->StartGlow();
  EXPECT_FALSE(tile->isGlowing()) << "nobody allowed it";
  tile->canGlow = true;
  tile->StartGlow();
  Pass(1);
  // The glow goes above the 1.5 of a plain hover.
  EXPECT_GT(Brightness(image), 1.5f);
  // A visit of the pointer ends the glow and uses up the permission, so the next start is refused
  // until canGlow is set again.
  tile->OnEnter();
  tile->OnExit();
  tile->StartGlow();
  EXPECT_FALSE(tile->isGlowing());
  EXPECT_EQ(Brightness(image), 1);

  tile->canGlow = true;
  // With the second argument set, a visit only interrupts the glow, and it resumes when the
  // pointer leaves.
  tile->StartGlow(false, true);
  tile->OnEnter();
  EXPECT_FALSE(tile->isGlowing());
  tile->OnExit();
  EXPECT_TRUE(tile->isGlowing()) << "it was to go on";
}

TEST_F(WidgetHoverTest, TellsWhenThePointerCame) {
  auto* glow = tile->object()->Add<GlowNoOver>();
  std::string heard;
  glow->ON_ENTER.Add(glow, [&] { heard += "in "; });
  glow->ON_EXIT.Add(glow, [&] { heard += "out "; });
  glow->ForceStart();
  glow->StartGlow();
  glow->OnEnter();
  EXPECT_FALSE(glow->isGlowing());
  glow->OnExit();
  // Switched off, the component reports neither entering nor leaving, so one pair is all that is
  // heard.
  glow->active = false;
  glow->OnEnter();
  glow->OnExit();
  EXPECT_EQ(heard, "in out ");
}

TEST_F(WidgetHoverTest, TextsGetTheirColourBack) {
  auto* text = Open<Text>("<text color='#ffd77a'><component class='TextBrightness'/></text>");
  auto* look = text->Get<TextBrightness>();
  Color before = text->color;
  // Clearing before anything was added must leave the colour as it is.
  look->ClearBrightness();
  look->AddBrightness();
  Color paler = text->color;
  // Blue is the lowest channel of this colour and has room to rise; red is already full.
  EXPECT_GT(paler.b, before.b);
  // Brightness doesn't add up: a second call changes nothing.
  look->AddBrightness();
  EXPECT_EQ(text->color, paler);
  look->ClearBrightness();
  EXPECT_EQ(text->color, before);
  look->StartGlow();
  Pass(0.5);
  EXPECT_NE(text->color, before);
  look->StopGlow();
  // The colour is back at once, without a frame between.
  EXPECT_EQ(text->color, before);
}

using WidgetEffectsTest = WidgetStage;

TEST_F(WidgetEffectsTest, AShakeEndsWhereItsObjectRested) {
  struct Case {
    float speed, second;  // seconds to a shake in the middle of the first
    bool moves;
  };
  // The second shake starts 0.16 or 0.26 seconds after the first, when the object may be away from
  // its place. It must return to where the first one began, not to where it was caught.
  for (auto [speed, second, moves] : {Case{1, 0, true}, {1, 0.1f, true}, {1, 0.2f, true}, {2.5f, 0, false}}) {
    auto* object = Make(canvas, {}, {10, 10});
    // A resting place other than the origin, so that a return to zero would be noticed.
    object->SetLocalPosition({40, 7, 0});
    Util::Shake(object, speed);
    Pass(0.06);
    EXPECT_EQ(object->localPosition().x != 40, moves);
    Pass(second);
    if (second > 0) Util::Shake(object, speed);
    Pass(0.5);
    EXPECT_EQ(object->localPosition(), Vector3(40, 7, 0)) << speed << ' ' << second;
  }
}

TEST_F(WidgetEffectsTest, ANewFlashLastsItsWholeTime) {
  auto* sprite = Object::New("sprite")->Add<SpriteRenderer>();
  auto before = sprite->material = std::make_shared<Material>();
  auto* flash = sprite->object()->Add<SpritesFlash>();
  auto white = [&] { return sprite->material->look().white == 1; };
  flash->DoFlash();
  Frame();
  // The sprite is white when the second flash begins, so that flash must neither keep the white
  // material as the one to give back nor end with the first.
  flash->DoFlash();
  Frame(2);
  // Three frames after the first flash and two after the second it is still white; two more and it
  // is over.
  EXPECT_TRUE(white());
  Frame(2);
  EXPECT_EQ(sprite->material, before);
  flash->DoFlash();
  // A hidden object can't rely on later frames, so hiding it has to give the material back
  // straight away.
  sprite->object()->SetActive(false);
  EXPECT_EQ(sprite->material, before) << "hidden in the middle of it";
}

TEST_F(WidgetEffectsTest, AKeyClicksAButtonThatCanBeClicked) {
  auto* trigger = Open<KeyTriggersButton>("<button><component class='KeyTriggersButton'/></button>");
  auto* button = trigger->Get<Button>();
  auto* field = Open<Button>("<button/>");
  int clicks = 0;
  button->clicked.Add(button, [&] { ++clicks; });
  // Presses the key, gives the button two frames to react and returns the clicks since the last
  // press.
  auto press = [&] {
    Input::Key("Return");
    Frame(2);
    return std::exchange(clicks, 0);
  };
  EXPECT_EQ(press(), 0) << "no key yet";
  trigger->key = "Return";
  EXPECT_EQ(press(), 1);
  // The key now counts only while this object has the input, and nothing has selected it.
  trigger->requiredInputText = field;
  EXPECT_EQ(press(), 0) << "the player doesn't type there";
  trigger->requiredInputText = nullptr;
  button->SetInteractable(false);
  EXPECT_EQ(press(), 0);
}

TEST_F(WidgetEffectsTest, AButtonTakesTheColourOfAnother) {
  auto* colour = Open<OverrideUIButtonColor>("<button><component class='OverrideUIButtonColor'/></button>");
  auto* image = colour->Get<Image>();
  auto own = image->sprite;
  colour->SetCustom(int(ButtonSquareColor::Default));
  EXPECT_EQ(image->sprite, own);
  colour->SetCustom(int(ButtonSquareColor::Green));
  // Compared with the sprite of a real green button, so the test needs no file name.
  EXPECT_EQ(image->sprite, Open<Image>("<button role='green'/>")->sprite);
}

}  // namespace
