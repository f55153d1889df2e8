#pragma once
#include "startup/GameEntry.h"

namespace stelmaran {

// Finds out who plays: by the platform's account, or by e-mail and password.
class AccountLogin : public GameEntry {
 public:
  void InitLoginProcess();

 protected:
  void OnRemoteLoginSuccess(const ServerObject& reply);

 private:
  void OnLoginPlatform(const DALCEvent& event);

  COMPONENT(AccountLogin, GameEntry)
};

}  // namespace stelmaran
