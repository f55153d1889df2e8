/*
 * Declares the transition screen for battles, which differs from its base class only in what
 * LoadDetails adds.
 */
#pragma once
#include "ui/framework/TransitionScreen.h"

namespace stelmaran {

// The way into a battle, which is heard, too.
class BattleTransitionScreen : public TransitionScreen {
 public:
  // Either callback may be left out; a default Action is then passed on in its place.
  static BattleTransitionScreen* New(WindowGenerator& windows, const std::string& sceneName,
                                     const std::string& currentSceneName, Action complete = {},
                                     Action toggle = {});
  void LoadDetails(const std::string& sceneName, const std::string& currentSceneName, Action completeAction,
                   Action toggleAction) override;

  COMPONENT(BattleTransitionScreen, TransitionScreen)
};

}  // namespace stelmaran
