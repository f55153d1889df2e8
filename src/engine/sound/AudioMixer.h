#pragma once

namespace engine {

// A volume that many sources share, below that of its parent.
struct AudioGroup {
  std::shared_ptr<AudioGroup> parent;
  float volume = 1;
  float Loudness() const { return parent ? volume * parent->Loudness() : volume; }
};

// The groups of a program, each found by its path: "Master/Music" is a part of "Master".
class AudioMixer {
 public:
  explicit AudioMixer(const std::vector<std::string>& paths);
  std::shared_ptr<AudioGroup> FindGroup(const std::string& path) const;  // none when there is none

 private:
  std::map<std::string, std::shared_ptr<AudioGroup>> groups;
};

}  // namespace engine
