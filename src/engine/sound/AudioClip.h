#pragma once
#include <filesystem>

struct Mix_Chunk;

namespace engine {

// A sound, ready to be played by any number of sources. Long ones, such as music, are read while they play;
// of these only one sounds at a time.
class AudioClip {
 public:
  // A packed sound ("assets/audio_sound/buttonclick"), or a file. None when it is missing or can't be read.
  static std::shared_ptr<AudioClip> Load(std::string_view path);
  static std::shared_ptr<AudioClip> LoadFile(const std::filesystem::path& file);
  static std::shared_ptr<AudioClip> Make(std::string bytes,
                                         std::string_view name);  // which stands in the log

  float Length() const { return length; }  // seconds

 private:
  friend class AudioSource;
  struct Free {
    void operator()(Mix_Chunk* chunk) const;
    void operator()(void* music) const;
  };
  std::string bytes;                       // that are streamed
  std::unique_ptr<void, Free> stream;      // a Mix_Music, which only the mixer's own header can name
  std::unique_ptr<Mix_Chunk, Free> whole;  // one of the two
  float length = 0;
};
using AudioClipRef = std::shared_ptr<AudioClip>;

}  // namespace engine
