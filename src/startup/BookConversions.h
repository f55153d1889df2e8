#pragma once
#include <span>

#include "data/XMLBook.h"

namespace stelmaran {

// Makes the books of the game data, each of which may look into those before it.
using BookConversion = engine::Routine (*)(XMLBook::Progress);
extern const std::span<const BookConversion> bookConversions;

}  // namespace stelmaran
