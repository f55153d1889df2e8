#pragma once
#include "engine/scene/Component.h"
#include "net/ServerObject.h"
#include "world/InstanceRef.h"

namespace stelmaran {

// The protocol of the room in which the players of a place meet.
struct InstanceExtension {
  void DoPlayerExit() const;
  int roomID = 0;
};

// The town, or another place where the hero walks among other players.
class Instance : public engine::Component {
 public:
  // None for another player's armory of whom nothing is known: then it has asked for the town instead.
  static Instance* FromServerObject(const ServerObject& push);
  static const InstanceRef* GetInstanceRefFromServerObject(
      const ServerObject& push);  // none for an unknown one
  void AddedToStage(const std::string& scene);

  void ShowInstance(bool show) { object()->SetActive(show); }
  void ShowInterface(bool) {}
  void UpdateUIButtons() {}
  void SetFishingInterface(bool) {}
  void SetGuildHallInterface(bool) {}
  bool CheckTutorial() { return false; }  // whether it showed something

  // At the start of play: looks for credits of the offerwall again, and nobody travels.
  static void ResetForceOfferwall() { forceOfferwall = true; }
  static void ResetAutoTravelType() { autoTravelType = -1; }
  static inline bool forceOfferwall = true;
  static inline int autoTravelType = -1;

  const InstanceRef* instanceRef = nullptr;
  InstanceExtension extension;
  bool allowMovement = true, offerwallChecked = false;

  COMPONENT(Instance, engine::Component)
};

}  // namespace stelmaran
