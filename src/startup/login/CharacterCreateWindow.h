#pragma once
#include "startup/login/EmailForm.h"

namespace stelmaran {

// A new e-mail account. Whoever leaves it comes back to the login.
class CharacterCreateWindow : public EmailForm {
 public:
  static CharacterCreateWindow* New(WindowGenerator& windows, const std::string& email);
  void LoadDetails(const std::string& email);
  void OnClose() override;
  void DoClose();

  Ref<Button> createBtn;

 protected:
  void OnFrame() override;

 private:
  void OnCreateBtn();
  void DoCreation();

  Ref<engine::InputField> passwordTxt, passwordReTxt;

  COMPONENT(CharacterCreateWindow, EmailForm, passwordTxt, passwordReTxt, createBtn, OnCreateBtn, DoCreation)
};

}  // namespace stelmaran
