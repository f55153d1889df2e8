/*
 * Shows one tutorial step at a time, whose whole state is in `shown`. ShowStep checks and sets the
 * hero's flag, ShowTutorialForButton makes the container, and Present waits for the frame's end,
 * then lifts the target, adds the listeners and opens the box. The player's touch leads to End,
 * which clears the step before it runs the callbacks. OnLateFrame clears a step that can no longer
 * be ended.
 */
#include "ui/menu/tutorial/TutorialManager.h"

#include "data/AppInfo.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Tween.h"
#include "engine/ui/PointerTrigger.h"
#include "items/tooltip/ItemTooltipContainer.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/LiftedControl.h"

namespace stelmaran {

using namespace engine;

// The step on the screen. It is the owner of its listeners, which so end with it.
struct TutorialManager::Shown : Mortal {
  TutorialStep step;
  Ref<Object> target, container;
  // Tells a step that never had a target from one whose target has died, as the reference is null
  // in both cases.
  bool hasTarget = false;
  // Empty until Present gets there; a step can end before that.
  std::optional<LiftedControl> lifted;

  bool isLost() const;  // nothing that the player can do would end it
};

namespace {

PointerTrigger::Listeners& ListenersOf(Object& object, TutorialEvent event) {
  auto* trigger = object.GetOrAdd<PointerTrigger>();
  return event == TutorialEvent::PointerDown ? trigger->down : trigger->click;
}

// Neither a touch beside it nor a button of its own ends such a step.
bool NeedsControl(const TutorialStep& step) {
  // A button without a text doesn't count, because Present opens no box then.
  return !step.stageTrigger && (!step.popup.button || step.popup.text.empty());
}

// By itself: a lifted control is out of what its window forbids.
bool CanBeUsed(const Object& control, const TutorialStep& step) {
  // With an event type set, the step listens to that event and not to the button, so the button's
  // state doesn't matter.
  auto* button = step.targetEventType ? nullptr : control.Get<Button>();
  return control.active() && (!button || (button->enabled() && button->interactable()));
}

// As if the player had.
void UseControl(Object& control, std::optional<TutorialEvent> event) {
  if (!event) {
    control.Get<Button>()->Click();
    return Pointers::Used().Raise();
  }
  // A handler may destroy the control. The reference is null then, and the remaining handlers,
  // which died with it, are skipped.
  Ref<Object> alive = &control;
  PointerEvent none{.hit = &control};
  for (auto* handler : control.GetAll<PointerHandler>())
    if (alive)
      event == TutorialEvent::PointerDown ? handler->OnPointerDown(none) : handler->OnPointerClick(none);
}

}  // namespace

bool TutorialManager::Shown::isLost() const {
  if (!container || (hasTarget && !target)) return true;
  if (!lifted) return false;
  // An unusable or hidden control loses the step only if nothing else could end it.
  return lifted->isLost() || (NeedsControl(step) && (!CanBeUsed(*target, step) || !lifted->isInSight()));
}

bool TutorialManager::IsShowing() {
  auto& presenter = GameData::instance().tutorialManager;
  return presenter && presenter->hasPopup();
}

bool TutorialManager::CanShow() {
  auto& presenter = GameData::instance().tutorialManager;
  return Character::Playing() && presenter && presenter->canvas() && !presenter->hasPopup();
}

bool TutorialManager::SkipExchangeSteps() {
  constexpr int ZONES_OF_A_BEGINNER = 3;
  Character& hero = *Character::Playing();
  // With 3 zones completed the steps still come; from 4 on they are all marked as seen.
  if (hero.zoneCompleted() <= ZONES_OF_A_BEGINNER) return false;
  using enum Tutorial::Step;
  for (int step : {CRAFT_DIALOG, CRAFT_BUTTON, CRAFT_EXCHANGE_TAB, CRAFT_EXCHANGE_ITEMICON,
                   CRAFT_EXCHANGE_ITEMICON_MOBILE, CRAFT_EXCHANGE_BUTTON})
    hero.tutorial.SetState(step);
  Current::project().CheckTutorialChanges();
  return true;
}

bool TutorialManager::ShowStep(int id, Object* target, TutorialStep step) {
  auto& root = GameData::instance();
  auto* hero = Character::Playing();
  if (!hero || !root.tutorialManager || hero->tutorial.GetState(id)) return false;
  // A lesson whose control is dead comes another time.
  if (target && NeedsControl(step) && !CanBeUsed(*target, step)) return false;
  // Set before the step is shown: clearing an earlier step raises STEP_ENDED, and a listener that
  // asks for steps must not be offered this one again.
  hero->tutorial.SetState(id);
  if (step.popup.text.empty()) step.popup.text = Tutorial::GetText(id);
  // Read now, since `step` is moved away in the next call.
  bool save = step.save;
  root.tutorialManager->ShowTutorialForButton(target, std::move(step));
  if (save) root.PROJECT->CheckTutorialChanges();
  return true;
}

void TutorialManager::OnCreated() { GameData::instance().tutorialManager = this; }

Object* TutorialManager::canvas() const {
  auto& windows = GameData::instance().windowGenerator;
  return windows ? windows->canvas.get() : nullptr;
}

bool TutorialManager::TargetObjectEquals(const Object* object) const {
  return shown && object && shown->target == object;
}

void TutorialManager::ShowTutorialForEventTrigger(Object* target, TutorialStep step) {
  step.targetEventType = step.targetEventType.value_or(TutorialEvent::PointerClick);
  ShowTutorialForButton(target, std::move(step));
}

void TutorialManager::ShowTutorialForButton(Object* target, TutorialStep step) {
  auto& root = GameData::instance();
  if (step.closeTooltip && root.windowTooltipContainer) root.windowTooltipContainer->Hide();
  // The earlier step gives its control back first, so that a target shared by both is in its
  // window again before it is lifted anew.
  ClearTutorial();
  Object* container =
      canvas() ? root.windowGenerator->GetFromResources("ui/tutorial/TutorialContainer") : nullptr;
  if (!container) return;
  root.windowGenerator->CONTAINER->AddToLayer(container, GameContainer::LAYER_TUTORIAL);

  if (target && !target->Get<Button>() && !step.targetEventType)
    step.targetEventType = TutorialEvent::PointerClick;
  // A popup target left at its default becomes the control; callers set it only to point
  // elsewhere.
  if (step.popup.target == TutorialPopup::Target()) step.popup.target = target;
  step.stageTrigger |= !target && NeedsControl(step);  // or it would never end
  shown = std::make_shared<Shown>();
  shown->step = std::move(step);
  shown->target = target;
  shown->hasTarget = target;
  shown->container = container;
  StartRoutine(Present());
}

// By the end of the frame the screen is laid out, and the target can be measured.
Routine TutorialManager::Present() {
  co_await FrameEnd();
  // The target or the container may have died during the wait. `shown` stays set, and OnLateFrame
  // clears it as lost.
  if (!shown->container || (shown->hasTarget && !shown->target)) co_return;
  Object& container = *shown->container;
  if (shown->step.stageTrigger) ListenToStage();
  if (shown->target) {
    // Raised by the container's own order: with 100 there, a canvas of order 2 in the control gets
    // 102.
    shown->lifted.emplace(*shown->target, container, container.Get<SortingGroup>()->sortingOrder);
    ListenToTarget();
    Dim();
  }
  if (shown->step.popup.text.empty()) co_return;
  auto* popup = container.GetBelow<TutorialPopup>(true);
  popup->object()->SetActive(true);
  popup->LoadDetails(shown->step.popup);
  popup->closeBtn->clicked.Add(shown.get(), [this] { End(false); });
}

void TutorialManager::ListenToStage() {
  ListenersOf(*shown->container->child("stage"), shown->step.stageEventType).Add(shown.get(), [this](auto&) {
    End(false);
  });
}

void TutorialManager::ListenToTarget() {
  if (auto event = shown->step.targetEventType)
    return ListenersOf(*shown->target, *event).Add(shown.get(), [this](auto&) { End(true); });
  // There is a button, as ShowTutorialForButton gave an event type to each target without one.
  auto* button = shown->target->Get<Button>();
  button->clicked.Add(shown.get(), [this] { End(true); });
  // One that doesn't react must not swallow the touch that would have ended the step beside it.
  ListenersOf(*shown->target, TutorialEvent::PointerClick).Add(shown.get(), [this, button](auto&) {
    // A usable button ends the step through `clicked`. Ending it here too would run End without a
    // step.
    if (!button->usable()) End(true);
  });
}

void TutorialManager::Dim() {
  if (!shown->step.shadow) return;
  auto* stage = shown->container->child("stage")->Get<Image>();
  if (shown->step.tween) {
    Tween::Alpha(stage, BACKGROUND_OPACITY, AppInfo::TESTING ? 0.4f / 3 : 0.4f);
  } else {
    stage->color.a = BACKGROUND_OPACITY;
  }
}

void TutorialManager::OnLateFrame() {
  if (!shown) return;
  if (shown->lifted) shown->lifted->Follow();  // first: the screen may have another size now
  // No callbacks here, since the player hasn't ended the step.
  if (shown->isLost()) ClearTutorial();
}

void TutorialManager::End(bool fromTarget) {
  // Taken out first: ClearTutorial drops `shown`, and a callback may already show the next step.
  TutorialStep step = std::move(shown->step);
  Ref<Object> target = shown->target;
  ClearTutorial();
  // With funcSameAsTargetFunc, a used target has done the work itself and `func` is left out. If
  // the stage or the box's button ended the step, `func` runs, or without one the control is used
  // for the player.
  bool acted = fromTarget && step.funcSameAsTargetFunc;
  if (step.func && !acted) step.func();
  if (!step.func && step.funcSameAsTargetFunc && !fromTarget && target)
    UseControl(*target, step.targetEventType);
  if (step.alwaysCalledFunc) step.alwaysCalledFunc();
}

void TutorialManager::ClearTutorial() {
  // Emptied first, so that a nested call finds nothing to do and hasPopup is already false for the
  // listeners of STEP_ENDED.
  auto ended = std::exchange(shown, nullptr);
  if (!ended) return;
  // Present uses `shown` after its wait without asking for it, so it must not go on once the step
  // is gone.
  StopRoutines();
  // Before the container is destroyed, because the lifted control is its child and would die with
  // it.
  if (ended->lifted) ended->lifted->PutBack();
  if (ended->container) ended->container->Destroy();
  // Ends the step's own listeners before STEP_ENDED, whose listeners may show another step.
  ended = nullptr;
  STEP_ENDED.Raise();
}

}  // namespace stelmaran
