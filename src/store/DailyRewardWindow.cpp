/*
 * Opens the daily reward window unless one is open already, which is then returned unchanged,
 * without using onDestroyed or layer.
 */
#include "store/DailyRewardWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DailyRewardWindow* WindowGenerator::NewDailyRewardWindow(Callback onDestroyed, int layer) {
  if (auto* open = GetDialogByClass<DailyRewardWindow>()) return open;
  return OpenWith<DailyRewardWindow>(DAILY, {nullptr, {}, layer}, [&](DailyRewardWindow& window) {
    window.LoadDetails();
    if (!onDestroyed) return;
    // Listeners added before are removed, so onDestroyed replaces them; without a callback they
    // stay.
    window.DESTROYED.Clear();
    window.DESTROYED.Add(&window, [onDestroyed](WindowsMain*) { onDestroyed(); });
  });
}

void DailyRewardWindow::LoadDetails() {
  ListenForBack();
  CreateWindow();
}

}  // namespace stelmaran
