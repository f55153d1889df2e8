#include "battle/BattleTransitionScreen.h"

#include "data/AppInfo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

TransitionScreen* WindowGenerator::NewBattleTransitionScreen(const std::string& sceneName,
                                                             const std::string& currentSceneName,
                                                             Callback completeAction, Callback toggleAction,
                                                             int layer) {
  return Open<BattleTransitionScreen>(BATTLE, {nullptr, {}, layer}, sceneName, currentSceneName,
                                      completeAction, toggleAction, true);
}

void BattleTransitionScreen::LoadDetails(const std::string& sceneName, const std::string& currentSceneName,
                                         Action complete, Action toggle, bool unloadFirst) {
  TransitionScreen::LoadDetails(sceneName, currentSceneName, std::move(complete), std::move(toggle),
                                unloadFirst);
  if (!AppInfo::TESTING) PlaySound("battletransition");
}

}  // namespace stelmaran
