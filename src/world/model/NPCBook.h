#pragma once
#include "data/XMLBook.h"
#include "world/model/NPCRef.h"

namespace stelmaran {

// Whom the player fights. Links are looked up exactly as they are written.
class NPCBook {
 public:
  static engine::Routine Init(XMLBook::Progress onUpdatedProgress);
  static void Clear();

  static const NPCRef* Lookup(int id);
  static const NPCRef* LookupLink(std::string_view link);

  // ---- The game's own interface names these too, but nobody in the game calls them.
  static std::vector<std::string> CheckAsset();  // a line for each figure that nobody has drawn
};

}  // namespace stelmaran
