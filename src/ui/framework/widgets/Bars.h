#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Image.h"

namespace stelmaran {

// The width of a bar that is `total` wide when full. Empty without a maximum.
template <class Number>
float BarWidth(Number current, Number maximum, float total) {
  return maximum > 0 ? float(std::min(maximum, std::max(current, Number(0))) * total / maximum) : 0;
}

// A plain fill, as long as its value.
class RegularBarFill : public engine::Component {
 public:
  void Init();
  void UpdateBar(double current, double maximum);
  void UpdateBar(float current, float maximum);
  void UpdateBarByPerc(float part);

 protected:
  void OnCreated() override {
    if (!image) Init();
  }

 private:
  float totalWidth = 0, height = 0;
  engine::Ref<engine::Image> image;
  COMPONENT(RegularBarFill, Component)
};

// "3 / 12", or just the number when there is no more than one in all.
class CountBar : public engine::Component {
 public:
  void LoadDetails(int current, int total);
  void SetCurrent(int current, bool update = true);
  void SetTotal(int total, bool update = true);
  void DoUpdate();

 private:
  engine::Ref<engine::Text> countTxt;
  int current = 0, total = 0;
  COMPONENT(CountBar, Component, countTxt)
};

}  // namespace stelmaran
