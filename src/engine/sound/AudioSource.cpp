#include "engine/sound/AudioSource.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace engine {

namespace {

AudioSource* streaming = nullptr;  // who plays the one long clip

// Channels that no source uses any more. Never destroyed: sources may outlive everything at the end.
std::vector<int>& FreeChannels() {
  static auto& channels = *new std::vector<int>;
  return channels;
}

int TakeChannel() {
  static int count = 0;
  auto& free = FreeChannels();
  if (free.empty()) {
    Mix_AllocateChannels(++count);
    return count - 1;
  }
  int channel = free.back();
  free.pop_back();
  return channel;
}

}  // namespace

AudioSource::~AudioSource() {
  Stop();
  if (channel >= 0) FreeChannels().push_back(channel);
}

void AudioSource::Play() {
  float from = std::exchange(startAt, 0.f);
  Stop();
  if (!clip || !running()) return;
  playing = clip;
  if (playing->stream) {
    if (streaming) streaming->Stop();
    streaming = this;
    ApplyVolume();
    Mix_FadeInMusicPos(static_cast<Mix_Music*>(playing->stream.get()), loop ? -1 : 1, 0, from);
  } else {
    if (channel < 0) channel = TakeChannel();
    startedAt = SDL_GetTicks64();
    ApplyVolume();
    Mix_PlayChannel(channel, playing->whole.get(), loop ? -1 : 0);
  }
}

void AudioSource::Pause() {
  if (!isPlaying()) return;
  paused = true;
  pausedAt = SDL_GetTicks64();
  playing->stream ? Mix_PauseMusic() : Mix_Pause(channel);
}

void AudioSource::Resume() {
  if (!paused) return;
  paused = false;
  startedAt += SDL_GetTicks64() - pausedAt;
  playing->stream ? Mix_ResumeMusic() : Mix_Resume(channel);
}

void AudioSource::Stop() {
  if (!playing) return;
  if (!playing->stream) {
    Mix_HaltChannel(channel);
  } else if (streaming == this) {
    Mix_HaltMusic();
    streaming = nullptr;
  }
  playing = nullptr;
  paused = false;
}

bool AudioSource::isPlaying() const { return Sounds() && !paused; }

bool AudioSource::Sounds() const {
  if (!playing) return false;
  return playing->stream ? Mix_PlayingMusic() : Mix_Playing(channel);
}

float AudioSource::position() const {
  if (!Sounds()) return startAt;
  if (playing->stream) return float(Mix_GetMusicPosition(static_cast<Mix_Music*>(playing->stream.get())));
  uint64_t now = paused ? pausedAt : SDL_GetTicks64();
  return std::fmod(float(now - startedAt) / 1000, playing->length);
}

void AudioSource::SetPosition(float seconds) {
  if (Sounds() && playing->stream)
    Mix_SetMusicPosition(seconds);
  else
    startAt = seconds;
}

void AudioSource::ApplyVolume() {
  if (!playing) return;
  float loudness = volume * (group ? group->Loudness() : 1);
  int level = int(std::lround(std::clamp(loudness, 0.f, 1.f) * MIX_MAX_VOLUME));
  playing->stream ? Mix_VolumeMusic(level) : Mix_Volume(channel, level);
}

}  // namespace engine
