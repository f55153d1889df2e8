/*
 * Turns sound and music records into playable references. The clip is fetched on the first call of
 * sound(), or in the constructor when the record asks for it.
 */
#include "startup/audio/AudioRef.h"

#include "core/Util.h"
#include "startup/assets/AssetLoader.h"
#include "startup/audio/SoundBook.h"

namespace stelmaran {

AudioRef::AudioRef(const MusicBookData::Music& raw, int assetType)
    : link(raw.link.value_or("")),
      volume(raw.volume),
      url(AssetURL::GetPath(assetType, raw.url.value_or(""))),
      milliseconds(raw.duration) {
  if (raw.loadImmediately()) sound();
}

const engine::AudioClipRef& AudioRef::sound() const {
  // `loaded` is set before the attempt, so a missing file is looked for only once.
  if (!std::exchange(loaded, true)) clip = AssetLoader::GetAudioClip(url);
  return clip;
}

float AudioRef::duration() const {
  // The division is between integers: 2500 milliseconds give 2 seconds.
  if (milliseconds > 0) return float(milliseconds / 1000);
  return sound() ? sound()->Length() : 0;
}

MusicRef::MusicRef(const MusicBookData::Music& raw) : AudioRef(raw, AssetURL::AUDIO_MUSIC) {}
SoundRef::SoundRef(const SoundBookData::Sound& raw) : AudioRef(raw, AssetURL::AUDIO_SOUND) {}

SoundPoolRef::SoundPoolRef(const SoundBookData::SoundPool& raw) : id(raw.id), link(raw.link.value_or("")) {
  // The sounds must already be in SoundBook, since their pointers are looked up here and kept.
  for (auto& name : Util::GetStringArrayFromStringProperty(raw.sounds))
    sounds.push_back(SoundBook::Lookup(name));
}

const SoundRef* SoundPoolRef::getRandomSound() const {
  return sounds.empty() ? nullptr : sounds[Util::randomInt(0, int(sounds.size()) - 1)];
}

}  // namespace stelmaran
