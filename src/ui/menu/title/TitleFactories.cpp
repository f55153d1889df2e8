// The screens of the start, which lie outside the stack of windows.
#include "data/AppInfo.h"
#include "startup/PembroltLogoTween.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameBackground.h"
#include "ui/menu/title/GameLogo2022.h"

namespace stelmaran {

GameBackground* WindowGenerator::AddGameBackground() {
  auto* background = GetFromResources("ui/game/GameBackground")->Get<GameBackground>();
  background->LoadDetails();
  return background;
}

GameLogo2022* WindowGenerator::AddGameLogo2022() {
  auto* logo = GetFromResources("ui/game/GameLogo2022")->Get<GameLogo2022>();
  logo->LoadDetails();
  return logo;
}

PembroltLogoTween* WindowGenerator::AddPembroltLogo() {
  auto* logo = GetFromResources("ui/pembrolt/PembroltLogo")->GetBelow<PembroltLogoTween>();
  logo->LoadDetails(1, false);
  return logo;
}

void GameLogo2022::LoadDetails() {
  if (AppInfo::TESTING) _animator->speed = 1 / 3.f;
}

}  // namespace stelmaran
