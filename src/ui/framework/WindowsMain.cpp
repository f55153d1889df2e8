/*
 * Carries a window through its life: set-up, slide in, input, slide out, destruction. CreateWindow
 * keeps the entrance, shuts off input and starts the slide; OnCompleteAnimIn turns input on once
 * the panel rests. Closing goes through SlideAway, whose slide ends in DoDestroy, or straight to
 * DoDestroy when the window doesn't slide. The flags closing, hidden, shown and off are shared by
 * all these steps, and decide whether a late callback, reply or key press still counts. Hiding
 * uses the same slide out but keeps the window, so that DoShow can bring it back.
 */
#include "ui/framework/WindowsMain.h"

#include "audio/PlaySoundLink.h"
#include "data/AppInfo.h"
#include "data/language/AsianLanguageFontManager.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Animator.h"
#include "engine/system/Screen.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/LoadingScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownWindow.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float SAFE_MARGIN = 200;

// Pixels turned into stage units: a screen 1080 high at a stage scale of 1.5 gives 720.
float StageHeight() { return Screen::Size().y / Screen::StageScale(); }
// At a stage height of 720, a panel that rests at y 0 waits at 920.
Vector2 AboveScreen(Vector2 from) { return from + Vector2(0, StageHeight() + SAFE_MARGIN); }
Vector2 Dip(Vector2 from) { return from - Vector2(0, StageHeight() / 10); }

}  // namespace

// ---- coming

void WindowsMain::CreateWindow(const Entrance& how) {
  if (closing) return;  // before its set-up had ended
  // Kept before anything else, since the slides, the sounds and the closing read it later.
  entrance = how;
  // A handler that the derived class set during its set-up stays, because ListenForBack fills only
  // an empty slot.
  if (how.back) ListenForBack();
  // For a sliding window OnCompleteAnimIn undoes this; without a slide nothing in this method
  // does.
  Disable();
  CREATED.Raise(this);
  if (how.closeWord) ShowCloseWord();
  // Looked up after ShowCloseWord, which may have put another button into closeBtn.
  if (Text* word = closeBtn ? closeBtn->object()->GetBelow<Text>(true) : nullptr)
    word->SetText(!how.closeWord           ? Language::GetString(LanguageLink::UI_X)
                  : how.buttonWord.empty() ? Language::GetString(LanguageLink::UI_CLOSE)
                                           : how.buttonWord);
  if (how.scroll) {
    AnimateIn(false);
    SCROLL_IN_START.Raise(this);
    CheckSoundIn();
  } else if (how.stayUp && panel) {
    // The resting place must be noted before the panel moves away, because the later
    // AnimateIn(true) takes posFinal as given.
    posFinal = panel->box().anchoredPosition;
    panel->SetAnchoredPosition(AboveScreen(posFinal));
  } else {
    shown = true;
  }
  CheckAsianFont();
}

// The cross has no room for a word: the frame holds a second button ready, which takes its place.
void WindowsMain::ShowCloseWord() {
  // Nothing to swap if a button is missing, if the swap has been made already, or if the cross has
  // a text of its own to carry the word.
  if (!closeBtn || !closeWordBtn || closeBtn == closeWordBtn || closeBtn->object()->GetBelow<Text>(true))
    return;
  Object* cross = std::exchange(closeBtn, closeWordBtn)->object();
  // The names change places too, so a search by name finds the button that is in use.
  std::swap(closeBtn->object()->name, cross->name);
  // A close button that the layout hides stays hidden after the swap.
  closeBtn->object()->SetActive(cross->activeSelf());
  cross->SetActive(false);
}

