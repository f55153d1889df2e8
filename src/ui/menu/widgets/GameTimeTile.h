#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Image.h"

namespace stelmaran {

class ConsumableModifierData;

// The base of the small tiles whose time runs out: an icon above a bar that changes its colour. Their layouts
// vary "ui/menu/TimeTile".
class GameTimeTile : public engine::Component {
 public:
  virtual void LoadDetails(bool clickable);
  virtual void LoadDetails(std::shared_ptr<const ConsumableModifierData> /*boost*/, bool /*clickable*/) {}
  virtual void OnTileClick() {}
  virtual void DoUpdate() {}

  void SetTime(double currentMilliseconds, double totalMilliseconds);
  void SetAsset(engine::SpriteRef sprite);
  void SetAsset(const engine::Object& layout);  // a copy takes the place of the icon
  void ReAnimateBar();

  engine::Event<> CHANGE;  // the menu then makes its row of boosts anew

 protected:
  void OnEnabled() override { ReAnimateBar(); }

  engine::Ref<engine::Image> timeBar, asset, loadingIcon;

 private:
  engine::Color fullColor{0.49f, 0.86f, 0.32f}, halfColor{0.96f, 0.81f, 0.27f},
      emptyColor{0.95f, 0.33f, 0.24f};
  float perc = 0;
  COMPONENT(GameTimeTile, Component, timeBar, asset, loadingIcon, fullColor, halfColor, emptyColor)
};

}  // namespace stelmaran
