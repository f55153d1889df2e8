#pragma once
#include "store/widgets/ServiceCost.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A price, on a plate whose colour tells gold, gems, real money and materials apart ("ui/shop/PriceTag"). It
// follows the hero's purse and bag: what he can't pay is red.
class PriceTag : public engine::Component {
 public:
  void ShowItem(const ItemRef& item, int qty = 1, bool highlighted = false);  // what the hero pays for it now
  void ShowCurrency(int currencyID, int amount);                              // in plain digits
  void ShowMaterial(const ItemRef* material, int64_t amount);
  void ShowMoney(const std::string& price) { Show("green", nullptr, price); }
  void ShowWord(const std::string& word) { Show("grey", nullptr, word); }  // of what can't be had

 protected:
  void OnCreated() override;

 private:
  void ShowPrice(Price asked);
  void ShowPrice(std::string_view plate, engine::SpriteRef picture, Price asked);
  void Show(std::string_view plate, engine::SpriteRef picture, const std::string& text);
  void OnPurseChange();

  std::optional<Price> price;  // that the hero pays with what he has
  Ref<Image> icon;
  Ref<Text> costTxt;

  COMPONENT(PriceTag, Component, icon, costTxt)
};

}  // namespace stelmaran
