#include "world/town/Instance.h"

#include "character/CharacterData.h"
#include "core/util/Parse.h"
#include "data/AppInfo.h"
#include "data/Language.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/system/Application.h"
#include "net/Project.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"
#include "startup/assets/AssetLoader.h"
#include "ui/framework/Stage.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/TutorialManager.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

// ---- building

const InstanceRef* Instance::GetInstanceRefFromServerObject(const ServerObject& push) {
  return push.Has(INSTANCE_ID) ? InstanceBook::Lookup(push.GetInt(INSTANCE_ID)) : nullptr;
}

Instance* Instance::FromServerObject(const ServerObject& push, std::shared_ptr<InstanceExtension> extension) {
  auto* ref = GetInstanceRefFromServerObject(push);
  auto& project = *GameData::instance().PROJECT;
  if (ref->type == InstanceRef::INSTANCE_TYPE_PLAYER_ARMORY && push.GetInt(CHARACTER_ID) <= 0 &&
      !project.playerData) {
    project.DoEnterInstance(InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
    return nullptr;
  }
  auto* instance = Object::New("Instance")->Add<Instance>();
  instance->Create(*ref);
  for (auto& record : push.GetObjects(INSTANCE_PLAYERS)) instance->AddPlayer(record);
  instance->extension = std::move(extension);
  instance->extension->SetInstance(*instance);
  return instance;
}

void Instance::Create(const InstanceRef& ref) {
  instanceRef = &ref;
  GridMap::LoadDetails(ref.width, ref.height, ref.size, true, ref.footstepsDefault);
  SetTiles();
  LoadAssets();
  CreateObjects();
}

void Instance::SetTiles() {
  for (Tile& tile : tiles) {
    tile.walkable = instanceRef->getWalkable(tile.id);
    tile.spawn = instanceRef->getSpawn(tile.id);
    tile.offset = instanceRef->getTileOffset(tile.id);
    tile.soundPool = instanceRef->getFootstep(tile.id);
  }
}

// The ground, which also takes the taps beside everything else.
void Instance::LoadAssets() {
  auto* ground = Object::New("ground", object())->Add<SpriteRenderer>();
  ground->sprite = AssetLoader::GetSpriteAsset(AssetURL::INSTANCE, instanceRef->asset);
  ground->sortingOrder = -1;
  auto* box = ground->object()->Add<HitBox>();
  box->size = Vector2(float(xCount * size), float(yCount * size)) / OBJECT_SCALE;
  ground->object()->SetLocalScale(OBJECT_SCALE);
  ground->object()->SetLocalPosition({float(xCount * size / 2), float(-yCount * size / 2)});
}

void Instance::CreateObjects() {
  for (auto& ref : instanceRef->objects) {
    if (ref.hidden || !ref.getActive()) continue;
    auto* made = Object::New(fmt::format("object{}", ref.tileID), object())->Add<InstanceObject>();
    made->CreateInstanceObject(*this, ref);
    AddObject(made, false);
  }
  UpdateObjects(true);
}

void Instance::UpdateObjectCollision(GridObject& object, bool added) {
  auto* placed = dynamic_cast<InstanceObject*>(&object);
  auto* ref = placed ? placed->objectRef : nullptr;
  if (!ref) return;
  for (int id : ref->collision)
    if (Tile* tile = getTileByID(id)) tile->walkable = !added && instanceRef->getWalkable(id);
}

// ---- life

void Instance::AddedToStage(const std::string& scene) {
  offerwallChecked = false;
  PutOnStage(object(), scene);
  Init();
  GameData::instance().PROJECT->UpdateTransitionScreenProgress(100);
}

void Instance::Init() {
  auto me = std::ranges::find_if(players, [](auto& player) { return player && player->isMe(); });
  CheckPopups();
  if (me == players.end()) return;
  SetFocus(me->get());
  focus->MOVEMENT_END.Add(this, &Instance::OnFocusMovementEnd);
  UpdateCamera(false);
  if (AUTO_TRAVEL_TYPE >= 0) MoveToObjectRefType(std::exchange(AUTO_TRAVEL_TYPE, -1), {.random = true});
}

bool Instance::DoBack() {
  auto& root = GameData::instance();
  if (root.tutorialManager && root.tutorialManager->hasPopup()) return false;
  if (!AppInfo::IsDesktop() && !AppInfo::IsMobile()) return root.PROJECT->doLogoutConfirm(), true;
  root.windowGenerator->NewPromptMessageWindow(
      Language::GetString("ui_confirm"),
      Language::GetString("ui_exit_confirm", {Language::GetString("game_name")}), "", "",
      [] { Application::Current()->Quit(); });
  return true;
}

void Instance::AddPlayer(const ServerObject& record) {
  if (!record.Has(CHARACTER_LEVEL) || GetPlayer(record.GetInt(CHARACTER_ID))) return;
  auto* player = InstancePlayer::FromServerObject(record, *this);
  if (!player) return;
  players.push_back(player);
  AddObject(player);
}

InstancePlayer* Instance::GetPlayer(int charID) const {
  for (auto& player : players)
    if (player && player->characterData->charID == charID) return player.get();
  return nullptr;
}

void Instance::OnFrame() {
  BuildNextFigure();
  InstanceInput::OnFrame();
}

// One a frame, so that a crowd doesn't stall the game: the own hero first, then whoever is near.
void Instance::BuildNextFigure() {
  InstancePlayer* next = nullptr;
  for (auto& player : players)
    if (player && player->awaitsFigure())
      if (!next || player->DistanceFromFocus() < next->DistanceFromFocus()) next = player.get();
  if (next) next->LoadAssets();
}

void Instance::RemovePlayer(int charID) {
  InstancePlayer* player = GetPlayer(charID);
  if (!player) return;
  std::erase(players, player);
  RemoveObject(player);
}

// Portals lead on; what the other objects open is still to come.
void Instance::ExecuteObject(InstanceObject& object) {
  target = nullptr;
  if (object.objectRef->type != InstanceObjectRef::OBJECT_TYPE_INSTANCE) return;
  int destination = Util::GetIntFromStringProperty(object.objectRef->value);
  bool isGuildHall = destination == 1;
  GameData::instance().PROJECT->DoEnterInstance(
      isGuildHall ? InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_GUILD)
                  : InstanceBook::Lookup(destination),
      !isGuildHall);
}

void Instance::DoPlayerMovement(const Tile& tile, float speedMult) {
  if (extension) extension->DoPlayerMovement(tile.id, speedMult);
}

}  // namespace stelmaran
