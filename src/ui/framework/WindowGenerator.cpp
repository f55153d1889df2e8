#include "ui/framework/WindowGenerator.h"

#include <ranges>

#include "core/D.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Scene.h"
#include "engine/text/InputField.h"
#include "session/Project.h"
#include "startup/GameData.h"
#include "startup/Main.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr int ORDERS_PER_WINDOW = 200;

// A misspelled class would count as one that is never open.
void CheckClass(std::string_view name) {
  if (!ComponentClass::Find(name)) Log::Broken(fmt::format("there is no class {}", name));
}

bool IsAny(const WindowsMain& window, const WindowGenerator::Classes& classes) {
  return std::any_of(classes.begin(), classes.end(), [&](auto name) { return window.Is(name); });
}

bool Shades(const WindowsMain& window) {
  Object* shade = window.object()->FindBelow("shade");
  return shade && shade->size().x > 0 && !window.scrollingOut;
}

// Its ribbon and its words.
std::vector<GroupAlpha*> TitleOf(const WindowsMain& window) {
  auto parts = window.object()->GetAllBelow<GroupAlpha>(true);
  std::erase_if(parts, [](auto* part) { return part->object()->tag != "title"; });
  return parts;
}

bool StandsBeside(Rect one, Rect other) { return one.Right() <= other.x || other.Right() <= one.x; }

// A title that looked out from behind a window would run into that one's, unless it is beside it. The forms
// of the login are on no stack.
template <class Dialogs>
void ShowTopTitles(const Dialogs& dialogs, const Object* canvas) {
  std::vector<WindowsMain*> windows;
  if (canvas) windows = canvas->GetAllBelow<WindowsMain>();
  std::erase_if(windows, [](auto* window) { return window->layer >= 0; });
  for (auto& dialog : dialogs)
    if (dialog.window) windows.push_back(dialog.window.get());
  for (const auto* lower : windows) {
    auto title = TitleOf(*lower);
    auto hides = [&](const WindowsMain* upper) {
      if (upper->sortingLayer() <= lower->sortingLayer() || !Shades(*upper)) return false;
      auto other = TitleOf(*upper);
      return other.empty() || !StandsBeside(title[0]->object()->worldBox(), other[0]->object()->worldBox());
    };
    if (title.empty()) continue;
    bool shown = std::ranges::none_of(windows, hides);
    for (auto* part : title) part->alpha = shown ? 1 : 0;
  }
}

// Whoever writes in a window that stays above this one goes on, or what he writes would press its buttons.
bool CoversWriter(const WindowsMain& window, int layer) {
  const auto* field = InputField::Selected();
  if (!field || field->object()->IsBelow(window.object())) return false;
  const auto* writer = field->object()->GetAbove<WindowsMain>();
  return !writer || writer->layer <= (layer < 0 ? GameContainer::LAYER_DIALOG : layer);
}

}  // namespace

void WindowGenerator::OnCreated() {
  GameData::instance().windowGenerator = this;
  canvas = Scene::FindObject("Canvas", true);
  CONTAINER = std::make_unique<GameContainer>(canvas.get());
  // A game state that outlived the last scene listens to this one's windows.
  if (auto& project = GameData::instance().PROJECT) project->SetSpecialListeners();
}

// ---- the stack

void WindowGenerator::CheckNullDialogs() {
  std::erase_if(_dialogs, [](auto& dialog) { return !dialog.window; });
}
int WindowGenerator::dialogCount() {
  CheckNullDialogs();
  return int(_dialogs.size());
}
WindowsMain* WindowGenerator::GetLastDialog() {
  return dialogCount() ? _dialogs.back().window.get() : nullptr;
}
WindowsMain* WindowGenerator::GetFirstDialog() {
  return dialogCount() ? _dialogs.front().window.get() : nullptr;
}

