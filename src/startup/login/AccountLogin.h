#pragma once
#include "engine/motion/Routine.h"
#include "net/ServerObject.h"

namespace stelmaran {

class Main;
class PlatformLogin;

// Finds out who plays: by the account of the platform, or else by an e-mail address and a password.
class AccountLogin : public engine::Mortal {
 public:
  explicit AccountLogin(Main& main);

  engine::RoutineOf<ServerObject> InitLoginProcess();  // the reply that lets the player in
  // With what he has typed into the windows of e-mail accounts. Who is refused may try again.
  engine::Routine DoLoginEmail(std::string email, std::string digest);
  engine::Routine DoCreateEmailUser(std::string email, std::string password);

  bool firstTimeInitSharedObjectsObtained = true;  // false: the former client's settings could not be read

 private:
  engine::Routine TakeFormerSettings();
  engine::RoutineOf<ServerObject> DoPlatformLogin();
  engine::RoutineOf<bool> SignIn(PlatformLogin* platform);
  engine::RoutineOf<ServerObject> DoLoginAttempt(PlatformLogin* platform);
  engine::RoutineOf<ServerObject> OpenEmailLogin();

  Main& main;
  engine::Later<ServerObject> emailLogin;
};

}  // namespace stelmaran
