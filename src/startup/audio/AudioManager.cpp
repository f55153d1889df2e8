/*
 * Plays one piece of music on its own channel and sounds on a pool of sources that grows on
 * demand. Links are looked up in the books, and the resulting records are played at volumes scaled
 * by the player's settings. Music fades share one tween, which a direct change of volume or a stop
 * ends first.
 */
#include "startup/audio/AudioManager.h"

#include "engine/system/Walk.h"
#include "net/store/PersistentPlayerData.h"
#include "startup/GameData.h"
#include "startup/audio/MusicBook.h"
#include "startup/audio/SoundBook.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float fadeSeconds = 5;

float MusicVolume() { return GameData::instance().SAVE_STATE->musicVolume; }
float SoundVolume() { return GameData::instance().SAVE_STATE->soundVolume; }

}  // namespace

void AudioManager::OnCreated() {
  musicChannel = &AddAudioSource("Master/Music", "Music");
  // The packed sounds are there for use before the book of the game data is converted.
  SoundBook::InitPacked();
}

void AudioManager::PlaySoundLink(std::string_view link, float volume) {
  PlaySound(SoundBook::Lookup(link), volume);
}

void AudioManager::PlaySoundPoolLink(std::string_view link, float volume) {
  if (auto* pool = SoundBook::LookupPoolLink(link)) PlaySound(pool->getRandomSound(), volume);
}

void AudioManager::PlaySound(const SoundRef* soundRef, float volume) {
  volume *= SoundVolume();
  // The volume is checked before sound(), so that a muted sound doesn't load its file.
  if (!soundRef || volume <= 0 || paused || !soundRef->sound()) return;
  AudioSource& source = GetAvailableAudioSource();
  source.clip = soundRef->sound();
  // A call at 0.5 with the setting at 0.8 and a record at 0.5 plays at 0.2.
  source.volume = volume * soundRef->volume;
  source.Play();
  Walk::Hear(soundRef->link);
}

void AudioManager::PlayMusicLink(std::string_view link, bool loop, bool tween, int position) {
  if (!link.empty()) PlayMusic(MusicBook::Lookup(link), loop, tween, position);
}

void AudioManager::PlayMusic(const MusicRef* musicRef, bool loop, bool tween, int position) {
  if (!musicRef || !musicRef->sound()) return StopMusic(true);
  musicChannel->Stop();
  musicChannel->clip = musicRef->sound();
  musicChannel->loop = loop;
  float from = float(position) / 1000;
  // The position comes in milliseconds: 90500 starts at 90.5 seconds, or at the beginning when the
  // clip is no longer than that.
  musicChannel->SetPosition(from < musicChannel->clip->Length() ? from : 0);
  float volume = paused ? 0 : MusicVolume();
  if (tween && !paused)
    TweenVolume(0, musicRef->volume * volume, false);
  else
    UpdateVolume(volume);
  musicChannel->Play();
}

void AudioManager::StopMusic(bool tween) {
  // Fading from the present volume avoids a jump when a fade-in is cut short.
  if (tween) return TweenVolume(musicChannel->volume, 0, true);
  musicTween.Kill();
  musicChannel->Stop();
}

int AudioManager::GetMusicPosition() const { return int(musicChannel->position() * 1000); }

void AudioManager::PauseMusic() {
  paused = true;
  musicTween.Kill();
  musicChannel->Pause();
}

void AudioManager::UnpauseMusic() {
  paused = false;
  musicTween.Kill();
  musicChannel->Resume();
}

void AudioManager::UpdateVolume(float musicVolume) {
  musicTween.Kill();
  musicChannel->volume = musicVolume;
}

void AudioManager::TweenVolume(float volumeStart, float volumeEnd, bool stop) {
  // This also kills the running tween, so that two fades never write to the channel at once.
  UpdateVolume(volumeStart);
  musicTween = Tween::Value(musicChannel, volumeStart, volumeEnd, fadeSeconds, [this](float volume) {
                 musicChannel->volume = volume;
               }).Ease(Easing::Linear);
  if (stop) musicTween.Then(this, [this] { musicChannel->Stop(); });
}

// There are as many as ever sounded at once.
AudioSource& AudioManager::GetAvailableAudioSource() {
  // A source that has finished is used again. Only when all are busy is another added, named after
  // the count so far: AudioObj-0, then AudioObj-1.
  for (auto& source : sources)
    if (!source->isPlaying()) return *source;
  return *sources.emplace_back(&AddAudioSource("Master/Sound", fmt::format("AudioObj-{}", sources.size())));
}

AudioSource& AudioManager::AddAudioSource(const char* group, std::string name) {
  auto* source = Object::New(std::move(name), object())->Add<AudioSource>();
  source->group = audioMixer.FindGroup(group);
  return *source;
}

}  // namespace stelmaran
