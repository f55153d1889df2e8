#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class Main;
class CharacterCreateWindow;
class CharacterLoginEmailNewUserWindow;
class CharacterLoginEmailWindow;

// Opens and closes the windows of e-mail accounts in turn. Theirs is the start scene before there is a game,
// so they are on no stack.
class LogInManager : public engine::Component {
 public:
  void SetMain(Main* start);  // who logs in for the windows

  void CreateLogin();
  void CloseLogin(bool toNextScene);
  std::string GetEmail() const;  // as it stands in the login window
  void CreateUserCreation();
  void CloseUserCreation();

  // Around each request: one at a time. After an error, which shows already, the player types again.
  void OnLoginAttempt() { SwitchLogin(false); }
  void OnLoginError();
  void OnCreationAttempt() { SwitchCreation(false); }
  void OnCreationError();

 protected:
  void OnCreated() override;

 private:
  void SwitchLogin(bool on);
  void SwitchCreation(bool on);

  engine::Ref<Main> main;
  engine::Ref<CharacterLoginEmailWindow> loginWindow;
  engine::Ref<CharacterLoginEmailNewUserWindow> newUserWindow;
  engine::Ref<CharacterCreateWindow> userCreationWindow;

  COMPONENT(LogInManager, Component)
};

}  // namespace stelmaran
