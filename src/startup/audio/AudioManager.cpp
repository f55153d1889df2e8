#include "startup/audio/AudioManager.h"

#include "engine/system/Walk.h"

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

AudioSource& AudioManager::GetAvailableAudioSource() {
  for (auto& source : sources)
    if (source && !source->isPlaying()) return *source;
  return *sources.emplace_back(Object::New("AudioObj", object())->Add<AudioSource>());
}

}  // namespace stelmaran
