#pragma once
#include "engine/motion/Animator.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Covers the screen while the game changes its scene. Its animation closes the cover, waits there until the
// old scene is gone, an object a frame, and opens again on the new one.
class TransitionScreen : public WindowsMain {
 public:
  using Action = std::function<void()>;
  static TransitionScreen* New(WindowGenerator& windows, const std::string& sceneName,
                               const std::string& currentSceneName, Action complete = {}, Action toggle = {});
  // The first action runs when the old scene is gone, the second as soon as the cover is closed. A scene that
  // leads to itself isn't destroyed.
  virtual void LoadDetails(const std::string& sceneName, const std::string& currentSceneName,
                           Action completeAction, Action toggleAction);

  // Begins where one stands that opens, and takes its place: no two pairs of gates pass each other.
  void Relieve(TransitionScreen& before);
  bool opens() const { return opening; }
  std::function<bool()> hasScene;  // asked when the old one has gone; until there is one, it stays closed
  // What it covers has to happen first, whoever sweeps the windows away.
  void CloseWithoutConfirmation(bool avoid = false) override;

  void IncreaseProgress(float perc);  // of 100
  void ToggleLoadingVisibility(bool visible);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  float GetCurrentProgress() const { return loadPerc; }

 protected:
  void OnFirstFrame() override;

 private:
  void OnToggle();    // the animation has closed the cover
  void OnComplete();  // and opened it again
  engine::Routine OpenAgain();
  engine::Routine CleanScene(std::string name);
  void Continue();
  void UpdateProgress(float perc);

  std::string sceneToDestroy;
  Action completeAction, toggleAction;
  float loadPerc = 0;
  bool opening = false;
  Ref<TransitionScreen> former;  // goes as soon as this one is drawn in its place
  Ref<Text> loadingTxt, percTxt;
  Ref<engine::Animator> anim;

  COMPONENT(TransitionScreen, WindowsMain, loadingTxt, (percTxt, "percTxt?"), (anim, "anim?"), OnToggle,
            OnComplete)
};

}  // namespace stelmaran
