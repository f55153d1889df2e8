#pragma once
#include "session/ProjectContext.h"

namespace stelmaran {

// Many things want the player's attention once play is calm. Here they take their turns.
class ProjectPrompts : public virtual ProjectContext {
 public:
  void SetSpecialListeners();  // asks again whenever a window opens or closes
  bool checkTutorial();        // starts the first that waits; false when none does, or now isn't the time
  bool CheckCharacter();       // a hero without a name or with a paid change must be customized first
  void OnCharacterChecked() { checkTutorial(); }
  void OnDialogChange() { checkTutorial(); }

  void ValidateTutorialState(int id);
  void CheckTutorialChanges();  // tells the server, when there are any

  // The first time, plays the story dialog of that link, calls back after it, and returns true.
  bool DoDialogCheck(std::string_view link, Call then);
  // Whether a feature is open to the hero; if not, says why.
  bool CheckGameRequirement(int type);
};

}  // namespace stelmaran
