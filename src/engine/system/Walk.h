#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/motion/Routine.h"

namespace engine {

class Object;

// Plays a written walk through the running program, with the same input as a player's. One step a line; each
// waits up to ten seconds for what it needs, and then fails with what is on screen instead:
//
//   open Gallery                         # a scene
//   see HeroSelectWindow                 # shown and enabled
//   click HeroSelectWindow/confirmBtn    # at its place on screen, through the real picking
//   type emailTxt mara@example.org
//   key Escape
//   text topperTxt "Your heroes"         # its visible text
//   gone LoadingWindow
//   drag rowA rowB
//   wait 0.5
//   shot hero-select.png                 # a picture of the frame, to look at
//   heard buttonclick                    # the sound was played since the last time that a step asked for it;
//                                        # step_* is any that begins so
class Walk {
 public:
  // Ends the program when it is through: 0, or 1 after a failed step.
  static void Start(const std::filesystem::path& file);
  // From the frame after next, when all is laid out.
  static void ShootAndQuit(const std::filesystem::path& png, double afterSeconds);

  // Words that the game adds. A step is tried every frame until it answers an empty text; any other says what
  // is missing.
  using Step = std::function<std::string(const std::vector<std::string>& words)>;
  static std::map<std::string, Step>& Words();
  static void Hear(const std::string& sound);

 private:
  static Routine Play(std::filesystem::path file);
  static Routine Shoot(std::filesystem::path png, double afterSeconds);
  static Routine Click(Vector2 from, Vector2 to);
};

}  // namespace engine
