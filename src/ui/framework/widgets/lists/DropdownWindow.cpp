/*
 * Opens the two kinds of dropdown window and fills them with rows. New opens a window through
 * WindowGenerator with its texts, and Offer then supplies the choices and the handler. A pick
 * closes the window before the handler hears of it.
 */
#include "ui/framework/widgets/lists/DropdownWindow.h"

#include "social/chat/ChatWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

// The chat stays in view.
WindowPlace Above(WindowPlace place) {
  // Overwrites what the caller set: the window goes beside its parent only if that parent holds a
  // ChatWindow.
  place.besideParent = place.dialogParent && place.dialogParent->Get<ChatWindow>();
  return place;
}

}  // namespace

DropdownWindow* DropdownWindow::New(WindowGenerator& windows, const std::string& title, WindowPlace place) {
  return windows.Open<DropdownWindow>(windows.DROPDOWN, Above(place), title);
}
ArmoryDropdownWindow* ArmoryDropdownWindow::New(WindowGenerator& windows, const std::string& title,
                                                const std::string& desc, WindowPlace place) {
  return windows.Open<ArmoryDropdownWindow>(windows.DROPDOWN, Above(place), title, desc);
}

void DropdownWindow::LoadDetails(const std::string& title) {
  // An empty title leaves the text that is there.
  if (!title.empty()) UITitle->SetText(title);
  CreateWindow();
}

void DropdownWindow::Offer(Object* opener, const std::vector<MyDropdownItemModel>& choices, int selected,
                           DropdownList::OnClick onChosen) {
  GoWith(opener);
  list->StartList(nullptr, selected,
                  [this, then = WhileAlive(opener, std::move(onChosen))](const MyDropdownItemModel& choice) {
                    OnClose();
                    then(choice);
                  });
  std::vector<std::shared_ptr<MyDropdownItemModel>> rows;
  for (auto& choice : choices) rows.push_back(std::make_shared<MyDropdownItemModel>(choice));
  list->Data.InsertAtEnd(rows);
  // selected is an id, not an index: with ids 5, 7 and 9, a selected 7 scrolls to row 1. An id
  // that isn't among the choices leaves the scroll alone.
  if (auto chosen = std::ranges::find(choices, selected, &MyDropdownItemModel::id); chosen != choices.end())
    list->ScrollTo(int(chosen - choices.begin()), 0.5f, 0.5f);
}

void ArmoryDropdownWindow::LoadDetails(const std::string& title, const std::string& desc) {
  if (!desc.empty()) messageTxt->SetText(desc);
  DropdownWindow::LoadDetails(title);
}

}  // namespace stelmaran
