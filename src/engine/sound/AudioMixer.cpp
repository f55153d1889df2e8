#include "engine/sound/AudioMixer.h"

namespace engine {

AudioMixer::AudioMixer(const std::vector<std::string>& paths) {
  for (auto& path : paths) {
    std::shared_ptr<AudioGroup> parent;
    for (size_t end = 0; end != path.npos;) {
      end = path.find('/', end + 1);
      auto& group = groups[path.substr(0, end)];
      if (!group) group = std::make_shared<AudioGroup>(parent);
      parent = group;
    }
  }
}

std::shared_ptr<AudioGroup> AudioMixer::FindGroup(const std::string& path) const {
  auto group = groups.find(path);
  return group == groups.end() ? nullptr : group->second;
}

}  // namespace engine
