#pragma once
#include "net/ServerObject.h"
#include "world/town/InstanceObject.h"
#include "world/town/NamePlate.h"

namespace stelmaran {

class CharacterData;

// A hero in the town: the player's own, or another player's. How he fishes is still to come.
class InstancePlayer : public InstanceObject {
 public:
  static constexpr int MOUNT_NAME_OFFSET = -50;  // downwards, of a rider's name

  // Of a record in the room's messages; none for one that tells of no hero.
  static InstancePlayer* FromServerObject(const ServerObject& record, Instance& scene);
  void CreateInstancePlayer(Instance& scene, Tile* tile, std::shared_ptr<CharacterData> data);

  void SetCharacterData(std::shared_ptr<CharacterData> data);  // the town soon builds the figure anew
  bool awaitsFigure() const { return outdated; }
  void LoadAssets() override;
  void AddCollidersAndHover() override;
  float GetNameYPosition() const;

  void UpdateMovementSpeedMult();  // of the own hero; the others tell theirs with every walk
  void SetPath(std::vector<Tile*> path) override;
  void SetFlipped(bool flipped) { SetYRotation(flipped ? 180 : 0); }  // looks to the left
  engine::Vector2 GetCameraPoint() const override;
  bool isMe() const;

  std::shared_ptr<CharacterData> characterData;
  engine::Ref<NamePlate> nameTxt;  // no child of his, but of the map

 protected:
  bool glowsAsOne() const override { return true; }  // with his mount

 private:
  void LoadCharacterData();

  bool outdated = false;   // the figure shows an earlier state, or nothing yet
  float namePosition = 0;  // as the layout has it

  COMPONENT(InstancePlayer, InstanceObject, nameTxt)
};

}  // namespace stelmaran
