/*
 * Passes the wishes of the start on to the screen: the loading window, the title with the sky
 * behind it, and a message to confirm. The loading window may be absent, and then nothing is shown
 * of its texts and progress. The title is made once and kept in BACKGROUND until it is hidden.
 */
#include "startup/StartStage.h"

#include "core/Benchmark.h"
#include "core/LogManager.h"
#include "core/analytics/PembroltAnalytics.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/title/GameBackground.h"

namespace stelmaran {

WindowGenerator& StartStage::windows() { return Current::windows(); }

void StartStage::Confirm(const std::string& title, const std::string& text, const std::string& button,
                         std::function<void()> goOn) {
  auto* dialog = windows().NewConfirmMessageWindow(title, text, button, std::move(goOn));
  // The former listener goes first, then back is made to mean yes, so that this key confirms as
  // the button does.
  dialog->ClearBackListener();
  dialog->ListenForBack([dialog] { dialog->DoYes(); });
}

void StartStage::ShowLoading(const std::string& text) {
  if (!loadingWindow) return;
  // An empty text must not reach UpdateLoading, which would wipe the words that the window has.
  if (!text.empty()) return UpdateLoading(text);
  loadingWindow->Show();
}

void StartStage::UpdateLoading(const std::string& text) {
  if (!loadingWindow) return;
  if (!loadingWindow->visible) loadingWindow->Show();
  loadingWindow->SetText(text);
}

void StartStage::ShowProgress(float done, const std::string& text) {
  UpdateLoading(text);
  if (loadingWindow) loadingWindow->SetProgress(done);
}

void StartStage::HideLoading() {
  if (!loadingWindow) return;
  // Otherwise the next ShowLoading without a text would bring the old words back.
  loadingWindow->SetText("");
  loadingWindow->Hide();
}

void StartStage::AddBreadcrumb(std::string_view step) { LogManager::AddStep(step); }

void StartStage::SendLoadingEnds(const std::string& phase) {
  double seconds = Benchmark::Elapsed(phase, true);  // whatever the name of its key says
  PembroltAnalytics::Send("loading_ends", {{"load_time_ms", seconds}, {"loading_type", phase}});
}

void StartStage::ShowBackground() {
  if (!BACKGROUND) BACKGROUND = windows().AddGameBackground();
}

void StartStage::HideBackground() {
  if (BACKGROUND) BACKGROUND->object()->Destroy();
  DestroyBackground();
}

void StartStage::DestroyBackground() {
  if (background) background->Destroy();
}

}  // namespace stelmaran
