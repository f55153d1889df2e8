#pragma once
#include "engine/text/InputField.h"

namespace stelmaran {

class ItemRef;

// A field to search items by name, "ui/item/ItemSearchField". It waits until the player stops typing.
class ItemSearchField : public engine::Component {
 public:
  bool Matches(const ItemRef& item) const;  // in any letter case; blanks alone match all

  engine::Event<> SEARCH;

 private:
  void OnSearchChange();
  void DoSearch() { SEARCH.Raise(); }
  COMPONENT(ItemSearchField, engine::Component, OnSearchChange, DoSearch)
};

}  // namespace stelmaran
