#include "social/chat/ChatMuteLogWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/ChatDALC.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void ChatMuteLogList::UpdateViewsHolder(ChatMuteLogRow& row) {
  const ChatMuteLogData& mute = *Data[row.itemIndex];
  row.date->SetText(mute.date ? Util::dateFormat(*mute.date) : "");
  row.character->SetText(Util::Literal(mute.characterName));
  row.moderator->SetText(Util::Literal(mute.moderatorName));
  row.duration->SetText(
      Util::colorString(Util::TimeFormatShort(mute.duration), fmt::format("#{:06X}", mute.severityColor())));
  row.reason->SetText(VariableBook::GetChatMuteReason(mute.reason));
}

ChatMuteLogWindow* ChatMuteLogWindow::New(WindowGenerator& windows, int charID, WindowPlace place) {
  return windows.Open<ChatMuteLogWindow>(windows.CHAT, place, charID);
}

void ChatMuteLogWindow::LoadDetails(int player) {
  charID = player;
  limitTxt->SetText(std::to_string(DEFAULT_LIMIT));
  chatMuteLogList->Start();
  DoLoadList();
  CreateWindow();
}

void ChatMuteLogWindow::DoLoadList() {
  chatMuteLogList->ClearList();
  SetLoading(true);
  auto fill = [this](const ServerObject& reply) {
    ChatMuteLogList::Rows rows;
    for (auto& mute : ChatMuteLogData::listFromServerObject(reply))
      rows.push_back(std::make_shared<ChatMuteLogData>(mute));
    chatMuteLogList->SetItems(std::move(rows));
    SetLoading(false);
  };
  Ask(ChatDALC::instance().doMuteLogList(charID, std::max(0, std::atoi(limitTxt->text().c_str()))), fill,
      {.refused = [this](auto&) { SetLoading(false); }, .loading = false});
}

void ChatMuteLogWindow::SetLoading(bool loading) {
  Util::SetButton(refreshBtn.get(), !loading);
  loadingIcon->SetActive(loading);
  emptyTxt->SetActive(!loading && chatMuteLogList->Data.Count() == 0);
}

void ChatMuteLogWindow::OnRefreshBtn() { DoLoadList(); }

void ChatMuteLogWindow::OnRowBtn(Object* button) {
  int id = chatMuteLogList->Data[chatMuteLogList->HolderOf(button)->itemIndex]->id;
  Disable();
  Ask(ChatDALC::instance().doMuteLogText(id), [this](auto& reply) { ShowLog(reply); });
}

void ChatMuteLogWindow::ShowLog(const ServerObject& reply) {
  Enable();
  auto log = AppInfo::IsWeb() ? Util::Base64Decode(reply.GetText(Keys::CHAT_LOG))
                              : Util::UncompressString(reply.GetBytes(Keys::CHAT_LOG));
  windows().NewTextWindow(Language::GetString(LanguageLink::CHAT_LOG), Util::ConvertFlashHTML(log),
                          WindowPlace(object(), layer));
}

}  // namespace stelmaran
