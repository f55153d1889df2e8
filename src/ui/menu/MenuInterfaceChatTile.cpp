/*
 * Opens the chat from its tile and counts the unread messages on a badge. Create makes the window
 * at once but keeps it hidden, so that its changes can reach UpdateBadges before the player first
 * opens it. Toggle shows it, or asks for agreement first.
 */
#include "ui/menu/MenuInterfaceChatTile.h"

#include "core/util/Markup.h"
#include "data/VariableBook.h"
#include "data/language/AsianLanguageFontManager.h"
#include "device/PersistentPlayerData.h"
#include "social/chat/ChatAgreementWindow.h"
#include "social/chat/ChatWindow.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void MenuInterfaceChatTile::Create() {
  chatWindow = Current::windows().NewChatWindow();
  if (chatWindow) {
    chatWindow->bg->SetActive(false);
    chatWindow->CHANGE.Add(this, &MenuInterfaceChatTile::UpdateBadges);
  }
  // Comes last, when the window that UpdateBadges counts from is already there.
  FeatureTile::Create();
}

void MenuInterfaceChatTile::Toggle() {
  auto& agreed = Current::device().chatTosVerified;
  if (agreed && chatWindow) {
    Current::windows().ShowChat(*chatWindow, GameContainer::LAYER_CHAT_WINDOWS);
    return UpdateBadges();
  }
  if (auto* agreement = Current::windows().NewChatAgreementWindow(GameContainer::LAYER_CHAT_WINDOWS))
    agreement->SCROLL_OUT_START.Add(this, [this, &agreed](WindowsMain*) {
      // Bound to the stored setting, not to a copy, so it sees an answer given in the window.
      // Closing without agreeing leaves the chat shut.
      if (agreed) Toggle();
    });
}

void MenuInterfaceChatTile::UpdateBadges() {
  auto unread = [this](int tab, int limit) {
    return chatWindow ? std::min(chatWindow->GetPendingCount(tab), limit) : 0;
  };
  // Each tab is capped before they are added: 70 pending with a limit of 50, and 10 more in the
  // other tab, make 60.
  int guild = unread(ChatWindow::TAB_GUILD, VariableBook::Get().guildChatMessageLimit);
  int total = guild + unread(ChatWindow::TAB_GLOBAL, VariableBook::Get().worldChatMessageLimit);
  // A single unread guild message is enough to give the whole number the guild's colour.
  auto color = ChatWindow::GetTabColor(guild > 0 ? ChatWindow::TAB_GUILD : ChatWindow::TAB_GLOBAL);
  std::string silence = AsianLanguageManager::useFont ? ". . ." : "· · ·";
  badge->SetCount(total, total < 1 ? silence : Util::colorString(Util::NumberFormat(total), color));
}

}  // namespace stelmaran
