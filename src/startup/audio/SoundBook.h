#pragma once
#include <string>
#include <vector>

namespace stelmaran {

// A sound of the game, by its link.
struct SoundRef {
  std::string link;
};

// Sounds of which one is drawn each time: steps, hits.
class SoundPoolRef {
 public:
  const SoundRef* getRandomSound() const;

  int id = 0;
  std::string link;
  std::vector<const SoundRef*> sounds;
};

class SoundBook {
 public:
  static const SoundPoolRef* LookupPool(int id);  // none for an unknown one
};

}  // namespace stelmaran
