#pragma once
#include "dungeon/hud/TeamListOnDungeon.h"
#include "ui/framework/LoadingOverlay.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class Dungeon;

// What lies over a dungeon for the whole run: the party's panel, and the way out, which turns green once the
// boss is beaten. No sweep of windows closes it.
class DungeonUI : public WindowsMain {
 public:
  static DungeonUI* New(WindowGenerator& windows, Dungeon& dungeon);
  void LoadDetails(Dungeon& dungeon);

  void SetObjects(bool enabled);  // not while the room waits or is paused: dots show that
  void CreateEntityTiles();
  void CancelTeamListDrag();
  void AddTileText(int index, const std::string& text, const std::string& color);  // rises from that member
  void UpdateExitBtn();

  bool DoExitConfirm();  // false: not now
  void OnClose() override { DoExitConfirm(); }
  void CloseWithoutConfirmation(bool) override {}

 protected:
  void OnFrame() override;

 private:
  void UpdateEntityChanges();
  void CheckCompletion();

  Ref<Dungeon> dungeon;
  bool lastFlag = true;

  Ref<TeamListOnDungeon> dungeonEntitiesList;
  Ref<LoadingOverlay> loadingOverlay;
  engine::SpriteRef exitRedButtonUp, exitRedButtonDown, exitGreenButtonUp, exitGreenButtonDown;

  COMPONENT(DungeonUI, WindowsMain, dungeonEntitiesList, loadingOverlay, exitRedButtonUp, exitRedButtonDown,
            exitGreenButtonUp, exitGreenButtonDown)
};

}  // namespace stelmaran
