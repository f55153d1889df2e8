#pragma once
#include <memory>
#include <string>

#include "engine/core/Ref.h"

namespace stelmaran {

class AudioManager;
class Main;
class PersistentPlayerData;
class Project;
class TutorialManager;
class WindowGenerator;

// What outlives the scenes: the session's singletons, and what one session hands over to the next.
class GameData {
 public:
  static GameData& instance();
  ~GameData();
  void Init();   // a new game state; the former one hears nothing more
  void Clear();  // at the end of a session; the game state stays for code that is still running

  engine::Ref<Main> main;
  engine::Ref<WindowGenerator> windowGenerator;
  engine::Ref<TutorialManager> tutorialManager;
  engine::Ref<AudioManager> audioManager;
  std::unique_ptr<Project> PROJECT;
  const std::unique_ptr<PersistentPlayerData> SAVE_STATE;  // what the device remembers

  // Set when a session ends, and read by the next start.
  bool DISCONNECTED = false, RELOG = true;  // RELOG: log in again without asking
  std::string DISCONNECT_ERROR_MESSAGE, SERVER_INSTANCE_ID;
  int DUEL_CHAR_ID = 0, BRAWL_INDEX = 0;

 private:
  GameData();
};

}  // namespace stelmaran
