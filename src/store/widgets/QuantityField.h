#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// How many of a thing one click buys, out of the quantities that the game data offers
// ("ui/shop/QuantityField").
class QuantityField : public engine::Component {
 public:
  int qty() const { return QtyAt(chosen); }
  void Choose(int index);

  engine::Event<> CHANGE;

 protected:
  void OnCreated() override;

 private:
  static int QtyAt(int index);
  static std::string TitleAt(int index);
  void OnDropdown();

  Ref<Text> dropTxt;
  int chosen = 0;

  COMPONENT(QuantityField, Component, dropTxt)
};

}  // namespace stelmaran
