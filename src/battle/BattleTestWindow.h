#pragma once
#include "engine/text/InputField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// The staff's form for test battles. The server has no request for it, so its button only clicks.
class BattleTestWindow : public WindowsMain {
 public:
  static BattleTestWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  Ref<engine::InputField> difficultyTxt, battlesTxt;
  COMPONENT(BattleTestWindow, WindowsMain, difficultyTxt, battlesTxt)
};

}  // namespace stelmaran
