#pragma once
#include "ui/framework/WindowsMain.h"
#include "ui/framework/widgets/DropdownList.h"

namespace stelmaran {

// A choice from a list. Its opener starts the list, fills it, and closes the window when the player has
// chosen:
//   auto* window = windows.NewDropdownWindow(Language::GetString("ui_sort"));
//   window->list->StartList(object(), sortBy, [=](auto& choice) { SetSort(choice.id), window->OnClose(); });
//   window->list->Data.InsertAtEnd(choices);
class DropdownWindow : public WindowsMain {
 public:
  void LoadDetails(const std::string& title);
  Ref<DropdownList> list;

 private:
  Ref<Text> UITitle;
  COMPONENT(DropdownWindow, WindowsMain, list, UITitle)
};

// With a line that explains the choice.
class ArmoryDropdownWindow : public DropdownWindow {
 public:
  void LoadDetails(const std::string& title, const std::string& desc);

 private:
  Ref<Text> messageTxt;
  COMPONENT(ArmoryDropdownWindow, DropdownWindow, messageTxt)
};

}  // namespace stelmaran
