#pragma once
#include "core/CoroutineTimer.h"
#include "engine/core/Math.h"
#include "net/ServerExtension.h"
#include "net/ServerExtensionBehavior.h"
#include "startup/LoadingWindow.h"

namespace engine {
class Camera;
class Scene;
}  // namespace engine

namespace stelmaran {

class AccountLogin;
class GameBackground;
class GameDispatcher;
class InstanceInterface;
class PaymentUtilityBehaviour;

// The behaviour of the start scene, which is loaded at the launch and again after each session. It leads the
// player into the game, hears the keys, and ends the session.
class Main : public ServerExtensionBehavior {
 public:
  // The stage of 800 × 480, stretched along the axis in which the screen is relatively longer. As of the last
  // start.
  static constexpr engine::Rect DEFAULT_BOUNDS{0, 0, 800, 480};
  static constexpr engine::Vector2 DEFAULT_CENTER{400, 240};
  static inline engine::Rect BOUNDS;
  static inline engine::Vector2 CENTER;
  static inline float STAGE_SCALE = 1, SCREEN_SCALE = 1, BORDER_SCALE = 1, WIDTH_SCALE = 1, HEIGHT_SCALE = 1;
  static constexpr int FPS_TARGET = 30;  // in which map walking counts its steps
  static void UpdateBounds();

  bool ACTIVE = true;  // sounds play only while it is
  engine::Ref<CoroutineTimer> coroutineTimer;
  engine::Ref<GameDispatcher> DISPATCHER;
  engine::Ref<engine::Camera> mainCamera, uiCamera;
  engine::Ref<engine::Camera> entitiesCamera;  // of a battle window that shows its entities

  // The loading window says what the player waits for. It neither nests nor counts.
  engine::Ref<LoadingWindow> loadingWindow;
  void ShowLoading(const std::string& text = "");    // without a text it keeps the one it has
  void UpdateLoading(const std::string& text = "");  // shows it with that text, or with none
  void HideLoading();
  bool isLoading() const { return loadingWindow && loadingWindow->visible; }

  // The title behind logins and hero selection, until the first scene of the game is there.
  bool HasBackground() const { return bool(BACKGROUND); }
  void ShowBackground();
  void HideBackground();
  void DestroyBackground();  // the sky behind it

  // What only some platforms need in the scene.
  void EnableSteamManager(bool enable);
  void CreatePurchaseBehaviourCallback();
  engine::Ref<PaymentUtilityBehaviour> paymentUtilityBehaviour;

  // What the player has typed into the windows of e-mail accounts.
  engine::Ref<AccountLogin> accountLogin;  // who logs him in
  void DoLoginEmail(const std::string& email, const std::string& digest);
  void DoCreateEmailUser(const std::string& email, const std::string& password);

  // The last steps into the game, and what the game asks for when it is there.
  void ContinueToTown();                      // with the hero that the game state has
  void InitCurrencies();                      // their tiles show, and follow the hero
  void ReCheckAdsAvailability();              // in ten seconds, unless that is planned already

  // The keys, for the screen that has the focus; false when it has no use for them now.
  static bool DoBack();
  static bool DoForward();
  static engine::Component* GetScreenFocus();
  static void ToggleTesting();

  static void AddBreadcrumb(std::string_view step);  // for crash and error reports

  // Once the server has agreed, the start begins anew.
  struct NextStart {
    bool relog = false;           // as the same player
    bool reloadXMLfiles = false;  // with new game data
  };
  void Logout(NextStart next);
  // The session is over: keeps the reason for the next one and starts it. The first reason counts.
  void OnConnectionClosed(const ServerExtension::Ending& ending);
  // What the former session has left to do is done.
  static void ClearDuelCharID();
  static void ClearBrawlIndex();

  static void ReloadScene();

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void OnCharacterChecked() { ContinueToTown(); }
  InstanceInterface* AddInstanceInterface();      // over no map
  static engine::Scene* GetFirstInactiveScene();  // else "Login", if that is loaded

 protected:
  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnFocusChanged(bool) override { StayAwake(); }
  void OnPauseChanged(bool) override { StayAwake(); }

 private:
  // The way into the game.
  engine::Routine StartUp();
  engine::Routine AsyncLoadScenes();
  void InitServices();
  void InitServer();
  engine::Routine ContinueInitialization();
  engine::Routine InitLibraries();
  engine::Routine ShowLogos();
  void CheckArmory();

  void OnConnectionClosedEvent();
  static void StayAwake();

  CoroutineTimer::Handle adReCheckTimer = 0;
  engine::RoutineHandle entering;     // waits for the first place
  engine::Ref<engine::Text> version;  // of this build, until the town
  engine::Ref<GameBackground> BACKGROUND;
  engine::Ref<engine::Object> background;    // the sky behind it, which is the first picture
  engine::Ref<engine::Object> steamManager;  // in the start scene of a build for Steam
  engine::Ref<engine::Object> currencyCreditsTile, currencyGoldTile, currencyEnergyTile, currencyTicketsTile;

  COMPONENT(Main, ServerExtensionBehavior, (coroutineTimer, "coroutineTimer?"),
            (loadingWindow, "loadingWindow?"), (version, "version?"), (background, "background?"),
            (steamManager, "steamManager?"), (currencyCreditsTile, "currencyCreditsTile?"),
            (currencyGoldTile, "currencyGoldTile?"), (currencyEnergyTile, "currencyEnergyTile?"),
            (currencyTicketsTile, "currencyTicketsTile?"), CheckArmory)
};

}  // namespace stelmaran
