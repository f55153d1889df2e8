#include "world/town/Instance.h"

#include "assets/AssetLoader.h"
#include "audio/AudioRef.h"
#include "character/model/others/CharacterData.h"
#include "core/EventNames.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "engine/draw/HitBox.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Layout.h"
#include "engine/system/Application.h"
#include "events/model/EventRef.h"
#include "net/ServerConstants.h"
#include "session/Project.h"
#include "social/model/UserData.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/Stage.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/town/InstanceGuildHallInterface.h"
#include "world/town/InstanceInterface.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

using namespace engine;

namespace {

void PutOverTheMap(Component* screen) {
  auto& windows = GameData::instance().windowGenerator;
  if (screen && windows) windows->CONTAINER->AddToLayer(screen->object(), GameContainer::MENU_LAYER_INSTANCE);
}

}  // namespace

// ---- building

const InstanceRef* Instance::GetInstanceRefFromServerObject(const ServerObject& push) {
  return InstanceBook::Lookup(push.GetInt(INSTANCE_ID));
}

std::optional<GuildHallData> Instance::DataFromServerObject(const ServerObject& params,
                                                            const InstanceRef& ref) {
  return ref.type == InstanceRef::INSTANCE_TYPE_GUILD ? GuildHallData::fromServerObject(params)
                                                      : std::nullopt;
}

Instance* Instance::FromServerObject(const ServerObject& push, std::shared_ptr<InstanceExtension> extension) {
  auto& ref = *GetInstanceRefFromServerObject(push);
  int playerID = push.Has(CHARACTER_ID) ? push.GetInt(CHARACTER_ID) : -1;
  if (ref.type == InstanceRef::INSTANCE_TYPE_PLAYER_ARMORY && playerID == -1) {  // after a lost connection
    playerID = Current::device().getPlayerID();
    if (playerID == 0) {
      Current::project().DoEnterInstance(
          InstanceBook::GetFirstInstanceByType(InstanceRef::INSTANCE_TYPE_TOWN));
      return nullptr;
    }
  }
  auto* made = Object::New("Instance")->Add<Instance>();
  made->Create(ref, DataFromServerObject(push, ref), playerID);
  for (auto& record : push.GetObjects(INSTANCE_PLAYERS)) made->AddPlayer(record);
  made->SetPreviousPvPEventData(
      PastEventData::Read(EventRef::EVENT_TYPE_PVP, push.GetObject(PVP_EVENT_DATA)));
  made->SetPreviousFishingEventData(
      PastEventData::Read(EventRef::EVENT_TYPE_FISHING, push.GetObject(FISHING_EVENT_DATA)));
  made->extension = std::move(extension);
  made->extension->SetInstance(*made);
  return made;
}

void Instance::Create(const InstanceRef& ref, std::optional<GuildHallData> data, int playerID) {
  instance = this;
  instanceRef = &ref;
  this->data = std::move(data);
  this->playerID = playerID;
  GridMap::LoadDetails({ref.width, ref.height, ref.size}, true, ref.footstepsDefault);
  ChooseShownHero();
  SetTiles();
  LoadAssets();
  CreateObjects();
}

// Whom the mannequins show: a friend or a mate of the guild, else the own hero.
void Instance::ChooseShownHero() {
  Character* hero = Character::Playing();
  if (!hero) return;
  const UserData* other = hero->getFriendData(playerID);
  if (!other) other = hero->getGuildMember(playerID);
  Current::project().playerData = other ? other->characterData() : hero->toCharacterData();
  if (other) Current::device().setPlayerID(playerID);
}

