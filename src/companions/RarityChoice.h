#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class ItemRef;
class RarityRef;

// A drop-down that narrows a collection to one of its rarities.
class RarityChoice : public engine::Component {
 public:
  void Offer(const std::function<int(const RarityRef&)>& countOf);  // those of which there are any
  bool Admits(const ItemRef& item) const;

  engine::Event<> CHANGE;

 private:
  void OnRarityDropdown();

  Ref<Text> dropTxt;
  std::vector<const RarityRef*> rarities;
  int chosen = -1;  // the id of a rarity; -1: all
  COMPONENT(RarityChoice, Component, dropTxt)
};

}  // namespace stelmaran
