#pragma once
#include "ui/menu/tiles/FeatureTile.h"
#include "ui/menu/tiles/TileBadge.h"

namespace stelmaran {

class ChatWindow;

// Brings the chat down, once the player has agreed to its rules, and counts what is unread.
class MenuInterfaceChatTile : public FeatureTile {
 public:
  void Create() override;
  void DoClick() override { Toggle(); }
  void Toggle();

  engine::Ref<ChatWindow> chatWindow;

 private:
  void UpdateBadges() override;
  engine::Ref<TileBadge> badge;
  COMPONENT(MenuInterfaceChatTile, FeatureTile, badge)
};

}  // namespace stelmaran
