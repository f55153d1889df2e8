/*
 * Opens the transition into a battle on the transition layer and plays a sound with it. The scene
 * names and both callbacks go on to the base class unchanged.
 */
#include "battle/BattleTransitionScreen.h"

#include "data/AppInfo.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

BattleTransitionScreen* BattleTransitionScreen::New(WindowGenerator& windows, const std::string& sceneName,
                                                    const std::string& currentSceneName, Action complete,
                                                    Action toggle) {
  return windows.Open<BattleTransitionScreen>(windows.BATTLE, GameContainer::LAYER_TRANSITION, sceneName,
                                              currentSceneName, complete, toggle);
}

void BattleTransitionScreen::LoadDetails(const std::string& sceneName, const std::string& currentSceneName,
                                         Action complete, Action toggle) {
  // Both callbacks are moved away here, so code added below must not use them.
  TransitionScreen::LoadDetails(sceneName, currentSceneName, std::move(complete), std::move(toggle));
  // Stays silent when AppInfo::TESTING is set.
  if (!AppInfo::TESTING) PlaySound("battletransition");
}

}  // namespace stelmaran
