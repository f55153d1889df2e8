#pragma once
#include "ui/menu/tiles/TileSlots.h"

namespace stelmaran {

class GameTimeTile;

// The menu around play: the portrait and the boosts in the lower left corner, the settings in the upper, and
// the tiles of the hero's own features along the lower edge.
class MenuInterface : public engine::Component {
 public:
  void LoadDetails();
  void Clear() { object()->Destroy(); }
  virtual bool CheckTutorial();       // whether it shows a step
  virtual void UpdateRestrictions();  // after something may have opened to the hero

  template <class Tile>
  Tile* GetButton() const {  // any but the portrait, also a hidden one
    Tile* found = FindTile<Tile>(buttons);
    return found ? found : FindTile<Tile>({dailyQuestTile, settingsTile});
  }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  engine::Routine CheckTutorialNextFrame();
  void CreateTiles();
  bool HasAdGor() const;
  GameTimeTile* AddTimeTile(std::string_view layout);
  void UpdateModifierTiles();
  void RepositionButtons();

  TileSlots::Tiles buttons;  // along the edge; the chat has the slot after the first
  engine::Ref<FeatureTile> characterTile, dailyQuestTile, settingsTile;
  engine::Ref<TileSlots> placeholderButtonsRightBottom;
  engine::Ref<engine::Object> timeTiles, placeholderDailyQuestTile;
  engine::Ref<GameTimeTile> dailyBonusTile, adGorTile;
  std::vector<engine::Ref<GameTimeTile>> modifierTiles;
  bool loaded = false, chatHasParent = false;

  COMPONENT(MenuInterface, Component, buttons, characterTile, dailyQuestTile, settingsTile,
            placeholderButtonsRightBottom, timeTiles, placeholderDailyQuestTile)
};

}  // namespace stelmaran
