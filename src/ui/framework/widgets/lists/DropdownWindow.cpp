#include "ui/framework/widgets/lists/DropdownWindow.h"

#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DropdownWindow* WindowGenerator::NewDropdownWindow(const std::string& title, Object* dialogParent,
                                                   int layer) {
  return Open<DropdownWindow>(DROPDOWN, {dialogParent, {}, layer}, title);
}
ArmoryDropdownWindow* WindowGenerator::NewArmoryDropdownWindow(const std::string& title,
                                                               const std::string& desc, Object* dialogParent,
                                                               int layer) {
  return Open<ArmoryDropdownWindow>(DROPDOWN, {dialogParent, {}, layer}, title, desc);
}

void DropdownWindow::LoadDetails(const std::string& title) {
  if (!title.empty()) UITitle->SetText(title);
  CreateWindow();
}

void DropdownWindow::Offer(Object* opener, const std::vector<MyDropdownItemModel>& choices, int selected,
                           DropdownList::OnClick onChosen) {
  list->StartList(nullptr, selected,
                  [this, then = WhileAlive(opener, std::move(onChosen))](const MyDropdownItemModel& choice) {
                    OnClose();
                    then(choice);
                  });
  std::vector<std::shared_ptr<MyDropdownItemModel>> rows;
  for (auto& choice : choices) rows.push_back(std::make_shared<MyDropdownItemModel>(choice));
  list->Data.InsertAtEnd(rows);
}

void ArmoryDropdownWindow::LoadDetails(const std::string& title, const std::string& desc) {
  if (!desc.empty()) messageTxt->SetText(desc);
  DropdownWindow::LoadDetails(title);
}

}  // namespace stelmaran
