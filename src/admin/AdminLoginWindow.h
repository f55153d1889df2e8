#pragma once
#include "admin/AdminBaseWindow.h"

namespace stelmaran {

// Asks an administrator for the console's password, which never leaves its field. The digest that the server
// last accepted on this device is tried once by itself.
class AdminLoginWindow : public AdminBaseWindow {
 public:
  static AdminLoginWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();
  void Enable() override;

 private:
  void OnValueChanged();
  void OnLoginBtn();
  void DoLogin();
  engine::Routine CheckAutoLogin();
  void LogInWith(const std::string& digest);

  Ref<InputField> passwordTxt;
  bool firstTime = true;
  COMPONENT(AdminLoginWindow, AdminBaseWindow, passwordTxt, OnValueChanged, OnLoginBtn, DoLogin)
};

}  // namespace stelmaran
