#pragma once
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

// A choice from a list. Windows open it with Choose.
class DropdownWindow : public WindowsMain {
 public:
  static DropdownWindow* New(WindowGenerator& windows, const std::string& title, WindowPlace place = {});
  void LoadDetails(const std::string& title);
  // Fills the list, with the selected one in view, and closes when the player has chosen. The handler ends
  // with the opener.
  void Offer(Object* opener, const std::vector<MyDropdownItemModel>& choices, int selected,
             DropdownList::OnClick onChosen);
  Ref<DropdownList> list;

 private:
  Ref<Text> UITitle;
  COMPONENT(DropdownWindow, WindowsMain, list, UITitle)
};

// With a line that explains the choice.
class ArmoryDropdownWindow : public DropdownWindow {
 public:
  static ArmoryDropdownWindow* New(WindowGenerator& windows, const std::string& title,
                                   const std::string& desc, WindowPlace place = {});
  void LoadDetails(const std::string& title, const std::string& desc);

 private:
  Ref<Text> messageTxt;
  COMPONENT(ArmoryDropdownWindow, DropdownWindow, messageTxt)
};

}  // namespace stelmaran
