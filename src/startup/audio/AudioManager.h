#pragma once
#include "engine/motion/Tween.h"
#include "engine/sound/AudioSource.h"

namespace stelmaran {

class MusicRef;
class SoundRef;

// Plays music, one piece at a time, and sounds, as many at once as there are. What has no record or no file,
// or is switched off in the settings, is silent.
class AudioManager : public engine::Component {
 public:
  void PlaySoundLink(std::string_view link, float volume = 1);
  void PlaySoundPoolLink(std::string_view link, float volume = 1);  // one of the pool
  void PlaySound(const SoundRef* soundRef, float volume = 1);

  // Replaces the piece that plays; without a new one it fades out. The new one fades in to its own volume;
  // without `tween` it begins at that of the settings alone.
  void PlayMusicLink(std::string_view link, bool loop = true, bool tween = true, int position = 0);
  void PlayMusic(const MusicRef* musicRef, bool loop = true, bool tween = true, int position = 0);
  void StopMusic(bool tween = false);
  int GetMusicPosition() const;  // milliseconds

  // Meanwhile no sound begins.
  void PauseMusic();
  void UnpauseMusic();

  void UpdateVolume(float musicVolume);  // the settings change while the music plays

 protected:
  void OnCreated() override;

 private:
  engine::AudioSource& GetAvailableAudioSource();
  engine::AudioSource& AddAudioSource(const char* group, std::string name);
  void TweenVolume(float volumeStart, float volumeEnd, bool stop);

  engine::AudioMixer audioMixer{{"Master/Music", "Master/Sound"}};
  engine::Ref<engine::AudioSource> musicChannel;
  std::vector<engine::Ref<engine::AudioSource>> sources;
  engine::Tween musicTween;
  bool paused = false;

  COMPONENT(AudioManager, engine::Component)
};

}  // namespace stelmaran
