#pragma once
#include "net/ServerObject.h"
#include "world/town/InstanceBook.h"
#include "world/town/InstanceExtension.h"
#include "world/town/InstanceInput.h"

namespace stelmaran {

class InstancePlayer;

// The town, or another place where the hero walks among other players.
class Instance : public InstanceInput {
 public:
  static constexpr float OBJECT_SCALE = 3;  // of all pictures in it

  // None for another player's armory of whom nothing is known: then it has asked for the town instead.
  static Instance* FromServerObject(const ServerObject& push, std::shared_ptr<InstanceExtension> extension);
  static const InstanceRef* GetInstanceRefFromServerObject(
      const ServerObject& push);  // none for an unknown one
  void Create(const InstanceRef& ref);
  void AddedToStage(const std::string& scene);
  bool DoBack();  // asks whether to leave the game; false while the tutorial speaks
  void ShowInstance(bool show) { object()->SetActive(show); }

  void AddPlayer(const ServerObject& record);  // unless it is there already
  InstancePlayer* GetPlayer(int charID) const;
  void RemovePlayer(int charID);

  void UpdateObjectCollision(GridObject& object, bool added) override;

  // The rest of the interface, the use of objects, fishing and the guild hall's editor are still to come.
  void ShowInterface(bool) {}
  void UpdateUIButtons() {}
  void SetFishingInterface(bool) {}
  void SetGuildHallInterface(bool) {}
  bool CheckTutorial() { return false; }  // whether it showed something
  bool CheckPopups() { return false; }

  // At the start of play: looks for credits of the offerwall again, and nobody travels.
  static void ResetForceOfferwall() { FORCE_OFFERWALL = true; }
  static void SetAutoTravelType(int type) { AUTO_TRAVEL_TYPE = type; }
  static void ResetAutoTravelType() { AUTO_TRAVEL_TYPE = -1; }
  static inline bool FORCE_OFFERWALL = false;
  static inline int AUTO_TRAVEL_TYPE = -1;  // of the object to which the hero walks in the next place

  const InstanceRef* instanceRef = nullptr;
  std::shared_ptr<InstanceExtension> extension;  // none without a server
  std::vector<engine::Ref<InstancePlayer>> players;
  bool offerwallChecked = false;

 protected:
  void OnFrame() override;
  void ExecuteObject(InstanceObject& object) override;
  void DoPlayerMovement(const Tile& tile, float speedMult) override;

 private:
  void SetTiles();
  void LoadAssets();
  void CreateObjects();
  void Init();
  void BuildNextFigure();

  COMPONENT(Instance, InstanceInput)
};

}  // namespace stelmaran
