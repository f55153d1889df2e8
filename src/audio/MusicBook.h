/*
 * Gives access to the music by link, once Init has run to its end.
 */
#pragma once
#include "audio/AudioRef.h"
#include "data/XMLBook.h"

namespace stelmaran {

class MusicBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  static const MusicRef* Lookup(std::string_view link);
};

}  // namespace stelmaran
