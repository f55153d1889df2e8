// Bars, rows of forms and choices.
#include "engine/text/InputField.h"
#include "net/ServerExtension.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "tests/support/GameVariables.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/UIUtil.h"
#include "ui/framework/widgets/bars/CountBar.h"
#include "ui/framework/widgets/bars/CurrencyBarFill.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/framework/widgets/forms/CheckBoxTile.h"
#include "ui/framework/widgets/forms/KeyTriggersButton.h"
#include "ui/framework/widgets/forms/SliderTile.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"

using namespace engine;
using namespace stelmaran;

namespace {

DropdownList::Rows Choices(std::initializer_list<MyDropdownItemModel> items) {
  DropdownList::Rows rows;
  for (auto& item : items) rows.push_back(std::make_shared<MyDropdownItemModel>(item));
  return rows;
}

class FormWidgets : public Component {
  static constexpr int RUNES = 12;
  Ref<TimeBarColor> timeBar, eventBar, pointBar;
  Ref<RegularBarFill> experience;
  Ref<CountBar> count;
  Ref<CheckBoxTile> musicTile, soundTile;
  Ref<SliderTile> volumeTile;
  Ref<InputField> sayInput;
  Ref<KeyTriggersButton> sayBtn;
  Ref<DropdownList> choices;
  Ref<Image> sortBtn;
  Ref<Text> formTxt, saidTxt, choiceTxt, sortTxt;
  int runes = 2, sortBy = 0;

  void OnFirstFrame() override {
    LoadCurrencies();
    LoadBars();
    musicTile->Create({"Music in towns", 1},
                      {.on = true, .width = 220, .callerLink = "Music", .receiver = object()});
    soundTile->Create({"Sounds of battle", 2}, {.width = 220, .callerLink = "Sound", .receiver = object()});
    volumeTile->Create({.name = "Volume", .start = 80, .callerLink = "Volume", .receiver = object()});
    sayBtn->key = "Return";
    sayBtn->requiredInputText = sayInput;
    LoadChoices();
  }

  void LoadCurrencies() {
    auto& project = GameData::instance().PROJECT;
    if (!project) project = std::make_unique<Project>();
    if (!project->character) project->character = std::make_unique<Character>();
    auto& hero = *project->character;
    SetGameVariables("<energyMax>100</energyMax><ticketsMax>10</ticketsMax>");
    hero.name = "Mara";
    hero.gold = 12'345;
    hero.credits = 280;
    hero.energy = 30;
    hero.tickets = 10;
    hero.energy.setMilliseconds(-245'000);
    for (auto* tile : object()->GetAllBelow<CurrencyBarFill>()) tile->Init();
  }
  void OnRestBtn() {
    auto& energy = Character::Playing()->energy;
    energy = energy < energy.max() ? std::min(energy + 25, energy.max()) : 5;
  }

  void LoadBars() {
    using namespace std::chrono_literals;
    timeBar->currentValue = timeBar->totalMaxValue = 90;
    auto now = ServerExtension::instance().GetDate();
    eventBar->SetByRealEndTime(now + 50h, now - 40h);
    pointBar->ForceStart(false);
    pointBar->currentValue = 9;
    pointBar->SetText("9 of 60 points");
    pointBar->ShowColorWithoutTimer();
    OnFindBtn();
  }
  void OnFindBtn() {
    runes = runes % RUNES + 1;
    experience->UpdateBar(runes, RUNES);
    count->LoadDetails(runes, RUNES);
  }

  void OnToggleChangeMusic() { formTxt->SetText(musicTile->isChecked() ? "Music plays" : "No music"); }
  void OnToggleChangeSound() {
    formTxt->SetText(soundTile->isChecked() ? "Battles are loud" : "Silent battles");
  }
  void OnSliderChangeVolume() { formTxt->SetText(fmt::format("Volume {:.0f}", volumeTile->currentVal())); }
  void OnSayBtn() {
    if (!sayInput->text().empty()) saidTxt->SetText("You said: " + sayInput->text());
    sayInput->SetText("");
  }

  void LoadChoices() {
    choices->StartList(object(), 1);
    choices->SetItems(Choices({{0, "Normal", "For the first visit"},
                               {1, "Hard", "Enemies hit twice as hard"},
                               {2, "Heroic"},
                               {3, "Legendary", "Finish Heroic first", false, true},
                               {4, "Training", "No loot, no loss"},
                               {5, "Duel", "One against one"}}));
    sortTxt->SetText("Sorted by Rarity");
  }
  void ReloadList(int id) {
    choiceTxt->SetText("Chosen: " + choices->Data[id]->title);
    choices->Refresh();
  }
  void OnSortBtn() {
    auto* window = Current::windows().NewDropdownWindow("Sort by");
    window->list->StartList(object(), sortBy, [this, window](auto& choice) {
      sortBy = choice.id;
      sortTxt->SetText("Sorted by " + choice.title);
      window->OnClose();
    });
    window->list->SetItems(Choices({{0, "Rarity"}, {1, "Power"}, {2, "Name"}, {3, "Price"}}));
  }
  void OnLock(bool locked) {
    UIUtil::LockImage(sortBtn.get(), locked);
    sortTxt->color.a = sortBtn->color.a;
  }

  COMPONENT(FormWidgets, Component, timeBar, eventBar, pointBar, experience, count, musicTile, soundTile,
            volumeTile, sayInput, sayBtn, choices, sortBtn, formTxt, saidTxt, choiceTxt, sortTxt, OnRestBtn,
            OnFindBtn, OnToggleChangeMusic, OnToggleChangeSound, OnSliderChangeVolume, OnSayBtn, ReloadList,
            OnSortBtn, OnLock)
};

}  // namespace
