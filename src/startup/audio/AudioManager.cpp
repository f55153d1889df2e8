#include "startup/audio/AudioManager.h"

#include "engine/motion/Tween.h"
#include "engine/system/Walk.h"
#include "startup/audio/MusicBook.h"
#include "startup/audio/SoundBook.h"

namespace stelmaran {

using namespace engine;

void AudioManager::PlaySoundLink(std::string_view link, float volume) {
  auto known = clips.find(link);
  if (known == clips.end())
    known = clips.emplace(link, AudioClip::Load(fmt::format("assets/audio_sound/{}", link))).first;
  if (!known->second) return;
  AudioSource& source = GetAvailableAudioSource();
  source.clip = known->second;
  source.volume = volume / 2;
  source.Play();
  Walk::Hear(known->first);
}

void AudioManager::PlaySound(const SoundRef* sound, float volume) {
  if (sound && volume > 0) PlaySoundLink(sound->link, volume);
}

void AudioManager::PlayMusic(const MusicRef* musicRef, bool loop, bool fadeIn, int fromMilliseconds) {
  if (!musicRef) return;
  if (!music) music = Object::New("Music", object())->Add<AudioSource>();
  music->Stop();
  music->clip = AudioClip::Load(fmt::format("assets/audio_music/{}", musicRef->link));
  music->loop = loop;
  music->volume = fadeIn ? 0 : 1;
  music->SetPosition(float(fromMilliseconds) / 1000);
  music->Play();
  if (fadeIn) Tween::Value(music, 0, 1, 1, [source = music](float volume) { source->volume = volume; });
}

AudioSource& AudioManager::GetAvailableAudioSource() {
  for (auto& source : sources)
    if (source && !source->isPlaying()) return *source;
  return *sources.emplace_back(Object::New("AudioObj", object())->Add<AudioSource>());
}

}  // namespace stelmaran
