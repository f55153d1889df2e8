/*
 * Opens the form for test battles and fills in a difficulty that suits the hero and a count of
 * ten.
 */
#include "battle/BattleTestWindow.h"

#include "character/model/Character.h"
#include "core/util/Format.h"
#include "engine/text/InputField.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

BattleTestWindow* BattleTestWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<BattleTestWindow>(WindowGenerator::BATTLE, place);
}

void BattleTestWindow::LoadDetails() {
  // A twentieth of the hero's total stats, rounded to a multiple of 5: 1340 gives 67 and so 65.
  float difficulty = Util::roundToNearest(5, float(Character::Playing()->getTotalStats()) * 0.05f);
  difficultyTxt->SetText(std::to_string(int(difficulty)));
  battlesTxt->SetText("10");
  CreateWindow();
}

}  // namespace stelmaran
