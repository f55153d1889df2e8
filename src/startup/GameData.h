#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/OfSession.h"
#include "engine/core/Ref.h"
#include "world/model/Zones.h"

namespace stelmaran {

class AudioManager;
class ItemTooltipContainer;
class Main;
class PersistentPlayerData;
class Project;
class TransactionIAPMobile;
class TutorialManager;
class WindowGenerator;
class GridMap;
class LayerAdjustment;
class LogInManager;

// What outlives the scenes: the session's singletons, and what one session hands over to the next.
class GameData {
 public:
  static GameData& instance();
  ~GameData();
  void Init();   // a new session and its game state; the former one hears nothing more
  void Clear();  // at the end of a session; the game state stays for code that is still running

  engine::Ref<Main> main;
  engine::Ref<WindowGenerator> windowGenerator;
  engine::Ref<TutorialManager> tutorialManager;
  engine::Ref<AudioManager> audioManager;
  engine::Ref<LogInManager> logInManager;
  engine::Ref<TransactionIAPMobile> transactionIAPMobile;  // on phones
  engine::Ref<GridMap> grid;                               // of the place that shows
  engine::Ref<LayerAdjustment> layerAdjustment;
  engine::Ref<engine::Object> battleTextPool;  // holds the texts that float over a battle
  engine::Ref<ItemTooltipContainer> windowTooltipContainer, windowTooltipContainerCompare;
  std::unique_ptr<Project> PROJECT;
  PersistentPlayerData* const SAVE_STATE;  // what the device remembers

  std::optional<std::vector<int>> friendCharIDsToUpdate{
      std::in_place};  // who came online before the first hero

  // The way back to the zone map.
  OfSession<std::optional<ZoneNodeID>> lastNode;  // which the player was heading for
  OfSession<bool> zoneWindowTween;                // the map moves on to the next node
  OfSession<int> recentGvENode{-1};

  // Set when a session ends, and read by the next start.
  bool DISCONNECTED = false, RELOG = true;  // RELOG: log in again without asking
  std::string DISCONNECT_ERROR_MESSAGE, SERVER_INSTANCE_ID;
  int DUEL_CHAR_ID = 0, BRAWL_INDEX = 0;
  bool RELOAD_SERVER_XML_FILES = true;  // else the books and texts of the former session serve
  bool DISPLAY_LOGOS = true;            // once per run of the program

 private:
  GameData();
};

}  // namespace stelmaran
