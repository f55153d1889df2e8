#pragma once
#include "core/Hook.h"
#include "engine/motion/Tween.h"
#include "engine/sound/AudioSource.h"

namespace stelmaran {

class AudioSourcePool;
class MusicRef;
class SoundRef;

// Plays music, one piece at a time, and sounds, as many at once as there are. What has no record or no file,
// or is switched off in the settings, is silent. It sets itself up with the mixer "ui/audio/MainAudioMixer".
class AudioManager : public engine::Component {
 public:
  static constexpr int POOL_INITIAL_OBJECTS = 10;
  static inline Hook<AudioManager*()> current;  // none where the game has no sound

  void PlaySoundLink(std::string_view link, float volume = 1);
  void PlaySoundPoolLink(std::string_view link, float volume = 1);  // one of the pool
  void PlaySound(const SoundRef* soundRef, float volume = 1);
  static float GetSoundVolume(const SoundRef& soundRef);  // its own, times that of the settings

  // Replaces the piece that plays; without a new one it fades out. The new one fades in to its own volume;
  // without `tween` it begins at that of the settings alone.
  struct MusicStart {
    bool loop = true, tween = true;
    int position = 0;  // milliseconds
  };
  void PlayMusicLink(std::string_view link);
  void PlayMusic(const MusicRef* musicRef) { PlayMusic(musicRef, {}); }
  void PlayMusic(const MusicRef* musicRef, MusicStart how);
  void StopMusic(bool tween = false);
  int GetMusicPosition() const;  // milliseconds
  float GetMusicVolume(const MusicRef& musicRef) const;

  // The settings change while the music plays. Each of these ends a fade, also one that would have stopped
  // it.
  void UpdateVolume(float musicVolume);
  void UpdateMusic();

  // The music has one fade at a time, and so have all sounds together.
  void TweenVolume(float volumeStart, float volumeEnd, engine::AudioSource& channel, bool stop);
  void TweenStop(const engine::AudioSource& channel) { FadeOf(channel).Kill(); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  // Meanwhile no sound begins.
  void PauseMusic();
  void UnpauseMusic();

 protected:
  void OnCreated() override;

 private:
  void LoadDetails(const engine::AudioMixer& audioMixer);
  engine::Tween& FadeOf(const engine::AudioSource& channel) {
    return channel.group == musicChannel->group ? musicTween : soundTween;
  }

  engine::Ref<engine::AudioSource> musicChannel;
  engine::Ref<AudioSourcePool> audioSourcePool;
  engine::Tween musicTween, soundTween;
  bool paused = false;

  COMPONENT(AudioManager, engine::Component)
};

}  // namespace stelmaran
