#pragma once
#include "engine/text/InputField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class Main;

// A window with an e-mail address and passwords to type. Tab leads from field to field, Return sends them
// off.
class EmailForm : public WindowsMain {
 public:
  void SetMain(Main* start);
  const std::string& GetEmail() const { return emailTxt->text(); }
  void DoStartWindow() override;

  Ref<engine::InputField> emailTxt;

 protected:
  // The first rule that holds is told to the player, whom the message then leads back to the field.
  struct Rule {
    bool broken;
    std::string_view message;  // its link
    Ref<engine::InputField> field;
  };
  bool Refuses(std::initializer_list<Rule> rules);

  void OnFrame() override;

  Ref<Main> main;
  std::vector<Ref<engine::InputField>> fields;  // in the order of the Tab key; the layout names them

 private:
  void OnEmailTxtValueChanged();

  COMPONENT(EmailForm, WindowsMain, emailTxt, fields, OnEmailTxtValueChanged)
};

}  // namespace stelmaran
