#include "session/ProjectPrompts.h"

#include "character/profile/CharacterCustomizeWindow.h"
#include "data/VariableBook.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/menu/MenuInterface.h"
#include "ui/model/DialogBook.h"
#include "world/town/Instance.h"

namespace stelmaran {

void ProjectPrompts::SetSpecialListeners() {
  auto* generator = windows();
  if (!generator) return;
  generator->CHANGE.RemoveAll(this);
  generator->CHANGE.Add(this, [this] { OnDialogChange(); });
}

// Opening a window comes back here, so what is pending is cleared before its window opens.
bool ProjectPrompts::checkTutorial() {
  if (!windows() || !character || TutorialShows() || windows()->GetDialogCountWithout({"DungeonUI"}) > 0)
    return false;
  windows()->UpdateRestrictions();
  // Between a gift's story and the gift itself nothing else begins.
  if (CharacterDALC::instance().Awaits(CharacterDALC::ITEM_REWARD)) return false;
  if (CheckCharacter() || project().askReconnect()) return true;

  auto& root = GameData::instance();
  if (int id = root.DUEL_CHAR_ID; id >= 1) {
    Main::ClearDuelCharID();
    windows()->ShowPlayer(id);
    project().DoDuelSend(id, false);
    return true;
  }
  if (int index = root.BRAWL_INDEX; index >= 1) {
    Main::ClearBrawlIndex();
    project().ShowBrawlWindow();
    project().DoBrawlJoin(index, true);
    return true;
  }
  if (menuInterface && menuInterface->CheckTutorial()) return true;
  if (instance && instance->CheckTutorial()) return true;
  return project().claimEventLoot();
}

bool ProjectPrompts::CheckCharacter() {
  if (!windows() || !character || dungeon || battle || TutorialShows()) return false;
  if (windows()->HasDialogByClass("CharacterCustomizeWindow") || !character->getForceCharacterCustomize())
    return false;
  if (auto* window = windows()->NewCharacterCustomizeWindow())
    window->SELECT.Add(this, &ProjectPrompts::OnCharacterChecked);
  return true;
}

// ---- the tutorial's steps

void ProjectPrompts::ValidateTutorialState(int id) {
  if (!character || character->tutorial.GetState(id)) return;
  character->tutorial.SetState(id);
  CheckTutorialChanges();
}

void ProjectPrompts::CheckTutorialChanges() {
  if (character && std::exchange(character->tutorial.changed, false))
    CharacterDALC::instance().doSaveTutorial(character->tutorial.states).Forget();
}

// ---- in front of a feature

bool ProjectPrompts::DoDialogCheck(std::string_view link, Call then) {
  auto* dialog = DialogBook::Lookup(link);
  if (!dialog || dialog->seen()) return false;
  DialogPopup* popup = windows()->NewDialogPopup(*dialog);
  if (!popup) return false;
  popup->CLEAR.Add(this, [then = std::move(then)](DialogPopup*) { then(); });
  return true;
}

bool ProjectPrompts::CheckGameRequirement(int type) {
  auto* requirement = VariableBook::GetGameRequirement(type);
  return !requirement || windows()->Unlocked(*requirement);
}

}  // namespace stelmaran
