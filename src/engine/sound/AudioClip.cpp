#include "engine/sound/AudioClip.h"

#include <SDL.h>

#include "engine/system/Resources.h"

namespace engine {

namespace {

constexpr int rate = 44100, channels = 2;
constexpr double longestWhole = 10;  // seconds

// Where there is no sound card, sounds run on silently, as long as they would last.
bool OpenDevice() {
  if (Mix_OpenAudio(rate, AUDIO_S16SYS, channels, 1024) == 0) return true;
  Log::Info(fmt::format("no sound: {}", Mix_GetError()));
  return SDL_AudioInit("dummy") == 0 && Mix_OpenAudio(rate, AUDIO_S16SYS, channels, 1024) == 0;
}

}  // namespace

std::shared_ptr<AudioClip> AudioClip::Load(std::string_view path) {
  auto* file = Resources::Instance().Find(ResourceType::Sound, path);
  return file ? LoadFile(*file) : nullptr;
}

std::shared_ptr<AudioClip> AudioClip::LoadFile(const std::filesystem::path& file) {
  static const bool open = OpenDevice();
  if (!open) return nullptr;
  auto clip = std::make_shared<AudioClip>();
  clip->stream.reset(Mix_LoadMUS(file.c_str()));
  clip->length = float(Mix_MusicDuration(clip->stream.get()));
  if (clip->stream && clip->length > longestWhole) return clip;

  clip->stream.reset();
  clip->whole.reset(Mix_LoadWAV(file.c_str()));
  if (!clip->whole) {
    Log::Error(fmt::format("{} can't be played: {}", file.string(), Mix_GetError()));
    return nullptr;
  }
  clip->length = float(clip->whole->alen) / (rate * channels * sizeof(int16_t));
  return clip;
}

}  // namespace engine
