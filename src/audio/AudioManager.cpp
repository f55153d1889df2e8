/*
 * Plays music on one channel and sounds on a pool of sources, with volumes made up of the records
 * and the player's settings. OnCreated reads the mixer and sets up the channel and the pool, which
 * the other methods rely on. Links are looked up in the books and passed on as refs. Fades are
 * kept in two tweens, chosen by the channel's group, and a change of music ends the fade before
 * it.
 */
#include "audio/AudioManager.h"

#include <nlohmann/json.hpp>

#include "assets/AssetLoader.h"
#include "audio/AudioSourcePool.h"
#include "audio/MusicBook.h"
#include "audio/SoundBook.h"
#include "device/PersistentPlayerData.h"
#include "engine/input/Pointers.h"
#include "engine/system/Walk.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float fadeSeconds = 5;

float MusicVolume() { return PersistentPlayerData::instance().musicVolume; }
float SoundVolume() { return PersistentPlayerData::instance().soundVolume; }

// Its file gives each group a volume.
AudioMixer ReadMixer(std::string_view path) {
  std::map<std::string, float> volumes =
      nlohmann::json::parse(AssetLoader::GetAsset<TextAsset>(path).value());
  // The mixer is made with the group names first, so that each group exists when its volume is
  // set.
  auto paths = std::views::keys(volumes);
  AudioMixer mixer({paths.begin(), paths.end()});
  for (auto& [group, volume] : volumes) mixer.FindGroup(group)->volume = volume;
  return mixer;
}

}  // namespace

void AudioManager::OnCreated() {
  LoadDetails(ReadMixer("ui/audio/MainAudioMixer"));
  SoundBook::InitPacked();
}

void AudioManager::LoadDetails(const AudioMixer& audioMixer) {
  if (auto* other = Get<AudioSource>()) other->SetEnabled(false);
  musicChannel = object()->Add<AudioSource>();
  // FadeOf compares groups with this one to tell music from sounds, so it has to be set before the
  // first fade.
  musicChannel->group = audioMixer.FindGroup("Master/Music");
  audioSourcePool = Object::New("AudioSourcePool", object())->Add<AudioSourcePool>();
  audioSourcePool->LoadDetails(POOL_INITIAL_OBJECTS, audioMixer);
  Pointers::Used().Add(this, [this] { PlaySoundLink(SoundRef::BUTTON_CLICK); });
}

// ---- sounds

void AudioManager::PlaySoundLink(std::string_view link, float volume) {
  if (!link.empty()) PlaySound(SoundBook::Lookup(link), volume);
}

void AudioManager::PlaySoundPoolLink(std::string_view link, float volume) {
  if (auto* pool = link.empty() ? nullptr : SoundBook::LookupPoolLink(link))
    PlaySound(pool->getRandomSound(), volume);
}

void AudioManager::PlaySound(const SoundRef* soundRef, float volume) {
  // sound() is asked last because it may load the file; a sound that is muted for another reason
  // loads nothing.
  if (!soundRef || volume <= 0 || SoundVolume() <= 0 || paused || !soundRef->sound()) return;
  // The three volumes multiply: a setting of 0.5, a record of 0.8 and a volume of 0.5 give 0.2.
  AudioSource& source = audioSourcePool->GetAvailableAudioSource(GetSoundVolume(*soundRef) * volume);
  source.clip = soundRef->sound();
  source.Play();
  Walk::Hear(soundRef->link);
}

float AudioManager::GetSoundVolume(const SoundRef& soundRef) { return SoundVolume() * soundRef.volume; }

// ---- music

void AudioManager::PlayMusicLink(std::string_view link) {
  if (!link.empty()) PlayMusic(MusicBook::Lookup(link));
}

void AudioManager::PlayMusic(const MusicRef* musicRef, MusicStart how) {
  // A piece whose file is missing is treated like no piece at all, so the current one fades out.
  if (!musicRef || !musicRef->sound()) return StopMusic(true);
  musicChannel->Stop();
  musicChannel->clip = musicRef->sound();
  musicChannel->loop = how.loop;
  float from = float(how.position) / 1000;
  // A position of 1500 begins at 1.5 seconds; in a clip of 1.2 seconds it lies past the end, and
  // the piece begins at 0.
  musicChannel->SetPosition(from > 0 && from < musicChannel->clip->Length() ? from : 0);
  // Either branch kills the former fade. Otherwise a fade-out still under way could stop the new
  // piece.
  if (how.tween && !paused)
    TweenVolume(0, GetMusicVolume(*musicRef), *musicChannel, false);
  else
    UpdateMusic();
  musicChannel->Play();
}

void AudioManager::StopMusic(bool tween) {
  if (tween) return TweenVolume(musicChannel->volume, 0, *musicChannel, true);
  TweenStop(*musicChannel);
  musicChannel->Stop();
}

int AudioManager::GetMusicPosition() const { return int(musicChannel->position() * 1000); }

float AudioManager::GetMusicVolume(const MusicRef& musicRef) const {
  return paused ? 0 : musicRef.volume * MusicVolume();
}

void AudioManager::PauseMusic() {
  paused = true;
  TweenStop(*musicChannel);
  musicChannel->Pause();
}

void AudioManager::UnpauseMusic() {
  paused = false;
  TweenStop(*musicChannel);
  musicChannel->Resume();
}

void AudioManager::UpdateVolume(float musicVolume) {
  TweenStop(*musicChannel);
  musicChannel->volume = musicVolume;
}

void AudioManager::UpdateMusic() { UpdateVolume(paused ? 0 : MusicVolume()); }

// ---- fades

void AudioManager::TweenVolume(float volumeStart, float volumeEnd, AudioSource& channel, bool stop) {
  // Killing the former tween first leaves a single fade to set the volume.
  TweenStop(channel);
  channel.volume = volumeStart;
  // This is a reference to the member, so the tween assigned next is the one that TweenStop later
  // kills.
  Tween& fade = FadeOf(channel);
  fade = Tween::Value(Ref(&channel), {volumeStart, volumeEnd, fadeSeconds}, [&channel](float volume) {
           channel.volume = volume;
         }).Ease(Easing::Linear);
  if (stop) fade.Then(&channel, [&channel] { channel.Stop(); });
}

}  // namespace stelmaran
