#pragma once
#include "data/BaseRef.h"
#include "data/XMLBook.h"

namespace stelmaran {

// A language that the player can choose.
class LanguageRef : public BaseRef {
 public:
  using BaseRef::BaseRef;
  std::string lang;  // its code
};

class LanguageBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const LanguageRef* Lookup(int i);
  static const LanguageRef* GetCurrentLanguageRef();
  static int size();
};

}  // namespace stelmaran
