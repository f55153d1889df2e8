#pragma once
#include <memory>
#include <string>

namespace stelmaran {

class Project;

// What outlives the scenes: the session's singletons, and what one session hands over to the next.
class GameData {
 public:
  static GameData& instance();
  ~GameData();
  void Init();  // a new game state; the former one hears nothing more

  std::unique_ptr<Project> PROJECT;

 private:
  GameData();
};

}  // namespace stelmaran
