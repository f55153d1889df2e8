#pragma once
#include "engine/ui/Image.h"

namespace stelmaran {

class AbilityRef;

// What an ability costs: a row of up to four pips for a full meter, which a second colour fills from the
// left for what goes beyond it.
class MeterPips : public engine::Component {
 public:
  static constexpr int PIPS_OF_A_METER = 4;

  static int CountFor(const AbilityRef& ability);
  virtual void SetTile(int count);

 protected:
  int qty = 0;
  engine::Ref<engine::Image> notch, fill, overFill;

  COMPONENT(MeterPips, Component, notch, fill, overFill)
};

// In a row of a list.
class AbilityListTileOverlay : public MeterPips {
 public:
  void SetAlpha(float alpha) { notch->color.a = fill->color.a = alpha; }

  COMPONENT(AbilityListTileOverlay, MeterPips)
};

// On a tile: they twinkle while the ability can be paid, and are dark otherwise.
class AbilityTileOverlay : public MeterPips {
 public:
  void SetTile(int count) override;
  void SetColor(bool on);

 private:
  std::vector<engine::Ref<engine::Object>> notchesAnimation;
  engine::Color fillColor, overFillColor;
  engine::Color fillColorDisabled{0, 98 / 255.f, 123 / 255.f, 1},
      overFillColorDisabled{0.4032f, 0.3331606f, 0.1060056f, 1};

  COMPONENT(AbilityTileOverlay, MeterPips, notchesAnimation, fillColor, overFillColor, fillColorDisabled,
            overFillColorDisabled)
};

}  // namespace stelmaran
