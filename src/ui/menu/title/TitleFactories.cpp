// The screens of the start, which lie outside the stack of windows.
#include "data/AppInfo.h"
#include "engine/motion/Animator.h"
#include "startup/PembroltLogoTween.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameBackground.h"
#include "ui/menu/title/GameLogo2022.h"
#include "ui/menu/title/GameLogoTween.h"

namespace stelmaran {

namespace {

// Finds the part in a loaded layout and passes the details on to its LoadDetails. A null layout,
// or one without such a part, gives null, and so do the New methods built on this.
template <class Part, class... Details>
Part* SetUp(engine::Object* layout, Details... details) {
  Part* part = layout ? layout->GetBelow<Part>(true) : nullptr;
  if (part) part->LoadDetails(details...);
  return part;
}

}  // namespace

GameBackground* GameBackground::New(WindowGenerator& windows) {
  return SetUp<GameBackground>(windows.GetFromResources("ui/game/GameBackground"));
}
GameLogo2022* GameLogo2022::New(WindowGenerator& windows) {
  return SetUp<GameLogo2022>(windows.GetFromResources("ui/game/GameLogo2022"));
}
PembroltLogoTween* PembroltLogoTween::New(WindowGenerator& windows) {
  Object* logo = windows.GetFromResources("ui/pembrolt/PembroltLogo");
  // Needs its own null check, since it comes before the one in SetUp.
  if (logo) logo->SetLocalPosition({0, -50, 0});
  return SetUp<PembroltLogoTween>(logo, 1.f, false);
}

GameLogoTween* GameLogoTween::New(WindowGenerator& windows) {
  return SetUp<GameLogoTween>(windows.GetFromResources("ui/game/GameLogoTween"));
}

void GameLogoTween::LoadDetails() {
  // Three times as fast for tests: what takes 3 seconds in the animation takes 1. The delay of 0.5
  // in OnFaded is not scaled here.
  if (AppInfo::TESTING) Get<engine::Animator>()->speed = 3;
}

void GameLogo2022::LoadDetails() {
  if (AppInfo::TESTING) Get<engine::Animator>()->speed = 1 / 3.f;
}

}  // namespace stelmaran
