/*
 * Free functions that the stages call to show progress on Main's loading window, to wait until the
 * player confirms a message, and to report how long a phase took.
 */
#include "startup/Way.h"

#include "core/Benchmark.h"
#include "core/analytics/PembroltAnalytics.h"
#include "startup/Current.h"
#include "startup/LoadingWindow.h"
#include "startup/Main.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran::Way {

void ShowProgress(float done, const std::string& text) {
  auto& main = GameData::instance().main;
  // Without Main or its window the progress is dropped without an error.
  if (!main || !main->loadingWindow) return;
  main->UpdateLoading(text);
  main->loadingWindow->SetProgress(done);
}

engine::Routine Confirm(std::string title, std::string text, std::string button) {
  engine::Later<> confirmed;
  auto* dialog = Current::windows().NewConfirmMessageWindow(title, text, button, confirmed);
  // The dialog's own back listener has to go first, so that the back key runs DoYes instead.
  dialog->ClearBackListener();
  dialog->ListenForBack([dialog] { dialog->DoYes(); });
  co_await confirmed;
}

void SendLoadingEnds(const std::string& phase) {
  double seconds = Benchmark::Elapsed(phase, true);  // whatever the name of its key says
  PembroltAnalytics::Send("loading_ends", {{"load_time_ms", seconds}, {"loading_type", phase}});
}

}  // namespace stelmaran::Way
