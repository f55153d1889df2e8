#pragma once
#include "audio/AudioManager.h"

namespace stelmaran {

// For what is no window. Silent where the game has no sound.
inline void PlaySoundLink(std::string_view link) {
  if (auto* audio = AudioManager::current()) audio->PlaySoundLink(link);
}

}  // namespace stelmaran
