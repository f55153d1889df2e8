// The windows and widgets around the menu.
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/modifiers/GameModifierWindows.h"
#include "ui/menu/settings/GameSettingsWindow.h"
#include "ui/menu/title/GameLogoTween.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/town/InstanceInterface.h"

using namespace stelmaran;

namespace {

// Takes the first four modifiers in the order of the consumables, or fewer if the book has fewer.
// It also sets the sample hero playing, so its callers don't have to.
GameModifiers SomeBonuses() {
  PlaySampleHero();
  GameModifiers bonuses;
  for (auto* consumable : ConsumableBook::GetAll())
    for (auto& bonus : consumable->modifiers)
      if (bonuses.size() < 4) bonuses.push_back(bonus);
  return bonuses;
}

// With all that the layouts have room for.
void ShowFullMenu(WindowGenerator& windows) {
  // Must come first, since the project's character is dereferenced below.
  PlaySampleHero();
  auto& project = Current::project();
  auto& hero = *project.character;
  // All changes to the hero are made before the interfaces are added, so that these find them when
  // they are built.
  hero.points = 4;
  // Puts the experience halfway between the thresholds of this level and the next: with 1000 and
  // 1400 it would be 1200, and a bar of progress stands at half.
  hero.exp = (Character::getLevelExp(hero.level) + Character::getLevelExp(hero.level + 1)) / 2;
  hero.tutorial.SetState(Tutorial::DAILY_QUEST_BUTTON);
  hero.dailyQuests = DailyQuests{.quests = {{1, 3, true, false}, {2, 0, false, false}}};
  hero.consumableModifiers = {std::make_shared<ConsumableModifierData>(ConsumableBook::Lookup(27), 45'000)};
  hero.activeBoosters = {BoosterBook::Lookup(1)};
  windows.ShowCurrencies(true);
  project.AddMenuInterface();
  windows.ShowChatUI();
  windows.MakeOverlay<InstanceInterface>(windows.INSTANCE)->LoadDetails();
}

// Sets the hero playing before the window opens, then turns to the tab wanted, so one function
// serves the three settings samples.
void ShowSettings(WindowGenerator& windows, int tab) {
  PlaySampleHero();
  windows.NewGameSettingsWindow()->SetTab(tab);
}

const Sample menuSamples[] = {
    {"MenuInterface", ShowFullMenu},
    {"GameNotification",
     [](auto& windows) {
       // The full menu is built first, so the notification is seen together with it.
       ShowFullMenu(windows);
       // The last argument is JSON with the values for the message under gui0 to gui2; the raw
       // string spares escaping its quotes.
       windows.AddNotificationObject()->AddToQueue(
           7, "Wanda of the Winterlands", GameNotification::TYPE_GUILD_INVITE,
           R"({"gui0": 5, "gui1": 3, "gui2": "The Night Owls of the Eastern Gate"})");
     }},
    {"GameSettingsWindow", [](auto& windows) { ShowSettings(windows, GameSettingsWindow::TAB_GENERAL); }},
    {"GameSettingsLanguage", [](auto& windows) { ShowSettings(windows, GameSettingsWindow::TAB_LANGUAGE); }},
    {"GameSettingsSupport", [](auto& windows) { ShowSettings(windows, GameSettingsWindow::TAB_SUPPORT); }},
    {"GameLogoTween", [](auto& windows) { windows.AddGameLogoTween(); }},
    {"GameModifierListWindow", [](auto& windows) { windows.NewGameModifierListWindow(SomeBonuses()); }},
    {"GameModifierTimeWindow",
     [](auto& windows) {
       windows.NewGameModifierTimeWindow(RunningBonus{"Lucky Clover", 2'500'000, 3'600'000, SomeBonuses()});
     }},
    {"TutorialPopup",
     [](WindowGenerator& windows) {
       // The prompt is here to lend the tutorial a button to point at, so it has to be open before
       // the presenter starts.
       auto* window =
           windows.NewPromptMessageWindow({.title = "The old gate", .description = "Will you go through?"});
       auto* presenter = Object::New("TutorialManager", windows.canvas.get())->Add<TutorialManager>();
       // Points at a button found below the prompt's panel. The result is used without a check, so
       // the prompt must have one.
       presenter->ShowTutorialForButton(
           window->panel->GetBelow<Button>()->object(),
           {.popup = {
                .text = "Click here, and the ^gate^ will open for you.", .indicator = true, .button = true}});
     }},
};

}  // namespace
