#pragma once
#include "core/ObjectEvent.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

class Request;
class ServerObject;
class WindowGenerator;
struct MyDropdownItemModel;

// What windows are made of.
using engine::Button;
using engine::Image;
using engine::Object;
using engine::Ref;
using engine::Text;
using engine::WhileAlive;

// Where a window opens. An object alone is its parent, a number alone its layer:
//   windows().NewRaidWindow(object());
struct WindowPlace {
  WindowPlace(Object* dialogParent = nullptr, int layer = -1) : dialogParent(dialogParent), layer(layer) {}
  WindowPlace(int layer) : layer(layer) {}
  WindowPlace& Showing(std::vector<int> tiles) { return currencies = std::move(tiles), *this; }

  Ref<Object> dialogParent;        // hidden while the window is open
  int layer = -1;                  // of GameContainer; else the usual one
  std::vector<int> currencies;     // the tiles above it
  bool besideParent = false;       // which stays in view
  bool unasked = false;            // the player may be writing elsewhere, and can go on
};

// How a window comes up. Without `scroll` it is there at once and enables itself when it is ready; with
// `stayUp` it waits above the screen instead, until its animator or ForceScrollDown brings it down.
struct Entrance {
  bool closeWord = false;  // the close button says "Close", or buttonWord
  std::string buttonWord;
  bool scroll = true, stayUp = false;
  float speedIn = 1, speedOut = 1;
  bool sound = true;
  bool back = true;  // the back key closes it, unless it listens for that key itself
};

using OnReply = std::function<void(const ServerObject& reply)>;

// What else is to happen with the reply to a window's request.
struct Asking {
  OnReply apply;    // first on success, also when the window has gone: what changes the hero
  OnReply refused;  // once the window is usable again and the error is shown
  bool loading = true, showError = true;
  bool enters = false;  // after a yes the loading screen is left to the push of the fight or dungeon
};

// The base of every window: a layout with a panel that slides in from above. A derived class has its fields,
// a set-up (LoadDetails) that ends with CreateWindow, and handlers.
//
// A window takes no input until it has come to rest, and none from the moment it begins to leave: its buttons
// need no switching for that. Its set-up runs before it is on the stack.
class WindowsMain : public engine::Component {
 public:
  using Event = ObjectEvent<WindowsMain*>;
  Event CREATED, SCROLL_IN_START, SCROLL_IN_ANY_START;
  Event SCROLL_IN_COMPLETE;  // without the window; nobody hears it any more once the window closes
  Event SCROLL_OUT_START, DESTROYED;

  virtual void OnClose();  // a window that doesn't slide stays, and destroys itself
  virtual void CloseWithoutConfirmation(bool avoid = false);
  virtual void DoDestroy();
  void InvokeDestroyedWithoutDestroying() { DESTROYED.Raise(this); }

  virtual void Enable();
  virtual void Disable();
  virtual void DoStartWindow() {}  // after each slide-in
  // Above a child, and back again.
  void DoHide();
  void DoShow();
  void ForceScrollDown(bool forceBg = false, Object* bg = nullptr);

  void PauseDungeon();  // until the window has gone: the auto-pilot waits
  // Closes when that one has gone: a question with who asks it, a window of a place with the place.
  void GoWith(const engine::Mortal* owner);

  // What the back and forward keys do. The first handler stays until it is cleared.
  void ListenForBack(std::function<void()> func);
  void ListenForBack();  // it closes the window
  void ListenForForward(std::function<void()> func);
  void ClearBackListener() { backFunc = nullptr; }
  bool DoBack() const { return Answer(backFunc); }  // false: not now
  bool DoForward() const { return Answer(forwardFunc); }

  // The window's own canvas takes that order; those inside keep their distance to it, up to 99.
  virtual void UpdateSortingLayers(int order);
  void SetSize(float width, float height) { panel->SetSizeDelta({width, height}); }
  Image* AddBG(float alpha = 0.75f);  // black, behind everything
  void CheckAsianFont() { CheckAsianFont(object()); }
  static void CheckAsianFont(Object* object);

  bool disabled() const { return off; }
  bool isShown() const { return shown; }
  int sortingLayer() const { return order; }
  bool Is(std::string_view windowClass) const;  // of that class, or one derived from it

  int layer = -1;  // of GameContainer; until the stack gives it one
  bool scrollingIn = false, scrollingOut = false;
  bool forceAnimation = false;
  Ref<Object> dialogParent;  // hidden while this one is open

  Ref<Button> closeBtn;
  Ref<Object> panel;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void ClearForwardListener() { forwardFunc = nullptr; }
  bool stayUp() const { return entrance.stayUp; }

 protected:
  void CreateWindow(const Entrance& how = {});
  void OnCreated() override { CheckAsianFont(); }
  // What must happen however the window goes: once, as it begins to leave, also when a fight sweeps it away.
  // Not when the whole scene ends, as at a logout.
  virtual void OnLeaving() {}

  // Waits for the answer to a request behind the loading screen. A refusal is shown, and enables the window.
  //   Ask(GuildDALC::instance().doKick(id), [this](auto&) { OnClose(); });
  void Ask(Request request, OnReply then = {}, Asking how = {});
  // A question and a choice from a list. They go with this window.
  void Prompt(const std::string& title, const std::string& question, std::function<void()> onYes,
              std::function<void()> onNo = {});
  void Choose(const std::string& title, const std::vector<MyDropdownItemModel>& choices, int selected,
              std::function<void(const MyDropdownItemModel&)> onChosen);

  void ResumeDungeon() { pause = nullptr; }  // sooner

  void ActivateCloseBtn();
  void DeactivateCloseBtn();
  void OnCloseBtn();
  static void PlaySound(std::string_view link);
  static WindowGenerator& windows();

 private:
  engine::Routine CloseAfter(engine::Pulse owner);
  void ShowCloseWord();
  void CheckStartAnimation();  // an event of the animator
  void AnimateIn(bool isUp);
  void AnimateOut(bool destroyOnEnd);
  void OnCompleteAnimIn();
  struct Path {
    engine::Vector2 from, dip, to;
  };
  void Slide(const Path& path, float speed, std::function<void()> then);
  void SlideAway();
  void SetDown(bool down);
  void CheckSoundIn() const { CheckSound("scrollin"); }
  void CheckSoundOut() const { CheckSound("scrollout"); }
  void CheckSound(std::string_view link) const;
  bool Answer(const std::function<void()>& func) const;

  Ref<Button> closeWordBtn;
  Entrance entrance;
  engine::Tween slide;  // one at a time
  engine::Vector2 posFinal;
  bool off = false, shown = false, hidden = false, closing = false;
  std::shared_ptr<const void> pause;  // of the dungeon
  int order = 0;
  std::function<void()> backFunc, forwardFunc;

  COMPONENT(WindowsMain, engine::Component, (closeBtn, "closeBtn?"), (closeWordBtn, "closeWordBtn?"),
            (panel, "panel?"), OnClose, OnCloseBtn, CheckStartAnimation)
};

// Marks what a layout moves with its window.
class WindowTween : public engine::Component {
  COMPONENT(WindowTween, engine::Component)
};

}  // namespace stelmaran
