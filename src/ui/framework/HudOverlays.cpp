/*
 * Creates the notification, menu, battle and chat overlays through Current::windows() and keeps
 * Refs to the two tile bars, so that a second Show call does nothing while the bar is there. The
 * parent of the chat bar can be named before or after the bar exists, as it is stored and applied
 * on either path. Conversations are looked up by player before a new window opens, and
 * UpdateRestrictions passes a change of unlocked features on to the tiles.
 */
#include "ui/framework/HudOverlays.h"

#include "data/VariableBook.h"
#include "session/Project.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/ConversationWindow.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/TileBar.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/MenuInterface.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "ui/menu/MenuInterfaceChatTile.h"
#include "ui/menu/tutorial/TutorialManager.h"

namespace stelmaran {

GameNotification* HudOverlays::AddNotificationObject() {
  return Current::windows().MakeOverlay<GameNotification>(WindowCatalogue::GAME);
}
MenuInterface* HudOverlays::AddMenuInterface() {
  // Null goes back to the caller, who has to check it; details are loaded only on a real menu.
  auto* menu = Current::windows().MakeOverlay<MenuInterface>(WindowCatalogue::MENU);
  if (menu) menu->LoadDetails();
  return menu;
}

// ---- battle

void HudOverlays::ShowBattleUI() {
  // A bar that is already there gives null here too, so both cases leave by the same return.
  auto* bar = battleTiles ? nullptr : Current::windows().MakeOverlay<BattleTiles>(WindowCatalogue::BATTLE);
  if (!bar) return;
  battleTiles = bar->object();
  Current::windows().CONTAINER->AddToLayer(bar->object(), GameContainer::LAYER_UI, {false, false, false});
  bar->LoadDetails();
  Current::windows().UpdateDialogUI();
}
void HudOverlays::HideBattleUI() {
  if (battleTiles) battleTiles->Destroy();
}

// ---- chat

void HudOverlays::ShowChatUI() {
  auto* bar = chatTiles ? nullptr : Current::windows().MakeOverlay<ChatTiles>(WindowCatalogue::CHAT);
  if (!bar) return;
  chatTiles = bar->object();
  // The menu may not have named a place yet; SetChatUIDefaultParent then moves the bar later.
  if (chatTileParent) chatTiles->SetParent(chatTileParent.get());
  // Local values count from the parent, so they are set after it.
  chatTiles->SetLocalPosition({});
  chatTiles->SetLocalScale(0.9f);
  bar->LoadDetails();
  Current::windows().UpdateDialogUI();
}
void HudOverlays::HideChatUI() {
  if (chatTiles) chatTiles->Destroy();
}
// Of the whole bar: a tile that is locked stays hidden.
void HudOverlays::SetChatUIVisibility(bool visible) {
  if (chatTiles) chatTiles->SetActive(visible);
}
void HudOverlays::SetChatUIDefaultParent(Object* parent) {
  chatTileParent = parent;
  if (!chatTiles) return;  // else the chat has opened to the hero only now
  chatTiles->SetParent(parent);
  chatTiles->SetLocalPosition({});
}
void HudOverlays::SetChatUIPosition(engine::Vector2 position) {
  chatPosition = position;
  if (chatTiles) chatTiles->SetPosition(position);
}
void HudOverlays::SetChatUISize(engine::Vector2 size) {
  chatSize = size;
  if (chatTiles) chatTiles->SetSizeDelta(size);
}

void HudOverlays::ShowChat(ChatWindow& chat, int layer) {
  chat.ForceScrollDown(true, chat.bg.get());
  Current::windows().Push(&chat, layer);
}
void HudOverlays::UpdateChatWindow() {
  if (auto* chat = Current::windows().GetDialogByClass<ChatWindow>()) chat->DoUpdate();
}

Conversation& HudOverlays::ShowConversation(int charID, const std::string& name) {
  auto& conversation = Character::Playing()->conversationWith(charID, name);
  auto& tutorial = GameData::instance().tutorialManager;
  // The caller gets the conversation even if no window opens.
  if (VariableBook::GameRequirementMet(GameRequirement::TYPE_CHAT) && !(tutorial && tutorial->hasPopup()))
    OpenConversation(conversation);
  return conversation;
}
ConversationWindow* HudOverlays::OpenConversation(Conversation& conversation) {
  // Empty Refs are skipped. The player's charID decides, not the identity of the Conversation
  // object.
  for (auto& open : conversationsWindow)
    if (open && open->conversation().charID == conversation.charID) return open.get();
  return Current::windows().NewConversationWindow(conversation, GameContainer::LAYER_CHAT_WINDOWS);
}

void HudOverlays::UpdateRestrictions() {
  auto& project = GameData::instance().PROJECT;
  // In a dungeon the chat tiles keep their state, while the auto pilot tile is refreshed there
  // too.
  if (chatTiles && !(project && project->dungeon))
    for (auto* tile : chatTiles->GetAllBelow<MenuInterfaceChatTile>(true)) tile->DoUpdate();
  if (auto* tile = GetBattleUI<MenuInterfaceAutoPilotTile>()) tile->DoUpdate();
}

}  // namespace stelmaran