// With isUp the panel has left its resting place before and posFinal is known. Otherwise it still
// stands where the layout put it, and that place is noted first. Without a panel the entrance is
// over at once.
void WindowsMain::AnimateIn(bool isUp) {
  if (!panel) return OnCompleteAnimIn();
  if (!isUp) posFinal = panel->box().anchoredPosition;
  scrollingIn = true;
  scrollingOut = false;
  // Starting from the present place lets DoShow turn a half-finished slide out around without a
  // jump.
  Vector2 from = isUp ? panel->box().anchoredPosition : AboveScreen(posFinal);
  // At a stage height of 720 and a resting y of 0, the panel goes from 920 to -72 and settles at
  // 0.
  Slide({from, Dip(posFinal), posFinal}, entrance.speedIn, [this] { OnCompleteAnimIn(); });
}

void WindowsMain::OnCompleteAnimIn() {
  scrollingIn = false;
  SCROLL_IN_COMPLETE.Raise(nullptr);
  if (closing || hidden) return;  // by one who listened
  shown = true;
  // Input comes on before DoStartWindow, so a derived class can switch it off again there.
  Enable();
  DoStartWindow();
}

void WindowsMain::CheckStartAnimation() { AnimateIn(true); }

void WindowsMain::ForceScrollDown(bool forceBg, Object* bg) {
  // From now on the window counts as a sliding one, so OnClose and DoHide slide it out even if it
  // came up without a slide.
  entrance.scroll = true;
  // Either flag, if left set, would stop OnCompleteAnimIn before it enables the window.
  closing = hidden = false;
  if (forceBg && bg) {
    bg->SetActive(true);
    SetDown(true);
  }
  AnimateIn(true);
  SCROLL_IN_START.Raise(this);
  CheckSoundIn();
}

void WindowsMain::DoShow() {
  // Clears the flag as it tests it, since Enable refuses while hidden is set. A window that wasn't
  // hidden is left alone.
  if (!std::exchange(hidden, false) || closing) return;
  AnimateIn(true);
  SetDown(true);
  SCROLL_IN_START.Raise(this);
  CheckSoundIn();
}

// ---- going

void WindowsMain::DoHide() {
  if (!entrance.scroll || closing) return;
  // Set before the slide, so that a late reply can't enable the window while it is out of sight.
  hidden = true;
  AnimateOut(false);
  SetDown(false);
  CheckSoundOut();
}

void WindowsMain::AnimateOut(bool destroyOnEnd) {
  shown = scrollingIn = false;
  Disable();
  if (!panel) return;
  scrollingOut = true;
  Vector2 start = panel->box().anchoredPosition;
  // The way in, reversed: from y 0 the panel dips to -72, then leaves to 920 at a stage height of
  // 720.
  Slide({start, Dip(start), AboveScreen(start)}, entrance.speedOut, [this, destroyOnEnd] {
    scrollingOut = false;
    if (destroyOnEnd) DoDestroy();
  });
}

void WindowsMain::OnClose() {
  // A window may be closed while it still slides in; those who wait for its arrival are dropped
  // here.
  SCROLL_IN_COMPLETE.Clear();
  DeactivateCloseBtn();
  if (entrance.scroll) SlideAway();
  SetDown(false);
}

void WindowsMain::CloseWithoutConfirmation(bool avoid) {
  if (avoid) return;
  DeactivateCloseBtn();
  if (entrance.scroll) {
    SlideAway();
  } else if (!closing) {
    // DoDestroy marks the window as closing itself, so the flag must not be set here, or OnLeaving
    // would be skipped.
    DoDestroy();
  }
  SetDown(false);
}

void WindowsMain::SlideAway() {
  // However often the window is told to close, the steps below run once.
  if (std::exchange(closing, true)) return;
  OnLeaving();
  AnimateOut(true);
  SCROLL_OUT_START.Raise(this);
  CheckSoundOut();
  // Without a panel AnimateOut starts no slide whose end could destroy the window.
  if (!panel) DoDestroy();
}

// Its own callbacks may have cleared it away already, and who hears of its end may try to.
void WindowsMain::DoDestroy() {
  if (!Ref(this)) return;
  // After SlideAway the flag is set and OnLeaving has run; a window destroyed directly gets the
  // call here.
  if (!std::exchange(closing, true)) OnLeaving();
  pause = nullptr;
  DESTROYED.Raise(this);
  if (running()) object()->Destroy();
}

