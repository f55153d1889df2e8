#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

namespace stelmaran {

// Shows a choice under its caption; its handler offers the others.
//   <object name="costDropdown" use="ui/events/DropdownField" do="OnCostDropdown"/>
class DropdownField : public engine::Component {
 public:
  void Show(const std::string& title, bool locked = false) {
    dropTxt->SetText(title);
    object()->Get<engine::Button>()->SetInteractable(!locked);
  }
  void Lock(const std::string& title = "") { Show(title, true); }  // there is nothing to choose

 private:
  engine::Ref<engine::Text> dropTxt;
  COMPONENT(DropdownField, Component, dropTxt)
};

}  // namespace stelmaran
