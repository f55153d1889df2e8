#include "ui/framework/HudOverlays.h"

#include "data/VariableBook.h"
#include "engine/scene/Layout.h"
#include "net/Project.h"
#include "startup/GameData.h"
#include "ui/framework/MainUIButton.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/GameNotification.h"
#include "ui/menu/MenuInterface.h"
#include "ui/menu/MenuInterfaceAutoPilotTile.h"
#include "ui/menu/TutorialManager.h"

namespace stelmaran {

namespace {

WindowGenerator& Generator() { return *GameData::instance().windowGenerator; }

template <class Overlay>
Overlay* Make(const char* name) {
  return Object::New(name, Generator().canvas.get())->Add<Overlay>();
}

Object* OpenBar(std::string_view layout, Object* parent) {
  auto* bar = engine::Layout::Find(layout);
  return bar ? bar->Copy(parent) : nullptr;
}

}  // namespace

GameNotification* HudOverlays::AddNotificationObject() { return Make<GameNotification>("GameNotification"); }
MenuInterface* HudOverlays::AddMenuInterface() { return Make<MenuInterface>("MenuInterface"); }

// ---- battle

void HudOverlays::ShowBattleUI() {
  if (battleTiles) return;
  battleTiles = OpenBar("ui/battle/BattleTiles", Generator().canvas.get());
  if (battleTiles)
    Generator().CONTAINER->AddToLayer(battleTiles.get(), GameContainer::LAYER_UI, false, false, false);
}
void HudOverlays::HideBattleUI() {
  if (battleTiles) battleTiles->Destroy();
}

// ---- chat

void HudOverlays::ShowChatUI() {
  if (chatTiles) return;
  chatTiles = OpenBar("ui/chat/ChatTiles", chatTileParent ? chatTileParent.get() : Generator().canvas.get());
  if (!chatTiles) return;
  chatTiles->SetLocalPosition({});
  chatTiles->SetLocalScale(0.9f);
}
void HudOverlays::HideChatUI() {
  if (chatTiles) chatTiles->Destroy();
}
void HudOverlays::SetChatUIVisibility(bool visible) {
  if (chatTiles) chatTiles->SetActive(visible);
}
void HudOverlays::SetChatUIPosition(engine::Vector2 position) {
  if (chatTiles) chatTiles->SetPosition(position);
}
void HudOverlays::SetChatUISize(engine::Vector2 size) {
  if (chatTiles) chatTiles->SetSizeDelta(size);
}

void HudOverlays::ShowChat(WindowsMain& chat, Object* bg, int layer) {
  chat.ForceScrollDown(true, bg);
  Generator().Push(&chat, {nullptr, {}, layer});
}
void HudOverlays::UpdateChatWindow() {
  if (auto* chat = Generator().GetDialogByClass("ChatWindow")) chat->Call("DoUpdate");
}

Conversation& HudOverlays::ShowConversation(int charID, const std::string& name) {
  auto& conversation = Character::Playing()->conversationWith(charID, name);
  auto& tutorial = GameData::instance().tutorialManager;
  if (VariableBook::GameRequirementMet(GameRequirement::TYPE_CHAT) && !(tutorial && tutorial->hasPopup()))
    OpenConversation(conversation);
  return conversation;
}
WindowsMain* HudOverlays::OpenConversation(Conversation& conversation) {
  auto& window = conversations[conversation.charID];
  if (!window) window = Generator().NewConversationWindow(conversation, GameContainer::LAYER_CHAT_WINDOWS);
  return window.get();
}

void HudOverlays::UpdateRestrictions() {
  auto& project = GameData::instance().PROJECT;
  if (chatTiles && project && !project->dungeon)
    for (auto* tile : chatTiles->GetAllBelow<MainUIButton>(true)) tile->DoUpdate();
  if (auto* tile = GetBattleUI<MenuInterfaceAutoPilotTile>()) tile->DoUpdate();
}

}  // namespace stelmaran
