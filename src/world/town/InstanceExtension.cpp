#include "world/town/InstanceExtension.h"

#include "character/model/Character.h"
#include "character/model/others/CharacterData.h"
#include "items/model/equipment/EquipmentRef.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

// Of the speeds that other players tell. Beyond them a step would never end, or legs would hold up the game.
constexpr float slowestWalker = 0.1f, fastestWalker = 10;

}  // namespace

InstanceExtension::InstanceExtension(const ServerObject& enterPush)
    : roomID(enterPush.GetInt(ROOM_ID)), zoneID(enterPush.GetInt(ROOM_ZONE_ID)) {
  if (auto* client = ServerExtension::instance().client())
    client->extensionResponse.Add(this, &InstanceExtension::OnExtensionResponse);
}

void InstanceExtension::SetInstance(Instance& instance) {
  if (this->instance) return;
  this->instance = &instance;
  for (auto& news : std::exchange(early, {})) Tell(news);
}

void InstanceExtension::Clear() {
  if (auto* client = ServerExtension::instance().client()) client->extensionResponse.RemoveAll(this);
  instance = nullptr;
}

// ---- what the hero does

void InstanceExtension::DoPlayerMovement(const Tile& tile, float speedMult) {
  Send(PLAYER_MOVEMENT, {{INSTANCE_TILE_ID, tile.id}, {INSTANCE_SPEED_MULT, speedMult}});
}

void InstanceExtension::DoFishingStart(int tileID, const InstanceFishingData& tackle, bool flipped) {
  auto id = [](const ItemRef* item) { return item ? item->id : -1; };
  Send(FISHING_START, {{INSTANCE_TILE_ID, tileID},
                       {FISHING_ROD_ID, id(tackle.rodRef)},
                       {FISHING_BOBBER_ID, id(tackle.bobberRef)},
                       {FISHING_BAIT_ID, id(tackle.baitRef)},
                       {INSTANCE_FLIPPED, flipped}});
}
void InstanceExtension::DoFishingCast(int distance) { Send(FISHING_CAST, {{FISHING_DISTANCE, distance}}); }
void InstanceExtension::DoFishingCatch(std::optional<int> chanceID) {
  Send(FISHING_CATCH, {{FISHING_CHANCE_ID, chanceID.value_or(-1)}});
}

void InstanceExtension::Send(Action action, ServerObject params) {
  if (!instance) return;
  auto& server = ServerExtension::instance();
  server.Send(params.Put(ACTION_TYPE, int(action)), true, server.GetRoom(roomID),
              ServerExtension::INSTANCE_EXTENSION);
  waiting = true;
  server.startTimeoutTimer();  // the room tells everybody, also the one who asked
  Broadcast(CHANGE);
}

// ---- what the others do

void InstanceExtension::OnExtensionResponse(const ServerObject& message) {
  if (message.GetText("cmd") != ServerExtension::INSTANCE_EXTENSION) return;
  auto news = message.GetObject("params");
  if (news.GetInt(ROOM_ID) != roomID || news.GetInt(ROOM_ZONE_ID) != zoneID) return;
  waiting = false;
  ServerExtension::instance().stopTimeoutTimer();
  Broadcast(CHANGE);
  instance ? Tell(news) : early.push_back(news);
}

void InstanceExtension::Tell(const ServerObject& news) {
  static constexpr void (InstanceExtension::* answers[])(const ServerObject&) = {
      &InstanceExtension::OnPlayerEnter,    &InstanceExtension::OnPlayerExit,
      &InstanceExtension::OnPlayerMovement, &InstanceExtension::OnPlayerUpdate,
      &InstanceExtension::OnPlayerList,     &InstanceExtension::OnDataUpdate,
      &InstanceExtension::OnFishingStart,   &InstanceExtension::OnFishingCasting,
      &InstanceExtension::OnFishingCast,    &InstanceExtension::OnFishingCatching,
      &InstanceExtension::OnFishingCatch,   &InstanceExtension::OnFishingEnd};
  auto action = size_t(news.GetInt(ACTION_TYPE));
  if (!news.Has(ACTION_TYPE) || action >= std::size(answers)) return;
  auto answer = answers[action];
  (this->*answer)(news);
}

InstancePlayer* InstanceExtension::PlayerOf(const ServerObject& news) const {
  return instance->GetPlayer(news.GetInt(CHARACTER_ID));
}

void InstanceExtension::OnPlayerEnter(const ServerObject& news) {
  if (InstancePlayer* player = PlayerOf(news); player && player->isMe())
    engine::Routines::StopAll(&farewell);  // he is back before he was gone
  instance->AddPlayer(news);
}

void InstanceExtension::OnPlayerList(const ServerObject& news) {
  for (auto& record : news.GetObjects(INSTANCE_PLAYERS)) OnPlayerEnter(record);
}

void InstanceExtension::OnPlayerExit(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  if (!player) return;
  int id = player->characterData->charID;
  if (!player->isMe()) return instance->RemovePlayer(id);
  farewell.Delay(0.5f, [this, id] {
    if (instance) instance->RemovePlayer(id);
  });
}

// The own hero walks without the server's word.
void InstanceExtension::OnPlayerMovement(const ServerObject& news) {
  InstancePlayer* player = PlayerOf(news);
  Tile* target = instance->getTileOf(news);
  if (!player || player->isMe() || !target) return;
  float speedMult = news.GetFloat(INSTANCE_SPEED_MULT);
  if (std::isfinite(speedMult) && speedMult > 0)
    player->SetSpeedMult(std::clamp(speedMult, slowestWalker, fastestWalker));
  if (!player->tile) return player->SetTile(target, false);  // nobody knew where it was
  player->SetPath(instance->GeneratePath(*player, target));
}

void InstanceExtension::OnPlayerUpdate(const ServerObject& news) {
  if (InstancePlayer* player = PlayerOf(news); player && news.Has(CHARACTER_LEVEL))
    player->SetCharacterData(news);
}

// The own hero's change shows already.
void InstanceExtension::OnDataUpdate(const ServerObject& news) {
  if (Character::Playing() && Character::Playing()->id == news.GetInt(CHARACTER_ID)) return;
  instance->SetData(Instance::DataFromServerObject(news, *instance->instanceRef));
}

}  // namespace stelmaran