void Instance::SetTiles() {
  for (Tile& tile : tiles) {
    tile.walkable = instanceRef->getWalkable(tile.id);
    tile.spawn = instanceRef->getSpawn(tile.id);
    tile.offset = instanceRef->getTileOffset(tile.id);
    tile.soundPoolRef = instanceRef->getFootstep(tile.id);
    tile.footstepID = tile.soundPoolRef ? tile.soundPoolRef->id : 0;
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

Tile* Instance::getTileOf(const ServerObject& record) {
  return record.Has(INSTANCE_TILE_ID) ? getTileByID(record.GetInt(INSTANCE_TILE_ID)) : nullptr;
}

// ---- life

void Instance::AddedToStage(const std::string& scene) {
  ClearOfferwallChecked();
  PutOnStage(object(), scene);
  Init();
  Current::project().UpdateTransitionScreenProgress(100);
}

void Instance::Init() {
  if (std::exchange(initialized, true)) return;
  if (Camera* camera = Camera::Main()) camera->background = {0, 0, 0, 1};
  instanceInterface = Layout::Open(InstanceInterface::LAYOUT)->Get<InstanceInterface>();
  PutOverTheMap(instanceInterface.get());
  instanceInterface->LoadDetails(this);
  CheckPopups();
  for (auto& player : players)
    if (player->isMe()) Follow(*player);
  if (AUTO_TRAVEL_TYPE >= 0) MoveToObjectRefType(std::exchange(AUTO_TRAVEL_TYPE, -1), {.random = true});
  if (Character::Playing() && instanceRef->type == InstanceRef::INSTANCE_TYPE_ARMORY)
    Character::Playing()->AddListener(ArmoryEvent::ARMORY_EQUIPMENT_CHANGE, this, &Instance::UpdateData);
}

void Instance::ShowInstance(bool show) {
  if (!show) SetFishingInterface(false);
  object()->SetActive(show);
  ShowInterface(show);
}

void Instance::LeaveRoom() {
  allowMovement = false;
  if (extension) extension->Clear();
}

void Instance::OnFrame() {
  BuildNextFigure();
  InstanceInput::OnFrame();
}

void Instance::OnLateFrame() {
  InstanceInput::OnLateFrame();
  std::vector<Ref<NamePlate>> plates;
  for (auto& player : players) plates.push_back(player->nameTxt);
  if (Camera* camera = Camera::Main()) NamePlate::Arrange(plates, camera->view());
}

void Instance::OnDestroyed() {
  if (extension) extension->Clear();
  if (instanceInterface) instanceInterface->object()->Destroy();
}

// ---- players

void Instance::AddPlayer(const ServerObject& record) {
  if (!record.Has(CHARACTER_ID) || !record.Has(CHARACTER_LEVEL) || GetPlayer(record.GetInt(CHARACTER_ID)))
    return;
  auto* player = InstancePlayer::FromServerObject(record, *this);
  if (!player) return;
  players.push_back(player);
  AddObject(player, false);  // the frame orders it, and a crowd that comes at once with it
  if (initialized && player->isMe()) Follow(*player);
}

void Instance::Follow(InstancePlayer& hero) {
  SetFocus(&hero);
  hero.MOVEMENT_END.Add(this, &Instance::OnFocusMovementEnd);
  UpdateCamera(false);
}

InstancePlayer* Instance::GetPlayer(int charID) const {
  for (auto& player : players)
    if (player->characterData->charID == charID) return player.get();
  return nullptr;
}

// One a frame, so that a crowd doesn't stall the game: the own hero first, then whoever is near.
void Instance::BuildNextFigure() {
  auto turn = [this](InstancePlayer& player) { return focus == &player ? -1 : player.DistanceFromFocus(); };
  InstancePlayer* next = nullptr;
  for (auto& player : players)
    if (player->awaitsFigure() && (!next || turn(*player) < turn(*next))) next = player.get();
  if (next) next->LoadAssets();
}

void Instance::RemovePlayer(int charID) {
  InstancePlayer* player = GetPlayer(charID);
  if (!player) return;
  std::erase(players, player);
  player->nameTxt->object()->Destroy();
  RemoveObject(player);
}

void Instance::DoPlayerMovement(const Tile& tile, float speedMult) {
  if (extension) extension->DoPlayerMovement(tile, speedMult);
}

// ---- what lies over the map

void Instance::ShowInterface(bool show) {
  if (instanceInterface) instanceInterface->object()->SetActive(show);
}

void Instance::UpdateUIButtons() {
  if (instanceInterface) instanceInterface->UpdateUIButtons();
}

void Instance::SetFishingInterface(bool open) {
  auto& window = instanceFishingInterface;
  if (open == bool(window)) return;
  if (!open) return window->DoDestroy();
  window = Current::windows().NewInstanceFishingInterface(*this, obj.get());
}

void Instance::SetGuildHallInterface(bool open) {
  auto& window = instanceGuildHallInterface;
  if (open == bool(window)) return;
  if (!open) return window->DoDestroy();
  window = Current::windows().NewInstanceGuildHallInterface(*this);
  PutOverTheMap(window.get());
}

bool Instance::DoBack() {
  if (TutorialManager::IsShowing()) return false;
  if (instanceFishingInterface)
    instanceFishingInterface->DoBack();
  else if (AppInfo::IsDesktop() || AppInfo::IsMobile())
    doExitConfirm();
  else
    Current::project().doLogoutConfirm();
  return true;
}

bool Instance::DoForward() {
  if (TutorialManager::IsShowing()) return false;
  if (instanceFishingInterface) instanceFishingInterface->DoForward();
  return true;
}

void Instance::doExitConfirm() {
  Current::windows().NewPromptMessageWindow(
      {.title = Language::GetString(LanguageLink::UI_CONFIRM),
       .description =
           Language::GetString(LanguageLink::UI_EXIT_CONFIRM, {Language::GetString(LanguageLink::GAME_NAME)}),
       .onConfirm = [] { Application::Current()->Quit(); }});
}

}  // namespace stelmaran
