#include "ui/menu/tutorial/TileStep.h"

#include "session/Project.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/model/DialogBook.h"
#include "ui/model/TutorialRef.h"
#include "world/town/Instance.h"

namespace stelmaran {

bool TileStep::ShowFirst(std::initializer_list<TileStep> steps) {
  auto& root = GameData::instance();
  // There the tiles give way to the fishing screen, which has steps of its own.
  if (auto& place = root.PROJECT->instance; place && place->IsOnWayToPier()) return false;
  auto& seen = Character::Playing()->tutorial;
  for (auto& step : steps) {
    if (seen.GetState(step.id) || (!step.record.empty() && !TutorialRef::IsDue(step.record))) continue;
    if (step.when && !step.when()) continue;
    if (step.tile && step.tile->object()->active())
      return TutorialManager::ShowStep(step.id, step.tile->object(), step.how);

    auto* dialog = step.dialog.empty() ? nullptr : DialogBook::Lookup(step.dialog);
    if (!dialog) continue;
    seen.SetState(step.id);  // first: the dialog's coming, and its end, ask for the next step
    if (step.how.save) root.PROJECT->CheckTutorialChanges();
    root.windowGenerator->NewDialogPopup(*dialog, StoryTelling{.showPembButton = step.liftsPublisher});
    return true;
  }
  return false;
}

}  // namespace stelmaran
