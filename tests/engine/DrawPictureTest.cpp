#include <GLES3/gl3.h>
#include <SDL.h>
#include <gtest/gtest.h>
#include <sanitizer/lsan_interface.h>

#include <random>

#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteMask.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/system/Application.h"
#include "engine/system/Screen.h"

using namespace engine;

namespace {

bool drewPictures = false;

using Pixel = std::array<int, 3>;
constexpr Pixel red{255, 0, 0}, green{0, 255, 0}, black{0, 0, 0}, white{255, 255, 255};

// A square of 4 by 4 texels, the left half red and the right half green, that covers 40 by 40 pixels.
SpriteRef Square() {
  static const SpriteRef square = [] {
    std::vector<uint8_t> pixels;
    for (int i = 0; i < 16; ++i)
      pixels.insert(pixels.end(), {uint8_t(i % 4 < 2 ? 255 : 0), uint8_t(i % 4 < 2 ? 0 : 255), 0, 255});
    Sprite made{.texture = std::make_shared<Texture>(4, 4, pixels), .pixels = {0, 0, 4, 4}, .size = {4, 4}};
    made.unitsPerPixel = 10;
    return std::make_shared<Sprite>(made);
  }();
  return square;
}
SpriteRenderer* Add(Vector2 at = {}) {
  auto* renderer = Object::New()->Add<SpriteRenderer>();
  renderer->sprite = Square();
  renderer->object()->SetLocalPosition(at);
  return renderer;
}
Pixel At(int x, int y) {
  std::array<uint8_t, 4> rgba;
  glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
  return {rgba[0], rgba[1], rgba[2]};
}

// Draws with a real context, without a display, and reads the pixels back.
class DrawPictureTest : public testing::Test {
 protected:
  void SetUp() override {
    drewPictures = true;
    Object::New()->Add<Camera>()->halfHeight = 50;
  }
  void TearDown() override { Scene::Reset(); }

#if __has_feature(address_sanitizer)
  __lsan::ScopedDisabler driverKeepsMemory;
#endif
  Window window{{.width = 100, .height = 100, .headless = true}};
  Renderer renderer{window};
};

TEST_F(DrawPictureTest, TexelsAreEvenAndSharp) {
  Add()->object()->SetLocalScale(1.03f);  // a texel covers 10.3 pixels
  Loop::Frame(0);
  int blended = 0;
  for (int x = 30; x < 70; ++x) blended += At(x, 50) != red && At(x, 50) != green;
  EXPECT_LE(blended, 1);
  EXPECT_EQ(At(48, 50), red);
  EXPECT_EQ(At(51, 50), green);
}

TEST_F(DrawPictureTest, BetweenTwoPixelsATexelTakesOne) {
  Add({0.5f, 0.5f})->object()->SetLocalScale(0.1f);  // a texel covers one pixel
  auto* mirrored = Add({20.5f, 0.5f});
  mirrored->object()->SetLocalScale({-0.1f, 0.1f, 1});
  Loop::Frame(0);
  for (auto [x, color] :
       {std::pair{48, black}, {49, red}, {50, red}, {51, green}, {52, green}, {53, black}}) {
    EXPECT_EQ(At(x, 50), color) << x;
    EXPECT_EQ(At(121 - x, 50), color) << x;
  }
}

TEST_F(DrawPictureTest, LooksAndMirrors) {
  auto* sprite = Add();
  auto material = sprite->material = std::make_shared<Material>("Shader/SpriteBrightness");
  material->SetFloat("_BrightnessAmount", 1);
  Loop::Frame(0);
  EXPECT_EQ(At(40, 50), white);
  material->SetShader("Sprites/Default");
  Loop::Frame(0);
  EXPECT_EQ(At(40, 50), red) << "the plain shader knows no such property";
  material->SetVector("_HSLAAdjust", {1 / 3.f, 0, 0, 0});
  Loop::Frame(0);
  EXPECT_EQ(At(40, 50), green);
  material->SetShader("Shader/Grayscale");
  material->SetVector("_HSLAAdjust", {0, 0, 0, 0});
  Loop::Frame(0);
  EXPECT_EQ(At(40, 50)[0], At(40, 50)[2]);
  sprite->material = nullptr;
  sprite->object()->SetLocalRotation({0, 180, 0});
  Loop::Frame(0);
  EXPECT_EQ(At(40, 50), green);
}

TEST_F(DrawPictureTest, MasksShowAndHide) {
  auto* mask = Object::New()->Add<SpriteMask>();
  mask->sprite = Square();
  mask->object()->SetLocalPosition({20, 0});
  auto* sprite = Add();
  for (auto [mode, left, right] : {std::tuple{MaskMode::Always, red, green},
                                   {MaskMode::Inside, black, green},
                                   {MaskMode::Outside, red, black}}) {
    sprite->maskMode = mode;
    Loop::Frame(0);
    EXPECT_EQ(At(40, 50), left);
    EXPECT_EQ(At(60, 50), right);
  }
}

// What is clear isn't drawn, what is opaque hides what lies behind, and batches are drawn out of turn: the
// picture is the same as if each pixel were painted over again and again.
TEST_F(DrawPictureTest, ACrowdLooksAsIfPaintedOneOverTheOther) {
  constexpr int side = 64;
  std::minstd_rand random(5);
  auto below = [&](int end) { return int(random() % unsigned(end)); };
  for (int round = 0; round < 30; ++round) {
    std::vector<Pixel> expected(100 * 100, black);
    std::vector<Object*> objects;
    for (int i = 0; i < 12; ++i) {
      Pixel color{below(256), below(256), below(256)};
      std::vector<uint8_t> pixels(4 * side * side);
      int holes = below(3), left = below(side), top = below(side);
      int x = below(100) - side / 2, y = below(100) - side / 2;
      for (int v = 0; v < side; ++v)
        for (int u = 0; u < side; ++u) {
          bool clear = (holes > 0 && u > left && v > top) || (holes > 1 && u % 24 < 2 && v % 7 == 0);
          if (clear) continue;
          for (int c : {0, 1, 2}) pixels[size_t(4 * (v * side + u) + c)] = uint8_t(color[size_t(c)]);
          pixels[size_t(4 * (v * side + u) + 3)] = 255;
          int atX = x + u, atY = y + side - 1 - v;
          if (atX >= 0 && atY >= 0 && atX < 100 && atY < 100) expected[size_t(100 * atY + atX)] = color;
        }
      Sprite made{.texture = std::make_shared<Texture>(side, side, pixels),
                  .pixels = {0, 0, side, side},
                  .size = {side, side},
                  .pivot = {0, 0}};
      auto* sprite = Add(Vector2(float(x - 50), float(y - 50)));
      sprite->sprite = std::make_shared<Sprite>(made);
      objects.push_back(sprite->object());
    }
    Loop::Frame(0);
    int wrong = 0;
    for (int y = 0; y < 100; ++y)
      for (int x = 0; x < 100; ++x) wrong += At(x, y) != expected[size_t(100 * y + x)];
    EXPECT_EQ(wrong, 0) << "round " << round;
    for (Object* object : objects) object->Destroy();
  }
}

TEST_F(DrawPictureTest, ACameraDrawsIntoATexture) {
  Add({1000, 0})->object()->SetLocalRotation({0, 0, 90});  // red below
  auto* portrait = Object::New()->Add<Camera>();
  portrait->object()->SetPosition({1000, 0});
  portrait->halfHeight = 20;
  portrait->target = std::make_shared<Texture>(40, 40);
  Sprite shown{.texture = portrait->target, .pixels = {0, 0, 40, 40}, .size = {40, 40}};
  Add()->sprite = std::make_shared<Sprite>(shown);
  Loop::Frame(0);
  EXPECT_EQ(At(50, 40), red);
  EXPECT_EQ(At(50, 60), green);
  portrait->object()->SetActive(false);
  Loop::Frame(0);
  EXPECT_EQ(At(50, 40), red) << "keeps its last picture";
}

// A layout that isn't done yet asks for one.
TEST_F(DrawPictureTest, APictureWithoutASizeIsDrawnNowhere) {
  Add();
  auto* portrait = Object::New()->Add<Camera>();
  portrait->background = {1, 1, 1, 1};
  for (auto [width, height] : {std::pair{0, 40}, {40, 0}, {0, 0}}) {
    portrait->target = std::make_shared<Texture>(width, height);
    Loop::Frame(0);
    EXPECT_EQ(At(40, 50), red);
  }
}

// Only what looks different is drawn again. However much has come and gone, nothing of it may be left.
TEST_F(DrawPictureTest, AfterManyChangesThePictureIsAsIfDrawnAtOnce) {
  std::minstd_rand random(7);
  auto below = [&](int end) { return int(random() % unsigned(end)); };
  auto place = [&] { return Vector2(float(below(120) - 60), float(below(120) - 60)); };
  auto picture = [] {
    std::vector<uint32_t> pixels(100 * 100);
    glReadPixels(0, 0, 100, 100, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
  };
  auto* mask = Object::New()->Add<SpriteMask>();
  mask->sprite = Square();
  auto* portrait = Object::New()->Add<Camera>();
  portrait->object()->SetPosition({1000, 0});
  portrait->halfHeight = 20;
  portrait->target = std::make_shared<Texture>(40, 40);
  auto paper = std::make_shared<Texture>(8, 8, std::vector<uint8_t>(4 * 8 * 8, 200));
  std::vector<SpriteRenderer*> sprites{Add({1000, 0})};
  for (int i = 0; i < 8; ++i) sprites.push_back(Add(place()));
  sprites[1]->sprite = std::make_shared<Sprite>(
      Sprite{.texture = portrait->target, .pixels = {0, 0, 40, 40}, .size = {40, 40}});
  sprites[2]->sprite =
      std::make_shared<Sprite>(Sprite{.texture = paper, .pixels = {0, 0, 8, 8}, .size = {30, 30}});

  for (int change = 0; change < 200; ++change) {
    auto* sprite = sprites[size_t(below(int(sprites.size())))];
    Object* object = sprite->object();
    std::array<uint8_t, 4> dot{uint8_t(below(256)), 0, 0, 255};
    switch (below(9)) {
      case 0:
        object->SetLocalRotation({0, 0, float(below(360))});
        break;
      case 1:
        object->SetActive(!object->activeSelf());
        break;
      case 2:
        sprite->color = {1, 1, 1, float(below(4)) / 3};
        break;
      case 3:
        sprite->sortingOrder = below(10);
        break;
      case 4:
        sprite->maskMode = MaskMode(below(3));
        break;
      case 5:
        mask->object()->SetLocalPosition(place());
        break;
      case 6:
        paper->Update({below(8), below(8), 1, 1}, dot.data());
        break;
      case 7:
        Material::Own(sprite->material).SetVector("_HSLAAdjust", {float(below(3)) / 3, 0, 0, 0});
        break;
      default:
        if (sprite != sprites[0]) object->SetLocalPosition(place());
    }
    Loop::Frame(0);
    if (change % 5) continue;
    auto shown = picture();
    Renderer anew(window);
    anew.DrawFrame();
    ASSERT_TRUE(shown == picture()) << "after change " << change;
  }
}

TEST_F(DrawPictureTest, AMinimisedWindowDrawsNothing) {
  auto hear = [&](int what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = uint8_t(what);
    window.Handle(event);
    Loop::Frame(0);
  };
  Loop::Frame(0);
  auto* sprite = Add();
  hear(SDL_WINDOWEVENT_MINIMIZED);
  EXPECT_EQ(At(40, 50), black);
  hear(SDL_WINDOWEVENT_RESTORED);
  EXPECT_EQ(At(40, 50), red);
  hear(SDL_WINDOWEVENT_MINIMIZED);
  sprite->object()->SetActive(false);
  hear(SDL_WINDOWEVENT_MAXIMIZED);
  EXPECT_EQ(At(40, 50), black);
}

TEST_F(DrawPictureTest, AWindowOfALargerDisplayShrinksToThisOne) {
  Window chosen{{.width = 9999, .height = 300, .headless = true, .fitsDisplay = true}};
  SDL_Rect display;
  ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &display), 0);
  EXPECT_EQ(Screen::Size(), Vector2(float(display.w), 300));
}

