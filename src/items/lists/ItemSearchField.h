#pragma once
#include "engine/text/InputField.h"

namespace stelmaran {

class ItemRef;

// A field to search items or others by name, "ui/item/ItemSearchField". It waits until the player stops
// typing.
class ItemSearchField : public engine::Component {
 public:
  bool Matches(const ItemRef& item) const;
  bool Matches(const std::string& name) const;  // in any letter case
  bool isEmpty() const;                         // but for blanks; then all match

  engine::Event<> SEARCH;

 private:
  void OnSearchChange();
  void DoSearch() { SEARCH.Raise(); }
  COMPONENT(ItemSearchField, engine::Component, OnSearchChange, DoSearch)
};

}  // namespace stelmaran
