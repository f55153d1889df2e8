#pragma once
#include "engine/text/Text.h"
#include "net/ServerObject.h"
#include "world/town/InstanceObject.h"

namespace stelmaran {

class CharacterData;

// A hero in the town: the player's own, or another player's.
class InstancePlayer : public InstanceObject {
 public:
  // Of a record in the room's messages; none for one that tells of no hero.
  static InstancePlayer* FromServerObject(const ServerObject& record, Instance& scene);

  void SetCharacterData(std::shared_ptr<CharacterData> data);  // the town soon builds the figure anew
  bool awaitsFigure() const { return outdated; }
  void LoadAssets() override;
  void SetPath(std::vector<Tile*> path) override;
  void SetFlipped(bool flipped);  // looks to the left
  engine::Vector2 GetCameraPoint() const override;
  bool isMe() const;

  std::shared_ptr<CharacterData> characterData;

 protected:
  void AddCollidersAndHover() override;

 private:
  void LoadCharacterData();
  void UpdateMovementSpeedMult();

  bool outdated = false;  // the figure shows an earlier state, or nothing yet
  engine::Ref<engine::Text> nameTxt;

  COMPONENT(InstancePlayer, InstanceObject, nameTxt)
};

}  // namespace stelmaran
