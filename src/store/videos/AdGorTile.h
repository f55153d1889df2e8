#pragma once
#include "store/model/AdGor.h"
#include "ui/menu/widgets/GameTimeTile.h"

namespace stelmaran {

// The booster in the menu: a pip for each step, and the time that is left. It glows while a step can be
// gained.
class AdGorTile : public GameTimeTile {
 public:
  using GameTimeTile::LoadDetails;
  void LoadDetails(bool clickable) override;
  void OnTileClick() override;
  void DoUpdate() override;

 private:
  void OnStepChange();

  engine::Ref<engine::Object> ranks, noFull;
  std::shared_ptr<AdGor> adgor;

  COMPONENT(AdGorTile, GameTimeTile, ranks, noFull, DoUpdate)
};

}  // namespace stelmaran