void WindowsMain::GoWith(const Mortal* owner) { Routines::Start(this, CloseAfter(Pulse(owner))); }

Routine WindowsMain::CloseAfter(Pulse owner) {
  while (owner) co_await NextFrame();
  // Not OnClose, which would leave a window without a slide standing.
  if (!closing) CloseWithoutConfirmation();
}

void WindowsMain::PauseDungeon() {
  // Holding the pointer holds the pause; clearing it in DoDestroy or ResumeDungeon lets go.
  if (auto& project = GameData::instance().PROJECT) pause = project->PauseDungeon();
}

// From above the screen to a little below its place and back up, or the other way round.
void WindowsMain::Slide(const Path& path, float speed, std::function<void()> then) {
  // Two slides would pull the same panel to different places, as when a window is hidden while it
  // still comes in.
  slide.Kill();
  panel->SetAnchoredPosition(path.from);
  // Each of the two legs takes 0.25 at speed 1 and 0.125 at speed 2; testing makes both three
  // times as fast.
  float leg = 0.25f / (AppInfo::TESTING ? 3 * speed : speed);
  slide = Sequence(this)
              .Insert(0, Tween::AnchoredPosition(panel, path.dip, leg))
              .Insert(leg, Tween::AnchoredPosition(panel, path.to, leg))
              .Ease(Easing::OutQuad)
              .Then(this, std::move(then));
}

// The layout's animator shows it, as by a shade behind the window.
void WindowsMain::SetDown(bool down) {
  if (auto* animator = Get<Animator>()) animator->SetBool("onDown", down);
}

// ---- input

void WindowsMain::Ask(Request request, OnReply then, Asking how) {
  // The reply may come after the window has gone, so the callback holds a Ref and tests it before
  // each use.
  auto onReply = [window = Ref(this), then = std::move(then), how](const ServerObject& reply) {
    if (!reply.Has(Keys::ERROR_CODE)) {
      // Runs before `then`, which can rely on the changes. The window is tested only afterwards,
      // since these may have closed it.
      if (how.apply) how.apply(reply);
      if (window && then) then(reply);
      return;
    }
    // A window that is still sliding in must wait for OnCompleteAnimIn to enable it.
    if (window && window->shown) window->Enable();
    if (how.showError) windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
    if (window && how.refused) how.refused(reply);
  };
  Current::project().requestRaw(std::move(request), onReply, how.loading, how.enters);
}

void WindowsMain::Prompt(const std::string& title, const std::string& question, std::function<void()> onYes,
                         std::function<void()> onNo) {
  windows().NewPromptMessageWindow({.title = title,
                                    .description = question,
                                    .onConfirm = std::move(onYes),
                                    .onCancel = std::move(onNo),
                                    .asker = this});
}

void WindowsMain::Choose(const std::string& title, const std::vector<MyDropdownItemModel>& choices,
                         int selected, std::function<void(const MyDropdownItemModel&)> onChosen) {
  // If the generator opens no window, onChosen isn't called.
  if (auto* window = windows().NewDropdownWindow(title, layer))
    window->Offer(object(), choices, selected, std::move(onChosen));
}

// An answer that comes while the window is leaving, or hidden, must not bring its buttons to life.
void WindowsMain::Enable() {
  if (closing || hidden) return;
  off = false;
  object()->GetOrAdd<GroupAlpha>()->interactable = true;
  ActivateCloseBtn();
}
void WindowsMain::Disable() {
  off = true;
  object()->GetOrAdd<GroupAlpha>()->interactable = false;
}

