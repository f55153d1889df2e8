// The windows and widgets around the menu.
#include "data/VariableBook.h"
#include "items/ConsumableBook.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/TutorialManager.h"
#include "ui/menu/modifiers/GameModifierWindows.h"

using namespace stelmaran;

namespace {

GameModifiers SomeBonuses() {
  PlaySampleHero();
  GameModifiers bonuses;
  for (auto* consumable : ConsumableBook::GetAll())
    for (auto& bonus : consumable->modifiers)
      if (bonuses.size() < 4) bonuses.push_back(bonus);
  return bonuses;
}

const Sample menuSamples[] = {
    {"GameModifierListWindow", [](auto& windows) { windows.NewGameModifierListWindow(SomeBonuses()); }},
    {"GameModifierTimeWindow",
     [](auto& windows) {
       windows.NewGameModifierTimeWindow("Lucky Clover", 2'500'000, 3'600'000, SomeBonuses());
     }},
    {"TutorialPopup",
     [](WindowGenerator& windows) {
       auto* window = windows.NewPromptMessageWindow("The old gate", "Will you go through?");
       auto* presenter = Object::New("TutorialManager", windows.canvas.get())->Add<TutorialManager>();
       presenter->ShowTutorialForButton(
           window->panel->GetBelow<Button>()->object(),
           {.popup = {
                .text = "Click here, and the ^gate^ will open for you.", .indicator = true, .button = true}});
     }},
};

}  // namespace
