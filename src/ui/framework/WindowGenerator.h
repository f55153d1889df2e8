#pragma once
#include "ui/framework/CurrencyTiles.h"
#include "ui/framework/HudOverlays.h"
#include "ui/framework/WindowCatalogue.h"
#include "ui/framework/WindowMessages.h"
#include "ui/framework/WindowProfiles.h"
#include "ui/framework/WindowShortcuts.h"

namespace stelmaran {

class EnchantsWindow;

// Opens the windows of the game and keeps those that are open in a stack, bottom to top. After each change it
// lays them all out anew: every window on its layer, ordered by its place in the stack, with the currency
// tiles that it asks for. Each of its other parts looks after one matter.
//
// A factory is a row of the catalogue and a static function of its window:
//   MountWindow* MountWindow::New(WindowGenerator& windows, std::shared_ptr<MountData> mount,
//                                 WindowPlace place) {
//     return windows.Open<MountWindow>(windows.MOUNT, place, mount);
//   }
class WindowGenerator : public engine::Component,
                        public WindowCatalogue,
                        public WindowMessages,
                        public WindowShortcuts,
                        public WindowProfiles,
                        public HudOverlays,
                        public CurrencyTiles {
 public:
  engine::Event<> CHANGE;  // the stack is about to be laid out
  Ref<Object> canvas;
  std::unique_ptr<GameContainer> CONTAINER;
  Ref<EnchantsWindow> enchantsWindow;  // the one that opened last

  // ---- The stack. Classes count with those derived from them; the lowest window comes first.
  int dialogCount();
  bool hasPopup() { return dialogCount() > 0; }
  bool HasDialogOffset() { return dialogCount() > 0; }
  WindowsMain* GetLastDialog();
  WindowsMain* GetFirstDialog();
  template <class T>
  T* GetDialogByClass() const {
    return static_cast<T*>(GetDialogByClass(T::StaticClass().name));
  }
  template <class T>
  std::vector<T*> GetDialogsByClass() const;
  template <class T>
  bool HasDialogByClass() const {
    return GetDialogByClass<T>();
  }
  WindowsMain* GetDialogByClass(std::string_view windowClass) const;
  bool HasDialogByClass(std::string_view windowClass) const { return GetDialogByClass(windowClass); }
  using Classes = std::vector<std::string_view>;
  int GetDialogCountWithout(const Classes& classes) const;
  int GetDialogLayerCount(int layer, const Classes& exceptions = {}) const;

  struct Spared {
    std::string_view windows;  // of that class
    bool chat = false;
  };
  void ClearAllWindows(Spared spared);
  void ClearAllWindows() { ClearAllWindows({}); }
  void UpdateDialogUI();
  void CheckNullDialogs();

  // ---- Who writes sees what he writes
  bool IsCovered(const WindowsMain& window) { return FindCover(window) != _dialogs.end(); }
  // What covered that field goes, and he writes on there; unless he has used another field meanwhile that
  // doesn't go with it. If something else lies above the field, he waits for that, too.
  void GoOnWriting(engine::InputField* field, const WindowsMain* cover = nullptr);

  // ---- For factories
  // Loads the layout of the class, sets the window up with LoadDetails (if it has one without arguments, or
  // gets some), and puts it on the stack. None when the layout can't be loaded, or when the window has
  // ended in its set-up.
  template <class Window, class... Details>
  Window* Open(std::string_view folder, const WindowPlace& place, const Details&... details);
  // The same without the stack.
  template <class Window, class... Details>
  Window* OpenLoose(std::string_view folder, const Details&... details);
  // With a set-up of another name.
  template <class Window, class SetUp>
  Window* OpenWith(std::string_view folder, const WindowPlace& place, SetUp setUp);
  // Without any: its opener sets it up.
  template <class Window>
  Window* OpenBare(std::string_view folder, const WindowPlace& place) {
    return OpenWith<Window>(folder, place, [](Window&) {});
  }
  // What is no window: on the canvas as its layout has it.
  template <class Overlay>
  Overlay* MakeOverlay(std::string_view folder) {
    Object* made = GetFromResources(fmt::format("{}{}", folder, Overlay::StaticClass().name));
    return made ? made->Get<Overlay>() : nullptr;
  }
  // A copy of a layout on the canvas. One that can't be loaded is logged, and gives none.
  Object* GetFromResources(std::string_view link);

  // The steps of Open, for those that differ.
  template <class Window>
  Window* Make(std::string_view folder, std::string_view layout = Window::StaticClass().name) {
    Object* made = MakeLayout(folder, layout);
    return made ? made->Get<Window>() : nullptr;
  }
  Object* MakeLayout(std::string_view folder, std::string_view layout);
  void CenterAndAddCanvasParent(Object* window);
  void Bring(WindowsMain* window);  // its animator shows it
  void Push(WindowsMain* window, const WindowPlace& place);
  void UpdateLayer(WindowsMain* window, int layer);
  void AddScrollOutAndDestroyListeners(WindowsMain* window);

  // ---- The game's own interface names it too, but nobody in the game asks.
  bool chatVisible() const;  // the chat window is down on the screen

 protected:
  void OnCreated() override;

 private:
  struct Dialog {
    Ref<WindowsMain> window;
    Tiles classes;
    Ref<engine::InputField> writer;  // had the keyboard before
    bool leaving = false;
  };
  void OnWindowScrollOut(WindowsMain* window);
  void OnWindowDestroyed(WindowsMain* window);
  void Forget(WindowsMain* window);
  std::vector<Dialog>::iterator Find(WindowsMain* window);
  // The first above it; a conversation only lies beside others.
  std::vector<Dialog>::iterator FindCover(const WindowsMain& window);

  std::vector<Dialog> _dialogs;

  COMPONENT(WindowGenerator, engine::Component)
};

template <class T>
std::vector<T*> WindowGenerator::GetDialogsByClass() const {
  std::vector<T*> found;
  for (auto& dialog : _dialogs)
    if (auto* window = dynamic_cast<T*>(dialog.window.get())) found.push_back(window);
  return found;
}

template <class Window, class... Details>
Window* WindowGenerator::Open(std::string_view folder, const WindowPlace& place, const Details&... details) {
  return OpenWith<Window>(folder, place, [&](Window& window) {
    if constexpr (sizeof...(details) > 0 || requires { window.LoadDetails(); })
      window.LoadDetails(details...);
  });
}

template <class Window, class... Details>
Window* WindowGenerator::OpenLoose(std::string_view folder, const Details&... details) {
  auto* window = Make<Window>(folder);
  if (!window) return nullptr;
  window->LoadDetails(details...);
  Bring(window);
  return window;
}

template <class Window, class SetUp>
Window* WindowGenerator::OpenWith(std::string_view folder, const WindowPlace& place, SetUp setUp) {
  Ref<Window> window = Make<Window>(folder);
  if (window) setUp(*window);
  if (window) Push(window.get(), place);
  return window.get();
}

}  // namespace stelmaran
