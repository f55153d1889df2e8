#pragma once
#include "net/areas/BaseDALC.h"
#include "startup/StartStage.h"

namespace stelmaran {

class Character;
class InstanceInterface;

// The last stage: loads the game data, makes the books of it, and brings the hero into the world.
class GameEntry : public StartStage {
 public:
  void DoLoadXMLs();
  void ProcessLogin();    // the hero of the login's reply enters, or the player chooses one
  void ContinueToTown();  // with the hero that the game state has
  void OnCharacterChecked() { ContinueToTown(); }

  void InitCurrencies();                      // their tiles show, and follow the hero
  InstanceInterface* AddInstanceInterface();  // over no map
  void ReCheckAdsAvailability();              // in ten seconds, unless that is planned already

 protected:
  engine::Ref<engine::Text> version;               // of this build, until the town
  bool loadsGameData = true;                       // else the books of the former session serve
  ServerObject characterLoginServerObject;         // the login's reply, until its hero is there
  bool firstTimeInitSharedObjectsObtained = true;  // false: the former client's settings could not be read

 private:
  void OnLoadXMLs(const DALCEvent& event);
  void InitDLC();
  void OnDLCProgressUpdated(float part);
  void InitXML();
  void OnProcessXMLErrorHandler();
  void StartSliceInitBooks();
  engine::Routine SliceInitBooks();
  void UpdateSliceProgress(float percent);
  void SliceBooksFinalize();
  engine::Routine EndLoginProcessAndActiveTown();
  void Introduce(Character& hero);
  void EnterWith(const ServerObject& reply);
  void GoToTown();
  void CheckArmory();
  void OnTimerCheckAdsAvailability();
  // Back to the start, which tells the player why.
  void Fail(const std::string& report, const char* text = "ui_getting_server_data_error");

  ServerObject xmlServerObject;  // the documents, until they are read
  CoroutineTimer::Handle gameDataTimer = 0, adReCheckTimer = 0;

  COMPONENT(GameEntry, StartStage, (version, "version?"), CheckArmory)
};

}  // namespace stelmaran
