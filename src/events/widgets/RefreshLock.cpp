/*
 * Locks a button for some seconds after a refresh.
 */
#include "events/widgets/RefreshLock.h"

#include "core/Util.h"
#include "core/util/Interface.h"

namespace stelmaran {

void RefreshLock::RestartRefreshTimer() {
  // A countdown still running would go on beside the new one and free the button too early.
  StopRoutines();
  StartRoutine(CountDown());
}

engine::Routine RefreshLock::CountDown() {
  for (int left = seconds; left > 0; --left) {
    Show(left);
    co_await engine::Seconds(1);
  }
  Show(0);
}

void RefreshLock::Show(int left) {
  object()->Get<engine::Button>()->SetInteractable(left == 0);
  Util::SetImageAlpha(arrow.get(), left > 0);
  label->SetText(left > 0 ? Util::NumberFormat(left) : "");
}

}  // namespace stelmaran
