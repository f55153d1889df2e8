#pragma once

namespace stelmaran {

class ItemRef;

// What the next reroll of a mount, an enchant or an augment takes: a row of ingredients.
//   <object name="costList" use="ui/craft/RerollCost"/>
class RerollCost : public engine::Component {
 public:
  // Tells whether the hero can pay. Nobody can for an item without a recipe, and the row stays empty.
  bool LoadDetails(const ItemRef& item, int rerolls);
  void Clear();

 private:
  std::vector<engine::Ref<engine::Object>> tiles;
  COMPONENT(RerollCost, Component)
};

}  // namespace stelmaran
