#include "social/chat/ChatPlayerWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/ChatDALC.h"
#include "session/Project.h"
#include "social/chat/ChatMuteLogWindow.h"
#include "social/chat/ConversationWindow.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

ChatPlayerWindow* ChatPlayerWindow::New(WindowGenerator& windows, const ChatSpeaker& speaker,
                                        WindowPlace place) {
  return windows.Open<ChatPlayerWindow>(windows.CHAT, place, speaker);
}

std::vector<int> ChatPlayerWindow::AllowedSeconds() {
  auto allowed = VariableBook::Get().chatMuteSeconds;
  if (!Character::Playing()->admin)
    std::erase_if(allowed,
                  [](int seconds) { return seconds > VariableBook::Get().chatMuteSecondsModeratorLimit; });
  return allowed;
}

void ChatPlayerWindow::LoadDetails(const ChatSpeaker& speaker) {
  charID = speaker.charID;
  name = speaker.name;
  log = speaker.log;
  topperTxt->SetText(Util::Literal(name));
  if (auto allowed = AllowedSeconds(); !allowed.empty()) selectedSeconds = allowed.front();
  ShowChoices();
  ShowState(0, false);
  DoPlayerInfo();
  CreateWindow();
}

void ChatPlayerWindow::DoPlayerInfo() {
  auto show = [this](const ServerObject& reply) {
    ShowState(reply.GetInt(Keys::CHARACTER_CHAT_MUTES), reply.GetBool(Keys::CHARACTER_CHAT_MUTED));
  };
  Ask(ChatDALC::instance().doPlayerInfo(charID), show, {.loading = false});
}

void ChatPlayerWindow::ShowState(int mutes, bool muted) {
  mutesBtn->object()->GetBelow<Text>()->SetText(
      Language::GetString(LanguageLink::CHAT_PREVIOUS_MUTES, {Util::NumberFormat(mutes)}));
  Util::SetButton(muteBtn.get(), !muted);
  Util::SetButton(unmuteBtn.get(), muted);
}

// ---- muting

void ChatPlayerWindow::AwaitVerdict(Request request, const std::string& success) {
  Disable();
  Ask(std::move(request), [this, success](auto&) {
    Enable();
    DoPlayerInfo();
    windows().NewConfirmMessageWindow(
        {.title = Language::GetString(LanguageLink::UI_SUCCESS), .description = success, .layer = layer});
  });
}

void ChatPlayerWindow::OnMuteBtn() {
  AwaitVerdict(ChatDALC::instance().doMute(charID, selectedSeconds, selectedReason, log),
               Language::GetString(LanguageLink::CHAT_MUTE_SUCCESS,
                                   {Util::Literal(name), Util::TimeFormatShort(selectedSeconds)}));
}

void ChatPlayerWindow::OnUnmuteBtn() {
  AwaitVerdict(ChatDALC::instance().doUnmute(charID),
               Language::GetString(LanguageLink::CHAT_UNMUTE_SUCCESS, {Util::Literal(name)}));
}

// ---- for how long, and why

void ChatPlayerWindow::ShowChoices() {
  timeDropdown->GetBelow<Text>()->SetText(Util::TimeFormatShort(selectedSeconds));
  reasonDropdown->GetBelow<Text>()->SetText(VariableBook::GetChatMuteReason(selectedReason));
}

void ChatPlayerWindow::OnTimeDropdown() {
  std::vector<MyDropdownItemModel> durations;
  for (int seconds : AllowedSeconds()) durations.push_back({seconds, Util::TimeFormatShort(seconds)});
  Choose(Language::GetString(LanguageLink::UI_DURATION), durations, selectedSeconds, [this](auto& chosen) {
    selectedSeconds = chosen.id;
    ShowChoices();
  });
}

void ChatPlayerWindow::OnReasonDropdown() {
  std::vector<MyDropdownItemModel> reasons;
  for (int reason = 0; reason < std::ssize(VariableBook::Get().chatMuteReasons); ++reason)
    reasons.push_back({reason, VariableBook::GetChatMuteReason(reason)});
  Choose(Language::GetString(LanguageLink::UI_REASON), reasons, selectedReason, [this](auto& chosen) {
    selectedReason = chosen.id;
    ShowChoices();
  });
}

// ---- other windows

void ChatPlayerWindow::OnMessageBtn() { ConversationWindow::WriteTo(charID, name); }

void ChatPlayerWindow::OnViewBtn() { windows().ShowPlayer(charID, layer); }

void ChatPlayerWindow::OnMutesBtn() { windows().NewChatMuteLogWindow(charID, WindowPlace(object(), layer)); }

}  // namespace stelmaran
