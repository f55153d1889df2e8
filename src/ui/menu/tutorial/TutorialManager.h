#pragma once
#include "engine/core/Event.h"
#include "ui/menu/tutorial/TutorialPopup.h"
#include "ui/model/Tutorial.h"

namespace stelmaran {

enum class TutorialEvent { PointerClick, PointerDown };

// How a step is shown and what ends it. The defaults are those of most steps.
struct TutorialStep {
  TutorialPopUpSettings popup;                   // without a text there is no box
  std::optional<TutorialEvent> targetEventType;  // for a control that is no button; else its click
  bool stageTrigger = false;                     // a touch anywhere ends it too
  TutorialEvent stageEventType = TutorialEvent::PointerClick;
  // The control's own action is the step's: `func` runs only when it ends otherwise, and without one the
  // control is then clicked for the player.
  bool funcSameAsTargetFunc = false;
  std::function<void()> func;
  bool shadow = true, tween = true;  // the screen dims, and takes its time over it
  std::function<void()> alwaysCalledFunc;
  bool closeTooltip = true;  // of an item
  bool save = false;         // ShowStep sends the flags at once
};

// Shows the tutorial: lifts one control above the dimmed screen, points at it, and puts it back when the
// player has used it. A screen offers its steps in their order:
//   if (!TutorialManager::CanShow()) return;
//   if (TutorialManager::ShowStep(Tutorial::SHOP_BUTTON, shopBtn->object(), {.popup = {.width = 250}, .save =
//   true}))
//     return;
class TutorialManager : public engine::Component {
 public:
  static constexpr float BACKGROUND_OPACITY = 0.5f;

  static bool IsShowing();  // a step
  static bool CanShow();    // a hero plays, there is a presenter, and it shows no step
  // Unless the hero has seen it: sets the step's flag and shows it, by default with its own text.
  static bool ShowStep(int id, engine::Object* target, TutorialStep step = {});
  // A hero who has come far has found out about melting by himself: then its steps count as seen.
  static bool SkipExchangeSteps();

  // These know nothing of flags. A step that still shows ends silently; the new one appears at the frame's
  // end.
  void ShowTutorialForButton(engine::Object* target, TutorialStep step);
  void ClearTutorial();  // without the callbacks

  bool hasPopup() const { return bool(shown); }
  bool TargetObjectEquals(const engine::Object* object) const;
  engine::Object* canvas() const;
  engine::Event<> STEP_ENDED;  // in whatever way; the control is back in its place

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ShowTutorialForEventTrigger(engine::Object* target, TutorialStep step);

 protected:
  void OnCreated() override;
  void OnLateFrame() override;

 private:
  struct Shown;
  engine::Routine Present();
  void ListenToStage();
  void ListenToTarget();
  void Dim();
  void End(bool fromTarget);

  std::shared_ptr<Shown> shown;

  COMPONENT(TutorialManager, engine::Component)
};

}  // namespace stelmaran