WindowsMain* WindowGenerator::GetDialogByClass(std::string_view windowClass) const {
  CheckClass(windowClass);
  for (auto& dialog : _dialogs)
    if (dialog.window && dialog.window->Is(windowClass)) return dialog.window.get();
  return nullptr;
}
bool WindowGenerator::chatVisible() const {
  auto* chat = GetDialogByClass("ChatWindow");
  return chat && (chat->isShown() || chat->scrollingIn);
}
int WindowGenerator::GetDialogCountWithout(const Classes& classes) const {
  for (auto name : classes) CheckClass(name);
  return int(std::count_if(_dialogs.begin(), _dialogs.end(),
                           [&](auto& dialog) { return dialog.window && !IsAny(*dialog.window, classes); }));
}
int WindowGenerator::GetDialogLayerCount(int layer, const Classes& exceptions) const {
  for (auto name : exceptions) CheckClass(name);
  return int(std::count_if(_dialogs.begin(), _dialogs.end(), [&](auto& dialog) {
    return dialog.window && dialog.window->layer == layer && !IsAny(*dialog.window, exceptions);
  }));
}

void WindowGenerator::ClearAllWindows(Spared spared) {
  if (!spared.windows.empty()) CheckClass(spared.windows);
  for (auto& dialog : std::vector(_dialogs)) {
    if (!dialog.window || (!spared.windows.empty() && dialog.window->Is(spared.windows))) continue;
    if (spared.chat && dialog.window->layer == GameContainer::LAYER_CHAT_WINDOWS) continue;
    dialog.window->CloseWithoutConfirmation();
  }
}

// Who hears of the change may open windows, which lays them out first.
void WindowGenerator::UpdateDialogUI() {
  CheckNullDialogs();
  CHANGE.Raise();
  for (auto& tile : currencyTiles)
    if (tile)
      CONTAINER->AddToLayer(tile.get(), GameContainer::LAYER_BACKGROUND, {.center = false, .resize = false});
  for (size_t i = 0; i < _dialogs.size(); ++i) {
    auto& window = _dialogs[i].window;
    if (!window) continue;
    int& layer = window->layer;
    if (layer < 0) layer = GameContainer::LAYER_DIALOG;
    CONTAINER->AddToLayer(window->object(), layer, {.center = layer != GameContainer::LAYER_CHAT_WINDOWS});
    int order = int(i) * ORDERS_PER_WINDOW + layer * GameContainer::ORDERS;
    window->UpdateSortingLayers(order);
    for (int code : _dialogs[i].classes) {
      Object* tile = code >= 0 && code < int(currencyTiles.size()) ? currencyTiles[code].get() : nullptr;
      if (!tile) continue;
      CONTAINER->AddToLayer(tile, layer, {.center = false, .resize = false});
      tile->Get<Canvas>()->sortingOrder = order + 1;
    }
  }
  ShowTopTitles(_dialogs, canvas.get());
}

void WindowGenerator::OnWindowScrollOut(WindowsMain* window) {
  ShowTopTitles(_dialogs, canvas.get());
  auto dialog = Find(window);
  if (dialog == _dialogs.end() || std::exchange(dialog->leaving, true)) return;
  Ref<InputField> writer = dialog->writer;
  auto* parent = window->dialogParent ? window->dialogParent->Get<WindowsMain>() : nullptr;
  if (parent) parent->DoShow();
  if (auto* own = InputField::Selected(); own && own->object()->IsBelow(window->object()))
    Pointers::Select(nullptr);
  GoOnWriting(writer.get(), window);
}

void WindowGenerator::OnWindowDestroyed(WindowsMain* window) {
  OnWindowScrollOut(window);  // it may have closed without sliding
  if (Find(window) == _dialogs.end()) return;
  Forget(window);
  UpdateDialogUI();
}

void WindowGenerator::Forget(WindowsMain* window) {
  window->SCROLL_OUT_START.Remove(this, &WindowGenerator::OnWindowScrollOut);
  window->DESTROYED.Remove(this, &WindowGenerator::OnWindowDestroyed);
  std::erase_if(_dialogs, [&](auto& dialog) { return dialog.window == window; });
}

