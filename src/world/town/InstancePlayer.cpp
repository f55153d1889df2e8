#include "world/town/InstancePlayer.h"

#include "character/CharacterData.h"
#include "engine/scene/Layout.h"
#include "net/Project.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"
#include "startup/assets/SWFAsset.h"
#include "ui/hero/drawing/CharacterDisplay.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

namespace {

constexpr float plateHeight = 112, mountHeight = 50;
constexpr float bodyHeight = 20;      // of its middle above the feet
constexpr float figureScale = 0.75f;  // a figure's pixels are 4 units, those of the town 3

}  // namespace

InstancePlayer* InstancePlayer::FromServerObject(const ServerObject& record, Instance& scene) {
  auto data = CharacterData::fromServerObject(record);
  auto* made = data ? Layout::Open("ui/instance/InstancePlayer", scene.object()) : nullptr;
  auto* player = made ? made->Get<InstancePlayer>() : nullptr;
  if (!player) return nullptr;
  player->instance = &scene;
  Tile* tile = record.Has(INSTANCE_TILE_ID) ? scene.getTileByID(record.GetInt(INSTANCE_TILE_ID)) : nullptr;
  player->LoadDetails(scene, tile, DEFAULT_SPEED, false);
  player->SetFlipped(record.GetBool(INSTANCE_FLIPPED));
  player->SetCharacterData(std::move(data));
  return player;
}

bool InstancePlayer::isMe() const {
  auto& project = GameData::instance().PROJECT;
  return characterData && project && project->character && project->character->id == characterData->charID;
}

void InstancePlayer::SetCharacterData(std::shared_ptr<CharacterData> data) {
  characterData = std::move(data);
  object()->name = characterData->name;
  outdated = true;
  UpdateMovementSpeedMult();
}

void InstancePlayer::LoadAssets() {
  outdated = false;
  CharacterDisplay* figure = characterData->toCharacterDisplay(Instance::OBJECT_SCALE, true, {}, false);
  if (figure) {
    figure->object()->SetParent(object());
    figure->SetLocalPosition({});
    figure->object()->SetLocalScale(figureScale);
    figure->object()->GetOrAdd<SWFAsset>();
  }
  SetAsset(figure ? figure->object() : nullptr);
  LoadCharacterData();
}

void InstancePlayer::LoadCharacterData() {
  nameTxt->object()->SetActive(!isMe());
  bool rides = asset && asset->Get<CharacterDisplay>()->hasMountEquipped();
  nameTxt->object()->SetAnchoredPosition({0, rides ? plateHeight + mountHeight : plateHeight});
  nameTxt->SetText(characterData->nameplateWithGuild());
}

// ---- walking

void InstancePlayer::UpdateMovementSpeedMult() {}

void InstancePlayer::SetPath(std::vector<Tile*> path) {
  UpdateMovementSpeedMult();
  InstanceObject::SetPath(std::move(path));
}

void InstancePlayer::SetFlipped(bool flipped) { SetYRotation(flipped ? 180 : 0); }

Vector2 InstancePlayer::GetCameraPoint() const { return position() - Vector2(0, bodyHeight / grid->scale); }

// The player taps through the own hero.
void InstancePlayer::AddCollidersAndHover() {
  if (isMe())
    ChangeColliders(false);
  else
    GridObject::AddCollidersAndHover();
}

}  // namespace stelmaran
