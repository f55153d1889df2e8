#pragma once
#include "engine/text/InputField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A window in which a hero gets a name. Its field takes only what a name may have, so never a blank.
class HeroNameForm : public WindowsMain {
 public:
  void DoStartWindow() override { nameTxt->Activate(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const std::string& currentName() const { return _currentName; }

 protected:
  void ShowForm(std::string_view titleLink, const std::string& name);  // the end of a set-up

  // Both tell the player why not.
  bool isTextInputDecent() const;  // not empty, and without a filtered word
  bool isTextInputValid() const;   // and no reserved name either

  virtual void DoChangeName() = 0;  // by the button or by Return
  virtual void OnNameTxtValueChanged();

  std::string _currentName;
  Ref<engine::InputField> nameTxt;

 private:
  void OnChangeBtn();
  void OnHelpBtn();
  void OnNameTxtEnter();

  Ref<Text> topperTxt;

  COMPONENT(HeroNameForm, WindowsMain, topperTxt, nameTxt, OnChangeBtn, OnHelpBtn, OnNameTxtValueChanged,
            OnNameTxtEnter)
};

}  // namespace stelmaran
