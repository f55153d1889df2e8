#pragma once
#include "audio/AudioRef.h"
#include "data/XMLBook.h"

namespace stelmaran {

// The sounds, and the pools of them.
class SoundBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();
  // Those that come with the game, so that the screens before the game data click too.
  static void InitPacked();

  static const SoundRef* Lookup(std::string_view link);
  static const SoundPoolRef* LookupPool(int id);  // they are numbered from 0
  static const SoundPoolRef* LookupPoolLink(std::string_view link);
};

}  // namespace stelmaran
