#pragma once
#include "engine/text/InputField.h"
#include "engine/ui/list/List.h"
#include "social/model/ChatMuteData.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

struct ChatMuteLogRow : engine::ViewsHolder {
  Ref<Text> date, character, moderator, duration, reason;
  MEMBERS(ChatMuteLogRow, (date, "DateTxt"), (character, "CharacterNameTxt"), (moderator, "ModeratorNameTxt"),
          (duration, "DurationTxt"), (reason, "ReasonTxt"))
};

class ChatMuteLogList : public engine::List<ChatMuteLogData, ChatMuteLogRow> {
  void UpdateViewsHolder(ChatMuteLogRow& row) override;
  COMPONENT(ChatMuteLogList, List)
};

// Who was muted, by whom and why. A row opens the chat as it stood then.
class ChatMuteLogWindow : public WindowsMain {
 public:
  static constexpr int DEFAULT_LIMIT = 50;
  // Of one player, or with 0 of all.
  static ChatMuteLogWindow* New(WindowGenerator& windows, int charID, WindowPlace place = {});
  void LoadDetails(int player);

 private:
  void DoLoadList();
  void SetLoading(bool loading);
  void OnRefreshBtn();
  void OnRowBtn(Object* button);
  void ShowLog(const ServerObject& reply);

  int charID = 0;
  Ref<ChatMuteLogList> chatMuteLogList;
  Ref<engine::InputField> limitTxt;
  Ref<Button> refreshBtn;
  Ref<Object> loadingIcon, emptyTxt;
  COMPONENT(ChatMuteLogWindow, WindowsMain, chatMuteLogList, limitTxt, refreshBtn, loadingIcon, emptyTxt,
            DoLoadList, OnRefreshBtn, OnRowBtn)
};

}  // namespace stelmaran
