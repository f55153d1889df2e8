#pragma once
#include "engine/core/Math.h"
#include "startup/ServerConnection.h"

namespace engine {
class Camera;
class Scene;
}  // namespace engine

namespace stelmaran {

class GameDispatcher;

// The behaviour of the start scene, which is loaded at the launch and again after each session. It brings up
// the game's services, hears the keys, and ends the session.
class Main : public ServerConnection {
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
  engine::Ref<GameDispatcher> DISPATCHER;
  engine::Ref<engine::Camera> mainCamera, uiCamera;
  engine::Ref<engine::Camera> entitiesCamera;  // of a battle window that shows its entities

  // The keys, for the screen that has the focus; false when it has no use for them now.
  static bool DoBack();
  static bool DoForward();
  static engine::Component* GetScreenFocus();
  static void ToggleTesting();

  // Once the server has agreed, the start begins anew: with `relog` as the same player, with `reloadXMLfiles`
  // with new game data.
  void Logout(bool relog, bool reloadXMLfiles);
  // The session is over: keeps the reason for the next one and starts it. The first reason counts.
  void OnConnectionClosed(const std::string& error, bool relog, const std::string& serverInstanceID,
                          int duelCharID, int brawlIndex);
  // What the former session has left to do is done.
  static void ClearDuelCharID();
  static void ClearBrawlIndex();

  static void ReloadScene();
  static engine::Scene* GetFirstInactiveScene();  // else "Login", if that is loaded

 protected:
  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnFocusChanged(bool) override { StayAwake(); }
  void OnPauseChanged(bool) override { StayAwake(); }

 private:
  engine::Routine StartUp();
  engine::Routine AsyncLoadScenes();
  void InitServices();
  void ShowReconnect();
  void OnConnectionClosedEvent();
  void OnLogout(const DALCEvent& event);
  static void StayAwake();

  bool relogs = false, reloads = false;  // once the server has agreed to the logout
  engine::Ref<engine::Object> currencyCreditsTile, currencyGoldTile, currencyEnergyTile, currencyTicketsTile;

  COMPONENT(Main, ServerConnection, (currencyCreditsTile, "currencyCreditsTile?"),
            (currencyGoldTile, "currencyGoldTile?"), (currencyEnergyTile, "currencyEnergyTile?"),
            (currencyTicketsTile, "currencyTicketsTile?"))
};

}  // namespace stelmaran
