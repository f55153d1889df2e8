#pragma once
#include <filesystem>

#include "engine/motion/Routine.h"
#include "engine/system/Walk.h"

namespace driver {

using Words = std::vector<std::string>;

// A word whose work takes frames: that begins when `isReady` answers an empty text.
struct Deed {
  using Work = std::function<engine::Routine(Words words)>;
  Deed(const std::string& name, engine::Walk::Step isReady, Work work);
};

inline std::string AtOnce(const Words&) { return ""; }

// Takes the steps of a walk, one a line, with the same input as a player's. Each waits up to ten seconds for
// what it needs, or as long as "within 60" before it says, and then fails with what is on screen instead.
class WalkPlayer {
 public:
  struct Failure : std::runtime_error {
    using runtime_error::runtime_error;
  };
  // "$1" in the file is the first of the arguments.
  static engine::Routine Play(std::filesystem::path file, Words arguments = {});
  static engine::Routine Take(std::string line);

  static double Waited() { return waited; }  // by the step that is being tried
  // Something is wrong, but the walk can go on; it fails at its end.
  static void NoteFault(const std::string& fault);
  static int FaultCount() { return faults; }
  static int MissCount() { return misses; }  // of the steps that may fail, since "maybe" stands before them

 private:
  static inline double waited = 0;
  static inline int faults = 0, misses = 0;
};

}  // namespace driver
