/*
 * Shows the rules of the chat and switches it on once they are accepted. Agreeing marks the device
 * and the hero, saves the hero's configuration and closes the window; with the box unticked an
 * error appears and nothing changes.
 */
#include "social/chat/ChatAgreementWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "net/areas/CharacterDALC.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ChatAgreementWindow* ChatAgreementWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<ChatAgreementWindow>(windows.CHAT, place);
}

void ChatAgreementWindow::LoadDetails() {
  contentTxt->SetText(Util::parseMultiLine(Language::GetString(LanguageLink::CHAT_TOS)));
  CreateWindow();
}

void ChatAgreementWindow::OnAgreeBtn() {
  if (!agreeCheckBox->isOn())
    return windows().ShowError(Language::GetString(LanguageLink::CHAT_TOS_AGREE_CHECKBOX_CONFIRM));
  Current::device().chatTosVerified = true;
  auto& hero = *Character::Playing();
  hero.chatEnabled = true;
  // The window closes without waiting for the save to finish.
  CharacterDALC::instance().doSaveConfig(hero).Forget();
  OnClose();
}

}  // namespace stelmaran
