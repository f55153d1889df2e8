/*
 * Keeps the known dungeons, each with its link and music, so that an ID from the server leads to
 * its record.
 */
#pragma once
#include "data/Catalogue.h"
#include "startup/audio/MusicBook.h"

namespace stelmaran {

struct DungeonRef {
  explicit DungeonRef(int id, const MusicRef* music = nullptr) : id(id), music(music) {}
  int id;
  std::string link;
  // Null if none was given.
  const MusicRef* music;
};

class DungeonBook {
 public:
  static const DungeonRef* Lookup(int id) { return dungeons.Find(id); }
  static inline Catalogue<DungeonRef> dungeons;  // by their place in the document
};

}  // namespace stelmaran
