#pragma once
#include "engine/sound/AudioSource.h"

namespace stelmaran {

class MusicRef;
struct SoundRef;

// Plays the game's sounds by their links. Several may sound at once.
class AudioManager : public engine::Component {
 public:
  void PlaySoundLink(std::string_view link, float volume = 1);
  void PlaySound(const SoundRef* sound, float volume);
  // Replaces the piece that plays; without one it goes on.
  void PlayMusic(const MusicRef* musicRef, bool loop = true, bool fadeIn = true, int fromMilliseconds = 0);

 private:
  engine::AudioSource& GetAvailableAudioSource();
  std::vector<engine::Ref<engine::AudioSource>> sources;
  engine::Ref<engine::AudioSource> music;
  std::map<std::string, std::shared_ptr<engine::AudioClip>, std::less<>> clips;

  COMPONENT(AudioManager, engine::Component)
};

}  // namespace stelmaran
