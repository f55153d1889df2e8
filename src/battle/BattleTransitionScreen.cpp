#include "battle/BattleTransitionScreen.h"

#include "data/AppInfo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

TransitionScreen* WindowGenerator::NewBattleTransitionScreen(const std::string& sceneName,
                                                             const std::string& currentSceneName,
                                                             Callback completeAction, Callback toggleAction) {
  return OpenWith<BattleTransitionScreen>(
      BATTLE, GameContainer::LAYER_TRANSITION, [&](BattleTransitionScreen& screen) {
        screen.LoadDetails(sceneName, currentSceneName, std::move(completeAction), std::move(toggleAction));
      });
}

void BattleTransitionScreen::LoadDetails(const std::string& sceneName, const std::string& currentSceneName,
                                         Action complete, Action toggle) {
  TransitionScreen::LoadDetails(sceneName, currentSceneName, std::move(complete), std::move(toggle));
  if (!AppInfo::TESTING) PlaySound("battletransition");
}

}  // namespace stelmaran
