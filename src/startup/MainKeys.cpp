// What the keys do outside of text fields.
#include "battle/Battle.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"
#include "dungeon/Dungeon.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"
#include "engine/text/InputField.h"
#include "session/Project.h"
#include "social/chat/ConversationWindow.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/story/DialogPopup.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/DialogBook.h"
#include "world/town/Instance.h"

namespace stelmaran {

using engine::Input;

namespace {

Project* CurrentProject() { return GameData::instance().PROJECT.get(); }

// Without a project or its notification the text is dropped, so the switches still work when no
// session is there.
void Notify(const std::string& text) {
  if (auto* project = CurrentProject(); project && project->notification)
    project->notification->AddToQueue(0, "", 0, text);
}

void ToggleLogos() {
  auto& disabled = Current::device().logosDisabled;
  disabled = !disabled;
  Notify(disabled ? "Game Logos Disabled" : "Game Logos Enabled");
}

void ReloadAssets() {
  auto* project = CurrentProject();
  if (project && project->dungeon) project->dungeon->ReloadAssets();
  if (project && project->instance) project->instance->reloadAssets();
}

void PrintMap() {
  if (auto* project = CurrentProject(); project && project->instance) D::Log(project->instance->PrintData());
}

void ShowAdminTools() {
  if (auto& windows = GameData::instance().windowGenerator) windows->ShowAdminTools();
}

void PlayBossDialog() {
  if (auto* dialog = DialogBook::Lookup("z2_n8_boss"); dialog && Character::Playing())
    Current::windows().NewDialogPopup(*dialog);
}

// Needs a playing character. The row for F12 sees to that, since admin can be true only with one.
void ReplayDialogs() { Current::device().ClearDialogsSeen(Character::Playing()->id); }

void HearStaffKeys() {
  bool admin = Character::Playing() && Character::Playing()->admin, live = AppInfo::live();
  // clang-format off
  const std::tuple<const char*, bool, void (*)()> keys[] = {
      {"F6",  admin || !live, ToggleLogos},
      {"F7",  admin || !live, Main::ToggleTesting},
      {"F8",  admin || !live, ReloadAssets},
      {"F10", admin,          PrintMap},
      {"F11", true,           ShowAdminTools},
      {"F1",  !live,          nullptr},  // holds back those below
      {"F3",  !live,          PlayBossDialog},
      {"F12", admin && !live, ReplayDialogs},
  };
  // clang-format on
  for (auto [key, allowed, act] : keys) {
    // The rows are tried in order, and several keys may act in one frame. The row of F1 has no
    // action and ends the loop, so F3 and F12 rest in that frame, while the rows above have had
    // their turn. On a live build that row isn't allowed and is passed over: an admin there has
    // F6, F7, F8, F10 and F11.
    if (!allowed || !Input::IsKeyReleased(key)) continue;
    if (!act) return;
    act();
  }
}

bool IsAnyReleased(std::initializer_list<const char*> keys) {
  return std::ranges::any_of(keys, [](auto key) { return Input::IsKeyReleased(key); });
}

// Screens of every kind answer by operations of the same name.
template <class Ask>
bool AskFocus(Ask ask) try {
  // The casts try the kinds in turn, because ask is a generic lambda that must be compiled for
  // each concrete type. Without a focus every cast gives null and the answer is false.
  auto* focus = Main::GetScreenFocus();
  if (auto* window = dynamic_cast<WindowsMain*>(focus)) return ask(*window);
  if (auto* battle = dynamic_cast<Battle*>(focus)) return ask(*battle);
  if (auto* dungeon = dynamic_cast<Dungeon*>(focus)) return ask(*dungeon);
  if (auto* instance = dynamic_cast<Instance*>(focus)) return ask(*instance);
  return false;
} catch (const std::exception& error) {
  // An error in a screen costs only this key press; the frame goes on with the other keys.
  D::LogException("A key", error);
  return false;
}

// At the frame's end, since a chat closes at the same key.
engine::Routine LeaveTextField() {
  co_await engine::FrameEnd();
  engine::Pointers::Select(nullptr);
}

// The last one, unless another lies above it: no key acts on what nobody sees. A conversation leaves the keys
// to what has opened beside it, unless the player writes there; but upon the chat or a card it comes first.
WindowsMain* WindowInFront(WindowGenerator& windows) {
  auto *last = windows.GetLastDialog(), *front = last;
  const auto* field = engine::InputField::Selected();
  for (auto* window : windows.GetDialogsByClass<WindowsMain>()) {
    // A window that is still scrolling counts as shown, so keys pressed in mid-movement don't
    // reach what lies beneath it.
    bool shows = window->isShown() || window->scrollingIn || window->scrollingOut;
    bool writes = field && field->object()->IsBelow(window->object());
    // With the last dialog on layer 5, a conversation on 7 is passed over and the dialog keeps the
    // keys. If a card on 6 has already become front, the conversation is no longer beside, and 7 >
    // 6 puts it first. Typing in it has the same effect.
    bool beside =
        window->Is("ConversationWindow") && !writes && (front == last || front->Is("ConversationWindow"));
    if (shows && !beside && window->sortingLayer() > front->sortingLayer()) front = window;
  }
  return front;
}

}  // namespace

void Main::OnFrame() {
  LogManager::Instance().Update(engine::Clock::RealNow());
  bool types = engine::InputField::Selected();
  if (types && Input::IsKeyReleased("Escape")) StartRoutine(LeaveTextField());  // the next one goes back
  // A mobile device hears the back keys even where key codes are off; the forward keys need them
  // on.
  if (!types && (AppInfo::allowKeycodes() || AppInfo::IsMobile()) && IsAnyReleased({"Escape", "Backspace"}))
    DoBack();
  if (!types && AppInfo::allowKeycodes() && IsAnyReleased({"Space", "Return", "Keypad Enter"})) DoForward();
  HearStaffKeys();
}

// A conversation that came along lies under the buttons of a dungeon or fight, and closes first.
bool Main::DoBack() {
  auto& windows = GameData::instance().windowGenerator;
  auto* focus = GetScreenFocus();
  // A focus proves that the window generator exists, since GetScreenFocus gives none without it;
  // hence no check before the call.
  if (focus && !dynamic_cast<WindowsMain*>(focus))
    if (auto talks = windows->GetDialogsByClass<ConversationWindow>(); !talks.empty())
      return talks.back()->DoBack();
  return AskFocus([](auto& screen) { return screen.DoBack(); });
}
bool Main::DoForward() {
  return AskFocus([](auto& screen) { return screen.DoForward(); });
}

engine::Component* Main::GetScreenFocus() {
  auto& root = GameData::instance();
  auto& windows = root.windowGenerator;
  // During a transition or a tutorial popup nobody has the focus, so both DoBack and DoForward
  // answer false.
  if (!windows || windows->HasDialogByClass<TransitionScreen>()) return nullptr;
  if (root.tutorialManager && root.tutorialManager->hasPopup()) return nullptr;
  auto* front = WindowInFront(*windows);
  // The interfaces of a dungeon or battle are windows too, but the keys belong to the screen
  // beneath them. When several screens are there at once, a battle comes before the dungeon, and
  // both before the town.
  if (front && !front->Is("DungeonUI") && !front->Is("BattleUI")) return front;
  auto* project = CurrentProject();
  if (!project) return nullptr;
  if (project->battle) return project->battle.get();
  if (project->dungeon) return project->dungeon.get();
  return project->instance.get();
}

void Main::ToggleTesting() {
  AppInfo::TESTING = !AppInfo::TESTING;
  Notify(AppInfo::TESTING ? "Testing Enabled" : "Testing Disabled");
}

}  // namespace stelmaran
