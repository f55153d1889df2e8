#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

// What the game has to do with written walks; their player lives with the samples. A feature adds its words
// in a file of its own:
//   const Walk::Word rides{"rides", [](auto& words) { return IsRiding(words.at(1)) ? "" : "he is on foot";
//   }};
class Walk {
 public:
  // A step is tried every frame until it answers an empty text; any other says what is missing.
  using Step = std::function<std::string(const std::vector<std::string>& words)>;
  struct Word {
    Word(const std::string& name, Step step);
  };
  static std::map<std::string, Step>& Words();

  static void Hear(const std::string& sound) {
    if (listener) listener(sound);
  }
  static inline std::function<void(const std::string& sound)> listener;
};

}  // namespace engine
