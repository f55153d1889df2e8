#pragma once
#include "engine/text/InputField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Asks for the name of a hero to invite; it stays open for the next. Its layout is based on
// "ui/social/InviteByName".
class InviteByNameWindow : public WindowsMain {
 public:
  void SetPlayerName(const std::string& nameAndHerotag);  // whole, though longer than a name may be

 protected:
  void CreateForm();
  void DoStartWindow() override;
  virtual void Invite(const std::string& /*name*/) {}

 private:
  void OnValueChanged();
  void OnInviteBtn();

  Ref<engine::InputField> playerNameTxt;
  COMPONENT(InviteByNameWindow, WindowsMain, playerNameTxt, OnValueChanged, OnInviteBtn)
};

}  // namespace stelmaran
