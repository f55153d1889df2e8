#pragma once
#include "data/XMLBook.h"

namespace stelmaran {

// Hands the words and names of the game data to the word filter.
struct FilterBook {
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
};

}  // namespace stelmaran
