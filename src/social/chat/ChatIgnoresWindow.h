#pragma once
#include "engine/ui/list/List.h"
#include "social/model/ChatData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct ChatIgnoreRow : engine::ViewsHolder {
  Ref<Text> nameTxt;
  MEMBERS(ChatIgnoreRow, (nameTxt, "NameTxt"))
};

class ChatIgnoresList : public engine::List<ChatPlayerData, ChatIgnoreRow> {
  void UpdateViewsHolder(ChatIgnoreRow& row) override;
  COMPONENT(ChatIgnoresList, List)
};

// Whom the hero ignores. A row opens the profile, where that can be ended.
class ChatIgnoresWindow : public WindowsMain {
 public:
  static ChatIgnoresWindow* New(WindowGenerator& windows, WindowPlace place = {});
  void LoadDetails();

 private:
  void CreateList();
  void OnRowBtn(Object* button);

  Ref<ChatIgnoresList> chatIgnoreList;
  Ref<Object> emptyTxt;
  COMPONENT(ChatIgnoresWindow, WindowsMain, chatIgnoreList, emptyTxt, OnRowBtn)
};

}  // namespace stelmaran
