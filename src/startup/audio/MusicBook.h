/*
 * Declares the lookup of music by link, filled by Init from the XML book.
 */
#pragma once
#include "data/XMLBook.h"
#include "startup/audio/AudioRef.h"

namespace stelmaran {

class MusicBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static const MusicRef* Lookup(std::string_view link);
};

}  // namespace stelmaran
