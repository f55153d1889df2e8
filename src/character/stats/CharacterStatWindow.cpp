#include "character/stats/CharacterStatWindow.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "core/util/Markup.h"
#include "data/ServiceBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/input/Input.h"
#include "items/model/goods/ServiceRef.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "store/services/ServiceWindows.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

namespace {

CharacterStats SavedStats(const Character& hero) { return {hero.power, hero.stamina, hero.agility}; }

std::string GreenIfAny(const std::string& text, int points) {
  return fmt::format("<color={}>{}</color>", points < 1 ? "#FFFFFF" : "#00FF00", text);
}

}  // namespace

CharacterStatWindow* CharacterStatWindow::New(WindowGenerator& windows, Object* parent,
                                              const std::string& callBack, WindowPlace place) {
  return windows.Open<CharacterStatWindow>(windows.CHARACTER, place, parent, callBack);
}

void CharacterStatWindow::LoadDetails(Object* parent, const std::string& callBack) {
  _parent = parent;
  _callBack = callBack;
  Character::Playing()->AddListener(CharacterEvent::STATS_CHANGE, this, &CharacterStatWindow::OnStatsChange);
  OnStatsChange();
  SCROLL_IN_COMPLETE.Once(this, &CharacterStatWindow::OnScrollInComplete);
  CreateWindow();
}

void CharacterStatWindow::OnStatsChange() {
  allocation = {SavedStats(*Character::Playing()), Character::Playing()->points};
  DoUpdate();
}

void CharacterStatWindow::DoUpdate() {
  const Character& hero = *Character::Playing();
  pointsTxt->SetText(GreenIfAny(Util::NumberFormat(allocation.points()), allocation.points()));
  for (int stat = 0; stat < std::ssize(totalTxts); ++stat) {
    int allocated = allocation.allocated(stat), bonus = hero.getTotalStat(stat) - SavedStats(hero).get(stat);
    totalTxts[stat]->SetText(Util::NumberFormat(allocated + bonus));
    baseTxts[stat]->SetText(GreenIfAny("+" + Util::NumberFormat(allocated), allocated));
    Util::SetButton(addBtns[stat].get(), allocation.Allowed(stat, 1) != 0);
    Util::SetButton(removeBtns[stat].get(), allocation.Allowed(stat, -1) != 0);
  }
  Util::SetButton(saveBtn.get(), allocation.changed());
}

// ---- the six buttons

void CharacterStatWindow::OnButtonDown(Object* button) {
  StopRoutines();
  if (disabled()) return;
  mouseLock->SetActive(true);
  mouseLock->SetLast();
  button->SetLast();
  int step = engine::Input::IsControlHeld() ? 10 : 1;
  for (int stat = 0; stat < std::ssize(addBtns); ++stat) {
    if (addBtns[stat]->object() == button) StartRoutine(Repeat(stat, step));
    if (removeBtns[stat]->object() == button) StartRoutine(Repeat(stat, -step));
  }
}

void CharacterStatWindow::OnButtonUp() {
  StopRoutines();
  mouseLock->SetActive(false);
}

engine::Routine CharacterStatWindow::Repeat(int stat, int step) {
  for (int delay = REPEAT_DELAY_MAX; DoStatChange(stat, step);
       delay = std::max(delay - REPEAT_DELAY_CHANGE, REPEAT_DELAY_MIN))
    co_await engine::Seconds(delay / 1000.0);
  mouseLock->SetActive(false);
}

bool CharacterStatWindow::DoStatChange(int stat, int step) {
  if (!allocation.Move(stat, step)) return false;
  DoUpdate();
  PlaySound(step > 0 ? "upgradestat" : "buttonclick");
  return true;
}

// ---- saving and leaving

void CharacterStatWindow::OnSaveBtn() {
  Disable();
  auto onSaved = [this](auto&) { allocation.points() < 1 ? WindowsMain::OnClose() : Enable(); };
  Ask(CharacterDALC::instance().doSaveStats(
          allocation.allocated(Character::STAT_POWER), allocation.allocated(Character::STAT_STAMINA),
          allocation.allocated(Character::STAT_AGILITY), allocation.points()),
      onSaved, {.apply = [](auto& reply) { Character::Playing()->ReadStats(reply); }});
  if (auto& main = GameData::instance().main)
    main->UpdateLoading(Language::GetString(LanguageLink::UI_SAVING));
}

void CharacterStatWindow::OnResetBtn() {
  WindowsMain::OnClose();
  ShowResetService();
}

void CharacterStatWindow::ShowResetService(const std::vector<int>& currencyTiles) {
  windows().NewServiceWindow(ServiceWindow::TAB_OTHER,
                             ServiceBook::GetFirstServiceByType(ServiceRef::SERVICE_TYPE_STAT_RESET),
                             WindowPlace().Showing(currencyTiles));
}

void CharacterStatWindow::OnClose() {
  OnButtonUp();
  if (!allocation.changed()) return WindowsMain::OnClose();
  Prompt(Language::GetString(LanguageLink::UI_CONFIRM),
         Language::GetString(LanguageLink::UI_STATS_EXIT_CONFIRM), [this] { WindowsMain::OnClose(); });
}

void CharacterStatWindow::Disable() {
  OnButtonUp();
  WindowsMain::Disable();
}

void CharacterStatWindow::DoDestroy() {
  if (auto parent = std::exchange(_parent, {})) parent->Send(_callBack);
  WindowsMain::DoDestroy();
}

void CharacterStatWindow::CheckTutorial() {
  if (!TutorialManager::CanShow()) return;
  constexpr int steps[] = {Tutorial::STAT_POWER, Tutorial::STAT_STAMINA, Tutorial::STAT_AGILITY};
  TutorialStep how{
      .popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP, .button = true, .glow = false},
      .targetEventType = TutorialEvent::PointerClick,
      .func = WhileAlive(this, [this] { CheckTutorial(); })};
  for (int stat = 0; stat < std::ssize(steps); ++stat)
    if (TutorialManager::ShowStep(steps[stat], icons[stat].get(), how)) return;
  Current::project().CheckTutorialChanges();
}

}  // namespace stelmaran
