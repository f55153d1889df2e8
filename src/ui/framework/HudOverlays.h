#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ChatWindow;
class ConversationWindow;
class GameNotification;
class MenuInterface;
struct Conversation;

// What lies over the scenes beside the windows.
class HudOverlays {
 public:
  GameNotification* AddNotificationObject();
  MenuInterface* AddMenuInterface();

  // In battles and dungeons
  void ShowBattleUI();
  void HideBattleUI();
  template <class Tile>
  Tile* GetBattleUI() const {
    return battleTiles ? battleTiles->GetBelow<Tile>(true) : nullptr;
  }

  // Beside the menu, which says where
  void ShowChatUI();
  void SetChatUIVisibility(bool visible);
  void SetChatUIDefaultParent(Object* parent);
  void SetChatUIPosition(engine::Vector2 position);  // in the world
  void SetChatUISize(engine::Vector2 size);

  void ShowChat(ChatWindow& chat, int layer = -1);  // which waits above the screen
  void UpdateChatWindow();
  // With another player; the window opens unless the chat is locked or the tutorial shows something.
  Conversation& ShowConversation(int charID, const std::string& name = "");
  ConversationWindow* OpenConversation(Conversation& conversation);  // once for each player
  std::vector<Ref<ConversationWindow>> conversationsWindow;          // oldest first

  void UpdateRestrictions();  // tiles of features that may have opened

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void HideChatUI();
  engine::Vector2 chatUIPosition() const { return chatPosition; }
  engine::Vector2 chatUISize() const { return chatSize; }

 private:
  Ref<Object> chatTiles, battleTiles, chatTileParent;
  engine::Vector2 chatPosition, chatSize;
};

}  // namespace stelmaran
