#pragma once
#include <string>

#include "data/Catalogue.h"

namespace stelmaran {

// A piece of music.
class MusicRef {
 public:
  std::string link;
};

class MusicBook {
 public:
  static const MusicRef* Lookup(std::string_view link) { return music.Find(link); }

 private:
  static inline Catalogue<MusicRef, std::string> music;
};

}  // namespace stelmaran
