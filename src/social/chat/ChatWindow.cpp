#include "social/chat/ChatWindow.h"

#include "core/ErrorCode.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "net/areas/ChatDALC.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/chat/ChatMuteLogWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void ChatTab::Show(bool open, int unread, std::string_view color) {
  Get<Button>()->SetInteractable(!open);
  countBG->SetActive(unread > 0);
  countTxt->SetText(Util::colorString(Util::NumberFormat(unread), color));
}

ChatWindow* ChatWindow::New(WindowGenerator& windows) { return windows.OpenLoose<ChatWindow>(windows.CHAT); }

std::string_view ChatWindow::GetTabColor(int tab) {
  return tab == TAB_GLOBAL ? "#00FF00" : tab == TAB_GUILD ? "#F1D96D" : "#ffffff";
}

CharacterGuildData* ChatWindow::guild() {
  auto* hero = Character::Playing();
  return hero ? hero->guildData().get() : nullptr;
}

ChatBox* ChatWindow::GetPanel(int tab) const {
  if (tab == TAB_GLOBAL) return worldPanel.get();
  return tab == TAB_GUILD ? guildPanel.get() : nullptr;
}

int ChatWindow::GetPendingCount(int tab) const {
  return !GetPanel(tab) || (tab == TAB_GUILD && !guild()) ? 0 : GetPanel(tab)->pendingCount();
}

// ---- coming and going

void ChatWindow::LoadDetails() {
  GuildDALC::instance().AddEventListener(GuildDALC::CHAT_MESSAGE, this, &ChatWindow::OnGuildMessage);
  ChatDALC::instance().AddEventListener(ChatDALC::CHAT_MESSAGE, this, &ChatWindow::OnGlobalMessage);
  moderatorBtn->SetActive(Character::Playing() && Character::Playing()->moderator);
  worldPanel->Create();
  guildPanel->Create();
  SCROLL_IN_START.Add(this, &ChatWindow::OnScrollInStart);
  CreateWindow({.scroll = false, .stayUp = true});
  SetTab(TAB_GLOBAL);
  Park();
}

void ChatWindow::OnScrollInStart(WindowsMain*) {
  panel->SetActive(true);
  DoUpdate();
}

void ChatWindow::DoStartWindow() {
  SetTab(currentTab);
  if (!windows().IsCovered(*this)) GetPanel(currentTab)->TakeKeyboard();
}

void ChatWindow::Park() {
  bg->SetActive(false);
  panel->SetActive(false);
  worldPanel->shown = guildPanel->shown = false;
}

void ChatWindow::DoDestroy() {
  Park();
  InvokeDestroyedWithoutDestroying();
}

// ---- tabs

void ChatWindow::SetTab(int tab) {
  currentTab = tab;
  for (int each : {TAB_GLOBAL, TAB_GUILD}) {
    ChatBox& box = *GetPanel(each);
    box.object()->SetActive(each == tab);
    box.shown = each == tab && isShown();
    if (box.shown) box.UpdateText();
  }
  UpdatePending();
}

void ChatWindow::OnTabButtonClicked(int tab) {
  if (tab == TAB_GUILD && !guild()) return windows().ShowErrorCode(ErrorCode::NOT_IN_A_GUILD);
  SetTab(tab);
  GetPanel(tab)->TakeKeyboard();
}

void ChatWindow::DoUpdate() {
  guildPanel->DoUpdate();
  UpdatePending();
}

void ChatWindow::UpdatePending() {
  for (int tab : {TAB_GLOBAL, TAB_GUILD})
    (tab == TAB_GLOBAL ? worldTab : guildTab)
        ->Show(tab == currentTab, GetPendingCount(tab), GetTabColor(tab));
  CHANGE.Raise();
}

void ChatWindow::OnGlobalMessage(const DALCEvent& event) {
  auto* hero = Character::Playing();
  if (!hero || !hero->chatEnabled()) return;
  worldPanel->ParseMessage(event.serverObject);
  PlaySound("message");
  UpdatePending();
}

void ChatWindow::OnGuildMessage(const DALCEvent& event) {
  if (!guild()) return SetTab(TAB_GLOBAL);
  guildPanel->ParseMessage(event.serverObject);
  PlaySound("messageguild");
  UpdatePending();
}

void ChatWindow::OnModeratorBtn() { windows().NewChatMuteLogWindow(0, WindowPlace(object(), layer)); }

}  // namespace stelmaran
