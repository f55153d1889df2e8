#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ItemRef;

// A price, on a plate whose colour tells gold, gems, real money and materials apart ("ui/shop/PriceTag").
class PriceTag : public engine::Component {
 public:
  void ShowItem(const ItemRef& item, int qty = 1, bool onSale = false);  // what the hero pays for it now
  void ShowCurrency(int currencyID, const std::string& amount);
  void ShowMaterial(const ItemRef* material, int64_t amount);
  void ShowMoney(const std::string& price) { Show("green", nullptr, price); }
  void ShowWord(const std::string& word) { Show("grey", nullptr, word); }  // of what can't be had

 private:
  void Show(std::string_view plate, engine::SpriteRef picture, const std::string& text);

  Ref<Image> icon;
  Ref<Text> costTxt;

  COMPONENT(PriceTag, Component, icon, costTxt)
};

}  // namespace stelmaran
