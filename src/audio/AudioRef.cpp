/*
 * Turns the records of music, sounds and sound pools into refs that hold a link, a path and a
 * volume. The clip is loaded by the first call of sound(), or at once if the record says so.
 */
#include "audio/AudioRef.h"

#include "assets/AssetLoader.h"
#include "audio/SoundBook.h"
#include "core/Util.h"

namespace stelmaran {

AudioRef::AudioRef(const MusicBookData::Music& raw, int assetType)
    : link(raw.link.value_or("")),
      url(AssetURL::GetPath(assetType, raw.url.value_or(""))),
      value(raw.value.value_or("")),
      volume(raw.volume),
      loadLocal(raw.loadLocal()),
      milliseconds(raw.duration) {
  if (raw.loadImmediately()) Load();
}

void AudioRef::Load() const {
  if (!clip) clip = AssetLoader::GetAudioClip(url);
  // Set even when no clip came back, so that a missing file is not asked for again at each play.
  loaded = true;
}

void AudioRef::Destroy() const {
  if (std::exchange(clip, nullptr)) loaded = false;
}

const engine::AudioClipRef& AudioRef::sound() const {
  if (!loaded) Load();
  return clip;
}

float AudioRef::duration() const {
  // Whole division: 2500 milliseconds give 2 seconds.
  if (milliseconds > 0) return float(milliseconds / 1000);
  return sound() ? sound()->Length() : 0;
}

MusicRef::MusicRef(const MusicBookData::Music& raw) : AudioRef(raw, AssetURL::AUDIO_MUSIC) {}
SoundRef::SoundRef(const SoundBookData::Sound& raw)
    : AudioRef(raw, AssetURL::AUDIO_SOUND), musicVolume(raw.musicVolume) {}

SoundPoolRef::SoundPoolRef(const SoundBookData::SoundPool& raw) : id(raw.id), link(raw.link.value_or("")) {
  // The sounds are looked up here, so SoundBook must already hold them. An unknown name is kept as
  // null.
  for (auto& name : Util::GetStringArrayFromStringProperty(raw.sounds))
    sounds.push_back(SoundBook::Lookup(name));
}

const SoundRef* SoundPoolRef::getRandomSound() const {
  return sounds.empty() ? nullptr : sounds[Util::randomInt(0, int(sounds.size()) - 1)];
}

}  // namespace stelmaran
