/*
 * Shows and switches the hero's auto-pilot, and keeps the tile clear of other things on the
 * screen. A click goes through DoClick, which respects the pause; ForceClick flips the setting
 * without asking, and saves it. The hero's change event brings DoUpdate, which picks the picture.
 * OnLateFrame settles the place and visibility anew each frame, so a position set elsewhere
 * doesn't last.
 */
#include "ui/menu/MenuInterfaceAutoPilotTile.h"

#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/Dungeon.h"
#include "engine/draw/Canvas.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/WindowsMain.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

void MenuInterfaceAutoPilotTile::Create() {
  if (auto* hero = Character::Playing())
    hero->AddListener(CharacterEvent::AUTO_PILOT_CHANGE, this, &MenuInterfaceAutoPilotTile::DoUpdate);
  // Moves the tile left from where it stands, so a second Create would shift it again.
  object()->SetAnchoredPosition(object()->box().anchoredPosition -
                                engine::Vector2(float(AppInfo::GetRightOffset()), 0));
  LoadDetails(Language::GetString(LanguageLink::UI_AUTO_PILOT),
              VariableBook::GetGameRequirement(GameRequirement::TYPE_AUTO_PILOT));
}

void MenuInterfaceAutoPilotTile::DoUpdate() {
  MainUIButton::DoUpdate();
  // Without a hero the tile shows as off.
  bool on = Character::Playing() && Character::Playing()->autoPilot;
  enabledMC->SetActive(on);
  disabledMC->SetActive(!on);
  UpdateGrayscale();
}

// Where the menu or the results need its place, it hangs below the way out.
void MenuInterfaceAutoPilotTile::OnLateFrame() {
  auto& project = GameData::instance().PROJECT;
  bool makesWay = (project && project->dungeon && project->dungeon->running()) ||
                  Current::windows().HasDialogByClass("VictoryWindow");
  engine::Vector2 place = object()->box().anchoredPosition;
  // Remembered on the first late frame, before this method has moved the tile, as the height to
  // come back to.
  if (!usualHeight) usualHeight = place.y;
  // Measured from the parent's height: 320 with a depth of 60 gives 260, so the tile keeps its
  // distance from the upper edge on any screen.
  float height = makesWay ? object()->parent()->size().y - raisedDepth : *usualHeight;
  if (place.y != height) object()->SetAnchoredPosition({place.x, height});

  // It lies above the windows, so while it rests it steps aside for one that reaches its place.
  auto* window = project && project->gameIsPaused() ? Current::windows().GetLastDialog() : nullptr;
  bool inTheWay = window && window->panel && window->panel->worldBox().Overlaps(object()->worldBox());
  auto* group = Get<engine::GroupAlpha>();
  // Hidden through its alpha, not switched off, so that this method keeps running and can bring it
  // back.
  group->alpha = inTheWay ? 0 : 1;
  group->blocksInput = !inTheWay;
}

void MenuInterfaceAutoPilotTile::DoClick() {
  Project& project = Current::project();
  if (project.gameIsPaused()) return;
  ForceClick();
  // Only switching it on completes the tutorial step; switching it off does not.
  if (project.character->autoPilot) project.ValidateTutorialState(Tutorial::AUTO_PILOT_BUTTON);
}

void MenuInterfaceAutoPilotTile::ForceClick() {
  Character& hero = *Character::Playing();
  hero.autoPilot = !hero.autoPilot;
  // The save is not waited for, so the new setting counts at once, whatever the server answers.
  CharacterDALC::instance().doSaveConfig(hero).Forget();
}

void MenuInterfaceAutoPilotTile::CheckTutorial() {
  // CanShow is asked before the hero is read. A hero whose auto-pilot is already on doesn't need
  // the step.
  if (!TutorialManager::CanShow() || !available() || Character::Playing()->autoPilot) return;
  // Captures nothing and looks the dungeon up when it is called, so it doesn't depend on this tile
  // still being there.
  auto afterTutorial = [] {
    if (!Current::project().dungeon) Current::windows().HideBattleUI();
  };
  TutorialManager::ShowStep(Tutorial::AUTO_PILOT_BUTTON, object(),
                            {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_RIGHT},
                             .stageTrigger = true,
                             .shadow = false,
                             .alwaysCalledFunc = afterTutorial,
                             .save = true});
}

}  // namespace stelmaran
