#pragma once
#include "core/CoroutineTimer.h"
#include "net/ServerExtensionBehavior.h"
#include "startup/LoadingWindow.h"

namespace stelmaran {

class GameBackground;
class WindowGenerator;

// What all stages of the way into the game share. Each stage is built on the one that it leads to:
// Main starts, ServerConnection finds the server, AccountLogin the player, and GameEntry brings the hero into
// the world.
class StartStage : public ServerExtensionBehavior {
 public:
  // The loading window says what the player waits for. It neither nests nor counts.
  void ShowLoading(const std::string& text = "");    // without a text it keeps the one it has
  void UpdateLoading(const std::string& text = "");  // shows it with that text, or with none
  void HideLoading();
  bool isLoading() const { return loadingWindow && loadingWindow->visible; }
  void ShowProgress(float done, const std::string& text);  // a part of the whole way, from 0 to 1

  void AddBreadcrumb(std::string_view step);  // for crash and error reports

  // The title behind logins and hero selection, until the first scene of the game is there.
  bool HasBackground() const { return bool(BACKGROUND); }
  void ShowBackground();
  void HideBackground();
  void DestroyBackground();  // the sky behind it

  engine::Ref<CoroutineTimer> coroutineTimer;

 protected:
  // How much of the whole way lies behind when a step begins, by the time that each takes.
  struct Way {
    static constexpr float CONNECTION = 0.02f, VERSION = 0.04f, SERVERS = 0.08f, CONNECT = 0.15f,
                           GUEST = 0.2f, ACCOUNT = 0.25f, GAME_DATA = 0.3f, ASSETS = 0.35f, DOCUMENTS = 0.45f,
                           BOOKS = 0.5f, HERO = 1;
  };

  static WindowGenerator& windows();
  // A message whose button is the only way on, so the back key takes it, too.
  static void Confirm(const std::string& title, const std::string& text, const std::string& button,
                      std::function<void()> goOn);
  // Ends a measured phase and tells the publisher how long it took.
  static void SendLoadingEnds(const std::string& phase);

  engine::Ref<LoadingWindow> loadingWindow;
  engine::Ref<GameBackground> BACKGROUND;
  engine::Ref<engine::Object> background;  // the sky behind it, which is the first picture

  COMPONENT(StartStage, ServerExtensionBehavior, (coroutineTimer, "coroutineTimer?"),
            (loadingWindow, "loadingWindow?"), (background, "background?"))
};

}  // namespace stelmaran
