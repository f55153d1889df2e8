#pragma once
#include "engine/text/Text.h"
#include "net/EventDispatcher.h"
#include "net/LinkClient.h"
#include "net/ServerExtensionBehavior.h"
#include "startup/LoadingWindow.h"
#include "ui/framework/CoroutineTimer.h"

namespace stelmaran {

// The behaviour of the start scene, which is loaded again for every session.
class Main : public ServerExtensionBehavior {
 public:
  // With a text it replaces the one that shows.
  void ShowLoading(const std::string& text = "");
  void HideLoading();

  // The picture behind the logins. It is there until the first scene of the game is.
  bool HasBackground() const { return bool(background); }
  void HideBackground();
  void Logout(bool relog, bool reloadServerFiles);

  // The session is over: keeps the reason for the next one and starts it. The first reason counts.
  void OnConnectionClosed(const std::string& error, bool relog, const std::string& serverInstanceID,
                          int duelCharID, int brawlIndex);

  engine::Ref<CoroutineTimer> coroutineTimer;

 protected:
  void OnCreated() override;
  void OnFirstFrame() override;

 private:
  // The road to the game, step by step.
  void ContinueInitialization();
  void DoConnectServer();
  void OnConnected(bool success);
  void DoServerLogin();
  void OnServerLogin(const ServerObject& data);
  void OnServerLoginError(const std::string& error);
  void DoLoadGameData();
  void OnGameData(const DALCEvent& event);
  void OnBooksLoaded();
  void OnBooksError();
  void OnServerClosed();

  void ShowReconnect();

  engine::Ref<LoadingWindow> loadingWindow;
  engine::Ref<engine::Text> serverTxt, errorTxt;
  engine::Ref<engine::Object> background;
  engine::Ref<engine::Object> reconnect;  // asks the player to try again, and says why

  COMPONENT(Main, ServerExtensionBehavior, (coroutineTimer, "coroutineTimer?"),
            (loadingWindow, "loadingWindow?"), (serverTxt, "serverTxt?"), (errorTxt, "errorTxt?"),
            (reconnect, "reconnect?"), (background, "background?"), ContinueInitialization)
};

}  // namespace stelmaran
