#pragma once
#include "items/icon/ItemIcon.h"

namespace stelmaran {

// A fixed number of places for ingredients, each an icon above a text. Spare places are hidden, and
// ingredients beyond the last are left out.
class IngredientSlots : public engine::Component {
 public:
  using Fill = std::function<void(const ItemData& required, ItemIcon& icon, engine::Text& quantity)>;
  void Show(const ItemData::List& stacks, const Fill& fill);

 private:
  engine::Ref<engine::Object> ingredientsCont, quantityCont;
  COMPONENT(IngredientSlots, Component, (ingredientsCont, "IngredientsCont"), (quantityCont, "QuantityCont"))
};

}  // namespace stelmaran
