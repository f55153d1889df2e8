#pragma once
#include "ui/menu/widgets/GameTimeTile.h"

namespace stelmaran {

// A running boost on the main menu: "ui/item/ConsumableModifierTile". It raises CHANGE when the boost has run
// out.
class ConsumableModifierTile : public GameTimeTile {
 public:
  using GameTimeTile::LoadDetails;
  void LoadDetails(std::shared_ptr<const ConsumableModifierData> boost, bool clickable) override;
  void OnTileClick() override;

 protected:
  void OnEnabled() override;

 private:
  engine::Routine CountDown();
  int64_t totalMilliseconds() const;

  std::shared_ptr<const ConsumableModifierData> consumableData;
  COMPONENT(ConsumableModifierTile, GameTimeTile)
};

}  // namespace stelmaran
