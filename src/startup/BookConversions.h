#pragma once
#include <span>

#include "data/XMLBook.h"

namespace stelmaran {

// The books of the game data, each of which may look into those before it.
struct BookConversion {
  engine::Routine (*Init)(XMLBook::Progress);
  void (*Clear)();
};
extern const std::span<const BookConversion> bookConversions;

// Frees the books of the former login, over as many frames as that takes. The last goes first, since a book
// points into those before it.
engine::Routine UnmakeBooks();

}  // namespace stelmaran
