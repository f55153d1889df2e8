#pragma once
#include <string>

#include "data/Catalogue.h"

namespace stelmaran {

// A story dialog.
class DialogRef {
 public:
  explicit DialogRef(std::string link) : link(std::move(link)) {}
  bool seen() const;  // by the hero who plays

  std::string link;
};

class DialogBook {
 public:
  static const DialogRef* Lookup(std::string_view link) { return dialogs.Find(link); }
  static inline Catalogue<DialogRef, std::string> dialogs;
};

}  // namespace stelmaran
