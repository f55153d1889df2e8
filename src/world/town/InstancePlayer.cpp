#include "world/town/InstancePlayer.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "core/util/Parse.h"
#include "engine/scene/Layout.h"
#include "net/ServerConstants.h"
#include "world/town/Instance.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

namespace {

constexpr float cameraDrop = 20;  // the camera looks so far below him

}  // namespace

InstancePlayer* InstancePlayer::FromServerObject(const ServerObject& record, Instance& scene) {
  auto data = CharacterData::fromServerObject(record);
  auto* made = data ? Layout::Open("ui/instance/InstancePlayer", scene.object()) : nullptr;
  auto* player = made ? made->Get<InstancePlayer>() : nullptr;
  if (!player) return nullptr;
  player->CreateInstancePlayer(scene, scene.getTileOf(record), std::move(data));
  player->SetFlipped(record.GetBool(INSTANCE_FLIPPED));
  player->SetFishingData(InstanceFishingData::fromServerObject(record));
  return player;
}

void InstancePlayer::CreateInstancePlayer(Instance& scene, Tile* tile, std::shared_ptr<CharacterData> data) {
  instance = &scene;
  namePosition = nameTxt->object()->box().anchoredPosition.y;
  nameTxt->Follow(*object());
  characterData = std::move(data);
  object()->name = characterData->name;
  outdated = true;
  UpdateMovementSpeedMult();
  LoadDetails(scene, tile, DEFAULT_SPEED, !isMe());
}

bool InstancePlayer::isMe() const {
  return characterData && Character::Playing() && Character::Playing()->id == characterData->charID;
}

// ---- his figure

void InstancePlayer::SetCharacterData(const ServerObject& record) {
  news = record;
  outdated = true;
  UpdateMovementSpeedMult();
}

void InstancePlayer::ReadNews() {
  auto data = CharacterData::fromServerObject(std::exchange(news, {}));
  if (!data) return;
  characterData = std::move(data);
  object()->name = characterData->name;
}

void InstancePlayer::LoadAssets() {
  outdated = false;
  ReadNews();
  std::shared_ptr<CharacterPuppetInfo::Items> rod;
  if (fishingData && fishingData->rodRef)
    rod = std::make_shared<CharacterPuppetInfo::Items>(1, fishingData->rodRef);
  SetFigure(characterData->toCharacterDisplay(
      {.scale = Instance::OBJECT_SCALE, .enableLoading = false, .equipmentOverride = rod}));
  LoadCharacterData();
  UpdateAnimation(false);
}

void InstancePlayer::LoadCharacterData() {
  nameTxt->Show(isMe() ? "" : std::string(Util::Trim(characterData->nameplateWithGuild())),
                GetNameYPosition());
}

float InstancePlayer::GetNameYPosition() const {
  bool rides = asset && asset->Get<CharacterDisplay>()->hasMountEquipped();
  return rides ? namePosition - MOUNT_NAME_OFFSET : namePosition;
}

// The player taps through the own hero.
void InstancePlayer::AddCollidersAndHover() {
  if (isMe())
    ChangeColliders(false);
  else
    GridObject::AddCollidersAndHover();
}

// ---- walking

void InstancePlayer::UpdateMovementSpeedMult() {
  if (isMe())
    SetSpeedMult(1 + Character::Playing()->getGameModifierValueTotal(GameModifier::TYPE_MOVEMENT_SPEED_MULT));
}

void InstancePlayer::SetPath(std::vector<Tile*> path) {
  UpdateMovementSpeedMult();
  InstanceObject::SetPath(std::move(path));
}

Vector2 InstancePlayer::GetCameraPoint() const { return position() - Vector2(0, cameraDrop / grid->scale); }

}  // namespace stelmaran
