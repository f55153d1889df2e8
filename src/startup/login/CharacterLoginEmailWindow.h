#pragma once
#include "startup/login/EmailForm.h"

namespace stelmaran {

// The login by e-mail. It logs in by itself with what the device remembers of the last time.
class CharacterLoginEmailWindow : public EmailForm {
 public:
  static CharacterLoginEmailWindow* New(WindowGenerator& windows);
  void LoadDetails();
  void DoStartWindow() override;
  void DoClose(bool toNextScene);

  Ref<Button> loginBtn;
  Ref<engine::InputField> passwordTxt;

 private:
  void DoLogin();
  void Send(const std::string& email, const std::string& digest);

  COMPONENT(CharacterLoginEmailWindow, EmailForm, passwordTxt, loginBtn, DoLogin)
};

}  // namespace stelmaran
