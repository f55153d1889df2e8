#pragma once
#include "engine/text/Text.h"

namespace stelmaran {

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
