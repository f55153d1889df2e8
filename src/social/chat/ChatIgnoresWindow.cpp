#include "social/chat/ChatIgnoresWindow.h"

#include "core/util/Literal.h"
#include "session/Project.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void ChatIgnoresList::UpdateViewsHolder(ChatIgnoreRow& row) {
  row.nameTxt->SetText(Util::Literal(Data[row.itemIndex]->name));
}

ChatIgnoresWindow* ChatIgnoresWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<ChatIgnoresWindow>(windows.CHAT, place);
}

void ChatIgnoresWindow::LoadDetails() {
  Character::Playing()->AddListener(CharacterEvent::CHAT_CHANGE, this, &ChatIgnoresWindow::CreateList);
  chatIgnoreList->Start();
  CreateList();
  CreateWindow();
}

void ChatIgnoresWindow::CreateList() {
  ChatIgnoresList::Rows rows;
  for (auto& player : Character::Playing()->chatIgnores())
    rows.push_back(std::make_shared<ChatPlayerData>(player));
  emptyTxt->SetActive(rows.empty());
  chatIgnoreList->SetItems(std::move(rows));
}

void ChatIgnoresWindow::OnRowBtn(Object* button) {
  windows().ShowPlayer(chatIgnoreList->Data[chatIgnoreList->HolderOf(button)->itemIndex]->charID);
}

}  // namespace stelmaran
