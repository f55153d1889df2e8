// The screen behind `./play --open Widgets`: what windows are made of, with sample data.
#include "data/Language.h"
#include "net/Project.h"
#include "startup/GameData.h"
#include "tests/support/GameVariables.h"
#include "ui/framework/widgets/Bars.h"
#include "ui/framework/widgets/CurrencyBarFill.h"
#include "ui/framework/widgets/DropdownList.h"
#include "ui/framework/widgets/FormRows.h"
#include "ui/framework/widgets/GlowNoOver.h"
#include "ui/framework/widgets/HoverImages.h"
#include "ui/framework/widgets/ScrollRectSnap.h"
#include "ui/framework/widgets/Shake.h"
#include "ui/framework/widgets/SpritesFlash.h"
#include "ui/framework/widgets/TextTooltip.h"
#include "ui/framework/widgets/TimeBarColor.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Each widget gets its sample data once, in OnFirstFrame; after that the handlers at the end
// answer the user by writing into one of the three texts or by moving a widget.
class Widgets : public Component {
  Ref<CurrencyBarFill> goldTile, energyTile;
  Ref<TimeBarColor> timeBar, pointBar;
  Ref<RegularBarFill> experience;
  Ref<CountBar> count;
  Ref<CheckBoxTile> musicTile, soundTile;
  Ref<SliderTile> volumeTile;
  Ref<ScrollRectSnap> pages;
  Ref<HoverImages> glowTile, greyTile;
  Ref<GlowNoOver> glowBtn;
  Ref<Object> hero, helpBtn;
  Ref<DropdownList> choices;
  Ref<TextTooltip> tooltip;
  Ref<Text> formTxt, pageTxt, choiceTxt;

  // The texts are loaded before any widget is filled, and if none come the language stays as it
  // was.
  void OnFirstFrame() override {
    if (auto texts = Language::LoadLangFromDLC(false)) Language::Init(*texts);
    LoadBars();
    LoadForm();
    LoadChoices();

    glowTile->ForceStart();
    glowTile->canGlow = true;
    glowTile->StartGlow(false, true);
    greyTile->ForceStart();
    greyTile->AddGrayscale(0.5f);
    glowBtn->ForceStart(true);
    glowBtn->StartGlow();
    // The event belongs to the class and not to one list, so the handler hears every
    // ScrollRectSnap. Pages count from 0: page 0 shows "1 / 3". The 3 is fixed here and must
    // follow the number of pages.
    ScrollRectSnap::OnEndReached.Add(
        this, [this](int, int page) { pageTxt->SetText(fmt::format("{} / 3", page + 1)); });
  }

  // A project and a character are made only where there are none yet, but gold and energy are
  // overwritten in either case.
  void LoadBars() {
    auto& project = GameData::instance().PROJECT;
    if (!project) project = std::make_unique<Project>();
    if (!project->character) project->character = std::make_unique<Character>();
    auto& own = *project->character;
    // The maximum and the hero's own values are set before the two tiles are initialised, so that
    // Init already finds 30 of 100 energy.
    SetGameVariables("<energyMax>100</energyMax>");
    own.gold = 12'345;
    own.energy = 30;
    own.energy.setMilliseconds(-245'000);
    goldTile->Init();
    energyTile->Init();

    // Both values become 90, so this bar starts full.
    timeBar->currentValue = timeBar->totalMaxValue = 90;
    timeBar->ForceStart();
    pointBar->ForceStart(false);
    pointBar->currentValue = 25;
    // The text is written by hand and doesn't follow currentValue, so the two 25s must be changed
    // together.
    pointBar->SetText("25 of 60 points");
    pointBar->ShowColorWithoutTimer();
    experience->UpdateBar(0.7f, 1.f);
    count->LoadDetails(3, 12);
  }

  // "Music", "Sound" and "Volume" are also the endings of the OnToggleChange and OnSliderChange
  // handlers below; keep them in step.
  void LoadForm() {
    musicTile->Create({1, "Music in towns"}, true, true, 210, "Music", object());
    soundTile->Create({2, "Sounds of battle"}, false, true, 210, "Sound", object());
    volumeTile->Create(0, 100, "Volume", 80, false, "Volume", object());
  }
  void OnToggleChangeMusic() { formTxt->SetText(musicTile->isChecked() ? "Music plays" : "No music"); }
  void OnToggleChangeSound() {
    formTxt->SetText(soundTile->isChecked() ? "Battles are loud" : "Silent battles");
  }
  // Shown without decimals: 79.6 reads "Volume 80".
  void OnSliderChangeVolume() { formTxt->SetText(fmt::format("Volume {:.0f}", volumeTile->currentVal())); }

  void LoadChoices() {
    choices->StartList(object(), 1, [this](auto& item) { choiceTxt->SetText("Chosen: " + item.title); });
    DropdownList::Rows rows;
    for (auto [title, desc, locked] : {std::tuple{"Normal", "For the first visit", false},
                                       {"Hard", "Enemies hit twice as hard", false},
                                       {"Heroic", "", false},
                                       {"Legendary", "Finish Heroic first", true},
                                       {"Training", "No loot, no loss", false}}) {
      auto row = std::make_shared<MyDropdownItemModel>();
      // Taken before the row is added, so the ids run from 0 to 4 in the order shown; "Legendary"
      // gets 3.
      row->id = int(rows.size());
      row->title = title;
      // Looks at the first character only: a row with an empty description keeps the desc that its
      // model was made with.
      if (*desc) row->desc = desc;
      row->locked = locked;
      row->btnHelp = locked;
      rows.push_back(row);
    }
    choices->Data.InsertAtEnd(rows);
  }

  // To go forward is to drag the content to the left, hence the opposite directions.
  void NextPage() { pages->DraggedOnLeftOrUp(); }
  void PreviousPage() { pages->DraggedOnRightOrDown(); }
  // GetOrAdd lets repeated flashes share one component instead of piling up new ones.
  void OnFlash() { hero->GetOrAdd<SpritesFlash>()->DoFlash(0.5f); }
  void OnShake() { Util::Shake(hero.get()); }
  void OnHelp() {
    tooltip->object()->SetActive(true);
    tooltip->LoadDetails("Fifty empty cells, of which only those in view exist.",
                         TextTooltip::ARROW_POSITION_DOWN, helpBtn.get(), 170);
  }

  // Names the Refs and the handlers; the Load methods are left out because the class calls them
  // itself.
  COMPONENT(Widgets, Component, goldTile, energyTile, timeBar, pointBar, experience, count, musicTile,
            soundTile, volumeTile, pages, glowTile, greyTile, glowBtn, hero, helpBtn, choices, tooltip,
            formTxt, pageTxt, choiceTxt, OnToggleChangeMusic, OnToggleChangeSound, OnSliderChangeVolume,
            NextPage, PreviousPage, OnFlash, OnShake, OnHelp)
};

}  // namespace