// A window whose edges are smoothed, as some drivers do unasked.
struct Smoothing {
  Smoothing() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, 4);
  }
  ~Smoothing() {
    SDL_GL_ResetAttributes();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
};
class SmoothedWindowTest : Smoothing, public DrawPictureTest {};

TEST_F(SmoothedWindowTest, ShowsThePictureToo) {
  int samples = 0;
  glGetIntegerv(GL_SAMPLES, &samples);
  ASSERT_GT(samples, 0);
  Add({0, 10});
  Loop::Frame(0);
  EXPECT_EQ(At(40, 75), red);
  EXPECT_EQ(At(60, 75), green);
  EXPECT_EQ(At(40, 35), black);
}

// What a driver loses is drawn anew.
class LossTest : public testing::Test {
 protected:
  LossTest() {
    drewPictures = true;
    Object::New()->Add<Camera>()->halfHeight = 50;
    sprite = Add();
    Loop::Frame(0);
  }
  static void Tell(Uint32 type, SDL_WindowEventID what = SDL_WINDOWEVENT_NONE) {
    SDL_Event event{};
    event.type = type;
    event.window.event = uint8_t(what);
    Input::Others().Raise(event);
  }

#if __has_feature(address_sanitizer)
  __lsan::ScopedDisabler driverKeepsMemory;
#endif
  Application application{{.width = 100, .height = 100, .headless = true}};
  SpriteRenderer* sprite;
};

TEST_F(LossTest, OfAllThatWasDrawnWhileTheComputerSlept) {
  for (auto what : {SDL_WINDOWEVENT_EXPOSED, SDL_WINDOWEVENT_FOCUS_GAINED}) {
    for (unsigned picture = 1; glIsFramebuffer(picture); ++picture) {
      glBindFramebuffer(GL_FRAMEBUFFER, picture);
      glClear(GL_COLOR_BUFFER_BIT);
    }
    Loop::Frame(0);
    EXPECT_EQ(At(40, 50), black);
    Tell(SDL_WINDOWEVENT, what);
    Loop::Frame(0);
    EXPECT_EQ(At(40, 50), red);
  }
}

TEST_F(LossTest, OfTheContext) {
  SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
  SDL_GL_CreateContext(application.window().handle());
  Tell(SDL_RENDER_DEVICE_RESET);
  sprite->object()->SetLocalPosition({20, 0});
  Loop::Frame(0);
  EXPECT_EQ(At(40, 50), black);
  EXPECT_EQ(At(60, 50), red);
}

}  // namespace

// The search for leaks now and then crashes in the threads of the graphics driver.
extern "C" int __lsan_is_turned_off() { return drewPictures; }
