#include "engine/sound/AudioClip.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <fstream>

#include "engine/system/Resources.h"

namespace engine {

namespace {

constexpr int rate = 44100, channels = 2;
constexpr double longestWhole = 30;  // seconds: 5 MB. What is longer is music

// Without a sound card or a display, sounds run on silently, as long as they would last.
bool OpenDevice() {
  constexpr int ahead = 2048;  // samples: a busy computer fills half as many too late
  auto open = [] { return Mix_OpenAudio(rate, AUDIO_S16SYS, channels, ahead) == 0; };
  const char* display = SDL_GetCurrentVideoDriver();
  if ((!display || display != std::string_view("offscreen")) && open()) return true;
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
  return open();
}

}  // namespace

void AudioClip::Free::operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
void AudioClip::Free::operator()(void* music) const { Mix_FreeMusic(static_cast<Mix_Music*>(music)); }

std::shared_ptr<AudioClip> AudioClip::Load(std::string_view path) {
  auto bytes = Resources::Instance().Read(ResourceType::Sound, path);
  return bytes ? Make(std::move(*bytes), path) : nullptr;
}

std::shared_ptr<AudioClip> AudioClip::LoadFile(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  return Make(std::string(std::istreambuf_iterator<char>(in), {}), file.string());
}

std::shared_ptr<AudioClip> AudioClip::Make(std::string bytes, std::string_view name) {
  static const bool open = OpenDevice();
  if (!open) return nullptr;
  auto clip = std::make_shared<AudioClip>();
  clip->bytes = std::move(bytes);
  auto file = [&] { return SDL_RWFromConstMem(clip->bytes.data(), int(clip->bytes.size())); };
  Mix_Music* music = Mix_LoadMUS_RW(file(), 1);
  clip->stream.reset(music);
  clip->length = float(Mix_MusicDuration(music));
  if (clip->stream && clip->length > longestWhole) return clip;

  clip->stream.reset();
  clip->whole.reset(Mix_LoadWAV_RW(file(), 1));
  clip->bytes = {};
  if (!clip->whole) {
    Log::Error(fmt::format("{} can't be played: {}", name, Mix_GetError()));
    return nullptr;
  }
  clip->length = float(clip->whole->alen) / (rate * channels * sizeof(int16_t));
  return clip;
}

}  // namespace engine
