#pragma once
#include <string>

#include "data/VariableBookData.h"

namespace stelmaran {

// When a step of the tutorial is due; -1 asks for nothing.
struct TutorialRef {
  TutorialRef(const VariableBookData::Tutorial& raw);

  bool areItemConditionsMet() const;   // the hero holds what the step is about
  bool isMinFlagConditionMet() const;  // and has come as far as it begins

  std::string type;
  int minZone, minNode, maxZone, maxNode, requiredItemType, requiredItemSubtype, requiredItemQty;
};

}  // namespace stelmaran
