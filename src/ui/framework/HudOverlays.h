#pragma once
#include "engine/scene/Scene.h"

namespace stelmaran {

class GameNotification;
class MenuInterface;

// What lies over the scenes beside the windows. The tiles of chat and battle are still to come.
class HudOverlays {
 public:
  GameNotification* AddNotificationObject();
  MenuInterface* AddMenuInterface();

  void ShowBattleUI() {}
  void HideBattleUI() {}
  template <class Tile>
  Tile* GetBattleUI() const {
    return engine::Scene::FindComponent<Tile>(true);
  }
  void ShowChatUI() {}
  void SetChatUIVisibility(bool) {}
  void UpdateChatWindow() {}
  void UpdateRestrictions() {}
};

}  // namespace stelmaran
