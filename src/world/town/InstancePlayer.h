#pragma once
#include "net/ServerObject.h"
#include "world/model/fishing/InstanceFishingData.h"
#include "world/town/InstanceObject.h"
#include "world/town/NamePlate.h"

namespace stelmaran {

class CharacterData;
class InstanceFishingBobber;
class ItemRef;

// A hero in the town: the player's own, or another player's.
class InstancePlayer : public InstanceObject {
 public:
  static constexpr int MOUNT_NAME_OFFSET = -50;  // downwards, of a rider's name

  // Of a record in the room's messages; none for one that tells of no hero.
  static InstancePlayer* FromServerObject(const ServerObject& record, Instance& scene);
  void CreateInstancePlayer(Instance& scene, Tile* tile, std::shared_ptr<CharacterData> data);

  // The town soon builds the figure anew, and reads the newest record only then: it may be long. Who needs it
  // sooner has it read.
  void SetCharacterData(const ServerObject& record);
  void ReadNews();
  bool awaitsFigure() const { return outdated; }
  void LoadAssets() override;
  void AddCollidersAndHover() override;
  float GetNameYPosition() const;

  void UpdateMovementSpeedMult();  // of the own hero; the others tell theirs with every walk
  void SetPath(std::vector<Tile*> path) override;
  void SetFlipped(bool flipped) { SetYRotation(flipped ? 180 : 0); }  // looks to the left
  engine::Vector2 GetCameraPoint() const override;
  bool isMe() const;

  // ---- At the lake (fishing/InstancePlayerFishing.cpp)
  void SetFishingData(std::optional<InstanceFishingData> data);  // he takes the rod, or puts it away
  void UpdateAnimation(bool transition);  // pose and bobber, after his state has changed
  int GetFishingDistanceMin() const;
  int GetFishingDistanceMax() const;
  engine::Vector2 GetRodPosition() const;  // of its tip, in his own space
  void ShowItemObtained(const ItemRef* item);
  ObjectEvent<GridObject*> BOBBER_COMPLETE;  // it has landed
  std::optional<InstanceFishingData> fishingData;
  engine::Ref<InstanceFishingBobber> bobber;

  std::shared_ptr<CharacterData> characterData;
  engine::Ref<NamePlate> nameTxt;  // no child of his, but of the map

 protected:
  bool glowsAsOne() const override { return true; }  // with his mount
  SWFAsset* ActorOf(std::string_view label) const override;

 private:
  void LoadCharacterData();
  void LoadBobber(bool transition, float slope, float slopeSpeed);
  void ClearBobber();

  ServerObject news;       // the newest record, until it is read
  bool outdated = false;   // the figure shows an earlier state, or nothing yet
  float namePosition = 0;  // as the layout has it

  COMPONENT(InstancePlayer, InstanceObject, nameTxt)
};

}  // namespace stelmaran
