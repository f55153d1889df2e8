#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// How many, from 1 to a most. Plus and minus repeat faster and faster while they are held, ten at a time with
// Ctrl or Command.
class QuantityChooser : public engine::Component {
 public:
  static constexpr int REPEAT_DELAY_MAX = 150, REPEAT_DELAY_MIN = 5, REPEAT_DELAY_CHANGE = 5;  // milliseconds

  void SetRange(int most, int first);  // with a most of 0 there is nothing to choose, and the quantity is 0
  void SetQty(int wanted);
  int qty() const { return chosen; }

  engine::Event<> CHANGE;

 private:
  void OnLimitBtn(Object* button);
  void OnPlusMinusBtnDown(Object* button);
  void OnPlusMinusBtnUp() { StopRoutines(); }
  engine::Routine Repeat(int step);

  Ref<Text> qtyTxt;
  Ref<Button> minBtn, minusBtn, plusBtn, maxBtn;
  int chosen = 1, qtyMax = 1;
  bool repeats = true;
  COMPONENT(QuantityChooser, Component, qtyTxt, minBtn, minusBtn, plusBtn, maxBtn, repeats, OnLimitBtn,
            OnPlusMinusBtnDown, OnPlusMinusBtnUp)
};

}  // namespace stelmaran
