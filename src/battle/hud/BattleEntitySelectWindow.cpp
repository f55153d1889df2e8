#include "battle/hud/BattleEntitySelectWindow.h"

#include "battle/fighters/BattleEntity.h"
#include "battle/fighters/BattleFigure.h"
#include "data/AppInfo.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

BattleEntitySelectWindow* BattleEntitySelectWindow::New(WindowGenerator& windows,
                                                        const BattleStage::Fighters& entities,
                                                        const std::string& text, Mode mode) {
  return windows.OpenWith<BattleEntitySelectWindow>(
      windows.BATTLE, {}, [&](auto& window) { window.LoadDetails(entities, text, mode); });
}

void BattleEntitySelectWindow::LoadDetails(const BattleStage::Fighters& entities, const std::string& text,
                                           Mode mode) {
  selectTxt->SetText(text);
  candidates = entities;
  std::ranges::stable_sort(candidates, {}, [](auto& fighter) { return fighter->point().x; });
  bool drag = mode == Mode::Drag;
  for (auto& fighter : candidates) {
    fighter->classParent = this;
    fighter->SetClickable(!drag, drag);
    if (drag) continue;
    fighter->SELECT.Add(this, &BattleEntitySelectWindow::DoEntitySelect);
    Object* own = marks.emplace_back(mark->Copy(mark->parent())).get();
    if (fighter.get() == entities.front().get()) firstMark = own;
    own->SetActive(true);
    own->GetBelow<Text>()->SetText(std::to_string(marks.size()));
    own->FindBelow("key")->SetActive(AppInfo::allowKeycodes());
  }
  CreateWindow({.scroll = false});
  Enable();
  teaches = mode == Mode::PickTarget;
}

void BattleEntitySelectWindow::OnLateFrame() {
  for (size_t i = 0; i < marks.size(); ++i)
    if (auto& fighter = candidates[i])
      marks[i]->SetPosition(fighter->object()->ToWorld({0, fighter->figure->height()}));
}

void BattleEntitySelectWindow::DoSelectIndex(int index) {
  if (index >= 0 && index < std::ssize(candidates) && candidates[index])
    DoEntitySelect(candidates[index].get());
}

// Not before the first frame: the click that has opened it may still be ending a step.
void BattleEntitySelectWindow::CheckTutorial() {
  teaches = teaches && firstMark && TutorialManager::CanShow() &&
            TutorialManager::ShowStep(Tutorial::BATTLE_TARGET_SELECT, nullptr,
                                      {.popup = {.target = firstMark},
                                       .stageTrigger = true,
                                       .stageEventType = TutorialEvent::PointerDown,
                                       .shadow = false});
}

void BattleEntitySelectWindow::OnDestroyed() {
  for (auto& fighter : candidates)
    if (fighter) fighter->SetClickable(false);
  if (auto& tutorial = GameData::instance().tutorialManager; tutorial && teaches) tutorial->ClearTutorial();
}

}  // namespace stelmaran
