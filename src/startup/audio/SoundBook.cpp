#include "startup/audio/SoundBook.h"

#include "core/util/Random.h"

namespace stelmaran {

const SoundRef* SoundPoolRef::getRandomSound() const {
  return sounds.empty() ? nullptr : sounds[size_t(Util::randomInt(0, int(sounds.size()) - 1))];
}

const SoundPoolRef* SoundBook::LookupPool(int) { return nullptr; }

}  // namespace stelmaran
