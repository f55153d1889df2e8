#pragma once
#include "ui/menu/widgets/GameTimeTile.h"

namespace stelmaran {

// The bonus of the server's day, and how much of the day is left. On a day without one it is hidden.
class DailyBonusTile : public GameTimeTile {
 public:
  using GameTimeTile::LoadDetails;
  void LoadDetails(bool clickable) override;
  void OnTileClick() override;
  void DoUpdate() override;

 private:
  int shownID = -1;

  COMPONENT(DailyBonusTile, GameTimeTile, DoUpdate)
};

}  // namespace stelmaran
