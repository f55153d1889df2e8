#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class GameNotification;
class MenuInterface;
struct Conversation;

// What lies over the scenes beside the windows. The bars of chat and battle are layouts whose children are
// their tiles; a bar fills itself, and isn't there before its feature has one.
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
  void HideChatUI();
  void SetChatUIVisibility(bool visible);
  void SetChatUIDefaultParent(engine::Object* parent) { chatTileParent = parent; }
  void SetChatUIPosition(engine::Vector2 position);
  void SetChatUISize(engine::Vector2 size);

  void ShowChat(WindowsMain& chat, engine::Object* bg, int layer = -1);  // which waits above the screen
  void UpdateChatWindow();
  // With another player; the window opens unless the chat is locked or the tutorial shows something.
  Conversation& ShowConversation(int charID, const std::string& name = "");
  WindowsMain* OpenConversation(Conversation& conversation);  // once for each player

  void UpdateRestrictions();  // tiles of features that may have opened

 private:
  engine::Ref<engine::Object> chatTiles, battleTiles, chatTileParent;
  std::map<int, engine::Ref<WindowsMain>> conversations;
};

}  // namespace stelmaran
