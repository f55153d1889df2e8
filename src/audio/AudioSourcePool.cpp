/*
 * Hands out audio sources that are silent at the moment and adds one when all are playing.
 */
#include "audio/AudioSourcePool.h"

namespace stelmaran {

using namespace engine;

void AudioSourcePool::LoadDetails(int initialObjects, const AudioMixer& audioMixer) {
  group = audioMixer.FindGroup("Master/Sound");
  while (std::ssize(sources) < initialObjects) AddAudioSource(1);
}

AudioSource& AudioSourcePool::GetAvailableAudioSource(float volume) {
  // A source counts as free until it plays, so the caller has to start it before asking for
  // another.
  auto silent = std::ranges::find_if(sources, [](auto& source) { return !source->isPlaying(); });
  if (silent == sources.end()) return AddAudioSource(volume);
  (*silent)->volume = volume;
  return **silent;
}

AudioSource& AudioSourcePool::AddAudioSource(float volume) {
  auto* source = Object::New(fmt::format("AudioObj-{}", sources.size()), object())->Add<AudioSource>();
  source->group = group;
  source->volume = volume;
  return *sources.emplace_back(source);
}

void AudioSourcePool::SetDecibels(float level) {
  // Decibels become a linear factor: 0 gives 1, and -20 gives 0.1.
  if (group) group->volume = std::pow(10.f, level / 20);
}

}  // namespace stelmaran
