#pragma once
#include "startup/GameEntry.h"

namespace stelmaran {

class PlatformLogin;

// Finds out who plays: by the account of the platform, or else by an e-mail address and a password.
class AccountLogin : public GameEntry {
 public:
  void InitLoginProcess();
  void DoLoginEmail(const std::string& email, const std::string& digest);
  void DoCreateEmailUser(const std::string& email, const std::string& password);  // as it was typed

 protected:
  void OnRemoteLoginSuccess(const ServerObject& reply);

 private:
  void DoPlatformLogin();
  void OnLoginCompleted();
  engine::Routine OnLoginFailed(float delay);
  void DoLoginAttempt();
  void OnLoginPlatform(const DALCEvent& event);
  void OpenEmailLogin();
  void OnLoginEmail(const DALCEvent& event);
  void OnCreateEmailUser(const DALCEvent& event);

  engine::Ref<PlatformLogin> platformLogin;  // none where players log in by e-mail
  CoroutineTimer::Handle cancelLogin = 0;

  COMPONENT(AccountLogin, GameEntry)
};

}  // namespace stelmaran
