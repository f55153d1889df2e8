#include "engine/sound/AudioClip.h"

#include <SDL.h>

#include "engine/system/Resources.h"

namespace engine {

namespace {

constexpr int rate = 44100, channels = 2;
constexpr double longestWhole = 10;  // seconds

// Without a sound card or a display, sounds run on silently, as long as they would last.
bool OpenDevice() {
  auto open = [] { return Mix_OpenAudio(rate, AUDIO_S16SYS, channels, 1024) == 0; };
  const char* display = SDL_GetCurrentVideoDriver();
  if ((!display || display != std::string_view("offscreen")) && open()) return true;
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  return open();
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
