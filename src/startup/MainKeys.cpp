// What the keys do outside of text fields.
#include "battle/Battle.h"
#include "core/D.h"
#include "core/LogManager.h"
#include "data/AppInfo.h"
#include "dungeon/Dungeon.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Clock.h"
#include "engine/text/InputField.h"
#include "net/Project.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/GameData.h"
#include "startup/Main.h"
#include "ui/framework/DialogBook.h"
#include "ui/framework/TransitionScreen.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/TutorialManager.h"
#include "world/town/Instance.h"

namespace stelmaran {

using engine::Input;

namespace {

Project* CurrentProject() { return GameData::instance().PROJECT.get(); }
Character* CurrentHero() { return CurrentProject() ? CurrentProject()->character.get() : nullptr; }

void Notify(const std::string& text) {
  if (auto* project = CurrentProject(); project && project->notification)
    project->notification->AddToQueue(0, "", 0, text);
}

void ToggleLogos() {
  auto& disabled = GameData::instance().SAVE_STATE->logosDisabled;
  disabled = !disabled;
  Notify(disabled ? "Game Logos Disabled" : "Game Logos Enabled");
}

void ReplayDialogs() {
  if (auto* hero = CurrentHero()) GameData::instance().SAVE_STATE->ClearDialogsSeen(hero->id);
}

void PrintMap() {
  if (auto* project = CurrentProject(); project && project->instance) D::Log(project->instance->PrintData());
}

struct StaffKey {
  const char* key;
  bool (*allowed)(bool admin, bool live);
  void (*act)();
};
constexpr StaffKey staffKeys[] = {
    {"F6", [](bool admin, bool live) { return admin || !live; }, ToggleLogos},
    {"F7", [](bool admin, bool live) { return admin || !live; }, Main::ToggleTesting},
    {"F10", [](bool admin, bool) { return admin; }, PrintMap},
    {"F12", [](bool admin, bool live) { return admin && !live; }, ReplayDialogs},
};

bool IsAnyReleased(std::initializer_list<const char*> keys) {
  return std::ranges::any_of(keys, [](auto key) { return Input::IsKeyReleased(key); });
}

// The screens answer by operations of the same name. One that is still without them doesn't use the key.
template <class Screen>
std::optional<bool> Back(engine::Component* focus) {
  auto* screen = dynamic_cast<Screen*>(focus);
  if (!screen) return {};
  if constexpr (requires { screen->DoBack(); }) return screen->DoBack();
  return false;
}
template <class Screen>
std::optional<bool> Forward(engine::Component* focus) {
  auto* screen = dynamic_cast<Screen*>(focus);
  if (!screen) return {};
  if constexpr (requires { screen->DoForward(); }) return screen->DoForward();
  return false;
}

using Answer = std::optional<bool> (*)(engine::Component*);
bool Ask(std::initializer_list<Answer> screens) try {
  auto* focus = Main::GetScreenFocus();
  for (auto ask : screens)
    if (auto used = ask(focus)) return *used;
  return false;
} catch (const std::exception& error) {
  D::LogException("A key", error);
  return false;
}

}  // namespace

void Main::OnFrame() {
  LogManager::Instance().Update(engine::Clock::RealNow());
  auto* selected = engine::Pointers::Selected();
  bool types = selected && selected->Get<engine::InputField>();
  if (!types && (AppInfo::allowKeycodes() || AppInfo::IsMobile()) && IsAnyReleased({"Escape", "Backspace"}))
    DoBack();
  if (!types && AppInfo::allowKeycodes() && IsAnyReleased({"Space", "Return", "Keypad Enter"})) DoForward();

  bool admin = CurrentHero() && CurrentHero()->admin;
  for (auto& [key, allowed, act] : staffKeys)
    if (Input::IsKeyReleased(key) && allowed(admin, AppInfo::live())) act();
}

bool Main::DoBack() { return Ask({Back<WindowsMain>, Back<Battle>, Back<Dungeon>, Back<Instance>}); }
bool Main::DoForward() {
  return Ask({Forward<WindowsMain>, Forward<Battle>, Forward<Dungeon>, Forward<Instance>});
}

engine::Component* Main::GetScreenFocus() {
  auto& root = GameData::instance();
  auto& windows = root.windowGenerator;
  if (!windows || windows->HasDialogByClass<TransitionScreen>()) return nullptr;
  if (root.tutorialManager && root.tutorialManager->hasPopup()) return nullptr;
  auto* top = windows->GetLastDialog();
  if (top && !top->Is("DungeonUI") && !top->Is("BattleUI")) return top;
  if (windows->chatVisible) return windows->GetDialogByClass("ChatWindow");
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
