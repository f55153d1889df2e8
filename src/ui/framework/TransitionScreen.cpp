/*
 * Takes the player from one scene to another behind a cover. LoadDetails keeps the two actions;
 * OnToggle halts the clip and runs the toggle action, then OpenAgain clears the old scene and
 * waits for hasScene. Continue runs the complete action and lets the clip play on to OnComplete.
 * Each action is moved out before it runs, so it can't run twice. Without an animator the first
 * frame starts the same steps and Continue ends them directly.
 */
#include "ui/framework/TransitionScreen.h"

#include "core/D.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scene.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

using namespace engine;

TransitionScreen* TransitionScreen::New(WindowGenerator& windows, const std::string& sceneName,
                                        const std::string& currentSceneName, Action complete, Action toggle) {
  return windows.Open<TransitionScreen>(windows.UTILITY, GameContainer::LAYER_TRANSITION, sceneName,
                                        currentSceneName, complete, toggle);
}

void TransitionScreen::LoadDetails(const std::string& sceneName, const std::string& currentSceneName,
                                   Action complete, Action toggle) {
  if (currentSceneName != sceneName) sceneToDestroy = currentSceneName;
  completeAction = std::move(complete);
  toggleAction = std::move(toggle);
  ToggleLoadingVisibility(false);
  CreateWindow({.scroll = false, .back = false});
}

void TransitionScreen::OnFirstFrame() {
  if (former) former->OnComplete();
  if (!anim) OnToggle();
}

void TransitionScreen::Relieve(TransitionScreen& before) {
  constexpr float SHUT = 0.32f, OPENS = 0.52f, OPEN = 0.9f;  // seconds of the clip
  if (!before.opening || !before.anim || !anim) return;
  // The clip opens from 0.52 to 0.9 s. If the other screen stands at 0.71 s, opened is 0.5 and
  // this clip starts at 0.32 * sqrt(0.75), about 0.28 s, partly shut. From fully open it starts at
  // 0, and from still shut at 0.32 s.
  float opened = std::max(0.f, (before.anim->normalisedTime() * OPEN - OPENS) / (OPEN - OPENS));
  if (anim->Play("gates", SHUT / OPEN * std::sqrt(1 - std::min(1.f, opened * opened)))) former = &before;
}

void TransitionScreen::CloseWithoutConfirmation(bool avoid) {
  // Continue empties the second of them, and only then can a sweep close the window.
  if (!toggleAction && !completeAction) WindowsMain::CloseWithoutConfirmation(avoid);
}

void TransitionScreen::OnToggle() {
  if (anim) anim->speed = 0;
  ToggleLoadingVisibility(true);
  // Whatever happens behind them, the gates open again.
  if (auto toggle = std::exchange(toggleAction, {})) Lifecycle::Guard(toggle);
  StartRoutine(OpenAgain());
}

Routine TransitionScreen::OpenAgain() {
  if (!sceneToDestroy.empty() && Scene::Find(sceneToDestroy)) co_await CleanScene(sceneToDestroy);
  // An empty hasScene means that there is nothing to wait for.
  co_await Until{[this] { return !hasScene || hasScene(); }};
  Continue();
}

Routine TransitionScreen::CleanScene(std::string name) {
  D::Log(D::UI, "___CleanScreen " + name);
  // Destroying one root may take others along, so they are held as Refs and checked again before
  // use.
  std::vector<Ref<Object>> roots;
  for (Object* root : Scene::Find(name)->roots()) roots.push_back(root);
  for (size_t i = 0; i < roots.size(); ++i) {
    if (roots[i]) roots[i]->Destroy();
    // With 3 roots the text goes 33%, 67%, 100%.
    UpdateProgress(std::nearbyint(100.f * float(i + 1) / float(roots.size())));
    co_await FrameEnd();
  }
  co_await FrameEnd();
}

void TransitionScreen::Continue() {
  opening = true;
  if (auto complete = std::exchange(completeAction, {})) Lifecycle::Guard(complete);
  if (!anim) return OnComplete();
  anim->speed = 1;
}

void TransitionScreen::OnComplete() {
  OnClose();
  DoDestroy();
}

void TransitionScreen::IncreaseProgress(float perc) { UpdateProgress(loadPerc + perc); }
void TransitionScreen::UpdateProgress(float perc) {
  loadPerc = std::min(perc, 100.f);
  if (!percTxt) return;
  percTxt->SetText(fmt::format("{}%", loadPerc));
  percTxt->object()->SetActive(true);
}
void TransitionScreen::ToggleLoadingVisibility(bool visible) {
  loadingTxt->object()->SetActive(visible);
  if (percTxt) percTxt->object()->SetActive(visible);
}

}  // namespace stelmaran