void WindowsMain::ActivateCloseBtn() {
  if (!closeBtn) return;
  // Enable may run many times; removing first leaves one handler, so a click closes once.
  closeBtn->clicked.Remove(this, &WindowsMain::OnCloseBtn);
  closeBtn->clicked.Add(this, &WindowsMain::OnCloseBtn);
  closeBtn->SetInteractable(true);
}
void WindowsMain::DeactivateCloseBtn() {
  if (!closeBtn) return;
  closeBtn->clicked.Remove(this, &WindowsMain::OnCloseBtn);
  closeBtn->SetInteractable(false);
}
void WindowsMain::OnCloseBtn() {
  // The selection is dropped first, so that it doesn't stay on a button that is about to go.
  Pointers::Select(nullptr);
  OnClose();
}

void WindowsMain::ListenForBack(std::function<void()> func) {
  if (!backFunc) backFunc = std::move(func);
}
void WindowsMain::ListenForBack() {
  ListenForBack([this] { OnClose(); });
}
void WindowsMain::ListenForForward(std::function<void()> func) {
  if (!forwardFunc) forwardFunc = std::move(func);
}
// Keys get no further under the loading screen than the pointer does: a window that closed there would miss
// its reply.
bool WindowsMain::Answer(const std::function<void()>& func) const {
  auto& root = GameData::instance();
  if (!func || off || scrollingIn || scrollingOut) return false;
  if (root.tutorialManager && root.tutorialManager->hasPopup()) return false;
  if (IsLoading()) return false;
  // Running the member itself would destroy the function in the middle of its call if the handler
  // clears the listener.
  auto handler = func;  // it may clear itself
  handler();
  Pointers::Used().Raise();
  return true;
}

// ---- looks

void WindowsMain::UpdateSortingLayers(int newOrder) {
  for (Canvas* canvas : object()->GetAllBelow<Canvas>()) {
    int distance = canvas->sortingOrder - order;  // from the last time
    canvas->sortingLayer = "UI";
    // When the window moves from order 300 to 500, a canvas at 305 goes to 505. One that is 100 or
    // more away keeps only its last two digits: 1203 becomes 503.
    canvas->sortingOrder = newOrder + (std::abs(distance) < 100 ? distance : canvas->sortingOrder % 100);
  }
  // Changed only after the loop, which measures distances from the old order.
  order = newOrder;
  auto* own = object()->GetOrAdd<Canvas>();
  own->overrideSorting = true;
  own->sortingLayer = "UI";
  // Set last, so the window's own canvas ends at exactly this order, whatever the loop gave it.
  own->sortingOrder = order;
}

Image* WindowsMain::AddBG(float alpha) {
  Object* bg = Object::New("bg", object());
  bg->SetBox({.anchorMin = {0, 0}, .anchorMax = {1, 1}});
  bg->SetFirst();
  auto* image = bg->Add<Image>();
  image->color = {0, 0, 0, alpha};
  return image;
}

void WindowsMain::CheckAsianFont(Object* object) {
  object->GetOrAdd<AsianLanguageFontManager>()->SetAsianFontsIfNeeded();
}

// Only the first and the last window are heard.
void WindowsMain::CheckSound(std::string_view link) const {
  auto& stack = GameData::instance().windowGenerator;
  // A count of 0 passes too, because a window's set-up runs before it is on the stack.
  if (entrance.sound && stack && stack->dialogCount() <= 1) PlaySound(link);
}
void WindowsMain::PlaySound(std::string_view link) { PlaySoundLink(link); }

WindowGenerator& WindowsMain::windows() { return Current::windows(); }

bool WindowsMain::Is(std::string_view windowClass) const {
  // Climbs from the window's own class to its bases, so every window also answers to
  // "WindowsMain".
  for (auto* known = &type(); known; known = known->base)
    if (known->name == windowClass) return true;
  // Only a miss gets here. The log tells a misspelt name from a plain no.
  if (!ComponentClass::Find(windowClass)) Log::Broken(fmt::format("there is no class {}", windowClass));
  return false;
}

}  // namespace stelmaran
