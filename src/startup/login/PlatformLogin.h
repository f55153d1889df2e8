#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace stelmaran {

// Signs the player in to the platform that the game runs on, before the game server hears of him. Each
// platform with accounts has its own; PlatformLoginHandler knows which one runs. A sign-in reports once, with
// a delay in seconds, and a cancelled one not at all.
class PlatformLogin : public engine::Mortal {
 public:
  // Whose identity goes to the server.
  enum Network : int {
    NETWORK_ANON = -1,
    NETWORK_GOOGLE = 1,
    NETWORK_GAME_CENTER,
    NETWORK_PEMBROLT = 4,
    NETWORK_STEAM = 7
  };
  static constexpr std::string_view GUEST = "guest";
  using Callback = std::function<void(float delay)>;

  virtual void Login(Callback completed, Callback failed);
  void CancelLogin() { loginCancelled = true; }

  // What the server hears. Empty: nothing.
  virtual std::string GetUserID() { return GetPlatformSpecificUserID(); }
  virtual std::string GetUserToken() { return GetPlatformSpecificUserToken(); }
  std::string GetUserName() const { return GetPlatformSpecificUsername(); }
  virtual bool ForceCharacterCreation() const { return true; }
  virtual std::string GetPlatformSpecificUserID() const = 0;
  virtual std::string GetPlatformSpecificUserToken() = 0;
  virtual std::string GetPlatformSpecificUsername() const = 0;
  virtual bool PlatformAllowGuestLogin() const = 0;
  virtual int GetPlatformSpecificNetwork() const = 0;

  int GetNetwork() const { return networks[size_t(network)]; }
  void SetNetwork(int index);  // of its networks
  int MoveToNextNetwork();     // stays at the last

  void SetStatus(bool success, std::string status);
  const std::string& GetStatus() const { return _status; }

  std::string errorMessage;         // for the player, when there is more to say than that it failed
  int serverErrorLoginAttempt = 0;  // requests left while the server is busy

  // ---- The game's own interface names these too, but nobody in the game calls them.
  bool GetSuccess() const { return _success; }

 protected:
  void OnLoginCompleted(float delay = 0) { Report(onLoginCompleted, delay); }
  void OnLoginFailed(float delay = 0) { Report(onLoginFailed, delay); }
  void Attempt(const std::function<void()>& step);  // where it throws, the login goes on without the platform
  std::vector<int> networks{NETWORK_ANON};          // the best first

 private:
  void Report(const Callback& callback, float delay);

  Callback onLoginCompleted, onLoginFailed;
  int network = 0;  // of `networks`
  bool loginCancelled = false, reported = false, _success = false;
  std::string _status;
};

// There is no sign-in with this platform's account.
class FacebookLogin {};

}  // namespace stelmaran
