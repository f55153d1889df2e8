#pragma once
#include <map>

namespace stelmaran {

class ServerObject;

// Which steps of the tutorial the hero has seen.
class Tutorial {
 public:
  enum Step { AUTO_PILOT_BUTTON = 23, DAILY_QUEST_BUTTON = 48, DAILY_QUEST_LOOT = 49 };

  static Tutorial fromServerObject(const ServerObject& params);

  bool GetState(int id) const {
    auto found = states.find(id);
    return found != states.end() && found->second;
  }
  void SetState(int id, bool state = true) { changed = std::exchange(states[id], state) != state || changed; }

  std::map<int, bool> states;
  bool changed = false;  // since they were last sent
};

}  // namespace stelmaran
