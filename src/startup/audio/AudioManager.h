#pragma once
#include "engine/sound/AudioSource.h"

namespace stelmaran {

// Plays the game's sounds by their links. Several may sound at once.
class AudioManager : public engine::Component {
 public:
  void PlaySoundLink(std::string_view link, float volume = 1);

 private:
  engine::AudioSource& GetAvailableAudioSource();
  std::vector<engine::Ref<engine::AudioSource>> sources;
  std::map<std::string, std::shared_ptr<engine::AudioClip>, std::less<>> clips;

  COMPONENT(AudioManager, engine::Component)
};

}  // namespace stelmaran
