#pragma once
#include <optional>
#include <vector>

#include "data/XMLBook.h"

namespace stelmaran {

class RarityRef;

// The rarities, numbered by their place from 0.
class RarityBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const RarityRef* Lookup(std::optional<std::string_view> link);  // in any letter case
  static const RarityRef* LookupID(int id);
  static std::vector<const RarityRef*> LookupLinks(const std::vector<std::string>& links);
  static int size();
};

}  // namespace stelmaran