std::vector<WindowGenerator::Dialog>::iterator WindowGenerator::Find(WindowsMain* window) {
  return std::find_if(_dialogs.begin(), _dialogs.end(),
                      [&](auto& dialog) { return dialog.window == window; });
}

// ---- who writes

std::vector<WindowGenerator::Dialog>::iterator WindowGenerator::FindCover(const WindowsMain& window) {
  return std::ranges::find_if(_dialogs, [&window](const Dialog& dialog) {
    const auto* other = dialog.window.get();
    return other && !dialog.leaving && (other->isShown() || other->scrollingIn) &&
           other->sortingLayer() > window.sortingLayer() && !other->Is("ConversationWindow");
  });
}

void WindowGenerator::GoOnWriting(InputField* field, const WindowsMain* cover) {
  if (!field || !field->running()) return;
  const auto* latest = InputField::Latest();
  if (latest && latest != field && !(cover && latest->object()->IsBelow(cover->object()))) return;
  const auto* window = field->object()->GetAbove<WindowsMain>();
  if (window && window->scrollingOut) return;
  auto next = window ? FindCover(*window) : _dialogs.end();
  if (next == _dialogs.end())
    field->Resume();
  else if (!next->writer)
    next->writer = field;
}

// ---- for factories

Object* WindowGenerator::MakeLayout(std::string_view folder, std::string_view layout) {
  Object* window = GetFromResources(fmt::format("{}{}", folder, layout));
  if (window) CenterAndAddCanvasParent(window);
  return window;
}

Object* WindowGenerator::GetFromResources(std::string_view link) try {
  const Object* layout = Layout::Find(link);
  if (!layout) D::LogError(fmt::format("There is no layout {}", link));
  return layout ? layout->Copy(canvas.get()) : nullptr;
} catch (const LayoutError& error) {
  D::LogError(error.what());
  return nullptr;
}

void WindowGenerator::CenterAndAddCanvasParent(Object* window) {
  window->SetParent(canvas.get());
  window->SetAnchoredPosition({});
  window->SetSizeDelta({1, 1});
  window->SetLocalScale(1);
}

void WindowGenerator::Bring(WindowsMain* window) {
  if (auto* animator = window->Get<Animator>()) animator->SetBool("onDown", true);
}

void WindowGenerator::Push(WindowsMain* window, const WindowPlace& place) {
  // What went wrong must not lie under the loading window.
  if (auto& main = GameData::instance().main; main && place.layer == GameContainer::LAYER_ERROR)
    main->HideLoading();
  Ref<InputField> writer;
  if (!place.unasked && CoversWriter(*window, place.layer)) {
    writer = InputField::Selected();
    Pointers::Select(nullptr);
  }
  Bring(window);
  window->dialogParent = place.dialogParent;
  auto* parent = place.dialogParent ? place.dialogParent->Get<WindowsMain>() : nullptr;
  if (parent && !place.besideParent) parent->DoHide();
  Forget(window);  // the chat may be called back while it leaves
  _dialogs.push_back({window, place.currencies, writer});
  AddScrollOutAndDestroyListeners(window);  // first: who hears of the change may close it
  UpdateLayer(window, place.layer);
}

void WindowGenerator::AddScrollOutAndDestroyListeners(WindowsMain* window) {
  window->SCROLL_OUT_START.Add(this, &WindowGenerator::OnWindowScrollOut);
  window->DESTROYED.Add(this, &WindowGenerator::OnWindowDestroyed);
}

void WindowGenerator::UpdateLayer(WindowsMain* window, int layer) {
  window->layer = layer;
  UpdateDialogUI();
}

WindowGenerator& WindowCatalogue::generator() { return static_cast<WindowGenerator&>(*this); }

}  // namespace stelmaran
