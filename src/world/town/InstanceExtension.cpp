#include "world/town/InstanceExtension.h"

#include "character/CharacterData.h"
#include "net/ServerConstants.h"
#include "net/ServerExtension.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

namespace {

enum : int { PLAYER_ENTER, PLAYER_EXIT, PLAYER_MOVEMENT, PLAYER_UPDATE, PLAYER_LIST };

}  // namespace

InstanceExtension::InstanceExtension(const ServerObject& enterPush)
    : roomID(enterPush.GetInt(ROOM_ID)), zoneID(enterPush.GetInt(ROOM_ZONE_ID)) {
  if (auto* client = ServerExtension::instance().client())
    client->extensionResponse.Add(this, &InstanceExtension::OnExtensionResponse);
}

void InstanceExtension::SetInstance(Instance& instance) {
  this->instance = &instance;
  for (auto& news : std::exchange(waiting, {})) Tell(news);
}

// ---- what the hero does

void InstanceExtension::DoPlayerExit() { Send(PLAYER_EXIT); }
void InstanceExtension::DoPlayerMovement(int tileID, float speedMult) {
  Send(PLAYER_MOVEMENT, {{INSTANCE_TILE_ID, tileID}, {INSTANCE_SPEED_MULT, speedMult}});
}

void InstanceExtension::Send(int action, ServerObject params) {
  if (!instance) return;
  auto& server = ServerExtension::instance();
  server.Send(params.Put(ACTION_TYPE, action), true, server.GetRoom(roomID),
              ServerExtension::INSTANCE_EXTENSION);
  server.startTimeoutTimer();  // the room tells everybody, also the one who asked
}

// ---- what the others do

void InstanceExtension::OnExtensionResponse(const ServerObject& message) {
  if (message.GetText("cmd") != ServerExtension::INSTANCE_EXTENSION) return;
  auto news = message.GetObject("params");
  if (news.GetInt(ROOM_ID) != roomID || news.GetInt(ROOM_ZONE_ID) != zoneID) return;
  ServerExtension::instance().stopTimeoutTimer();
  instance ? Tell(news) : waiting.push_back(news);
}

void InstanceExtension::Tell(const ServerObject& news) {
  static constexpr void (InstanceExtension::*answers[])(const ServerObject&) = {
      &InstanceExtension::OnPlayerEnter, &InstanceExtension::OnPlayerExit,
      &InstanceExtension::OnPlayerMovement, &InstanceExtension::OnPlayerUpdate,
      &InstanceExtension::OnPlayerList};
  auto action = size_t(news.GetInt(ACTION_TYPE));
  if (!news.Has(ACTION_TYPE) || action >= std::size(answers)) return;
  auto answer = answers[action];
  (this->*answer)(news);
}

void InstanceExtension::OnPlayerEnter(const ServerObject& news) { instance->AddPlayer(news); }

void InstanceExtension::OnPlayerList(const ServerObject& news) {
  for (auto& record : news.GetObjects(INSTANCE_PLAYERS)) instance->AddPlayer(record);
}

void InstanceExtension::OnPlayerExit(const ServerObject& news) {
  int id = news.GetInt(CHARACTER_ID);
  InstancePlayer* player = instance->GetPlayer(id);
  if (!player) return;
  if (!player->isMe()) return instance->RemovePlayer(id);
  farewell.Delay(0.5f, [this, id] {
    if (instance) instance->RemovePlayer(id);
  });
}

// The own hero walks without the server's word.
void InstanceExtension::OnPlayerMovement(const ServerObject& news) {
  InstancePlayer* player = instance->GetPlayer(news.GetInt(CHARACTER_ID));
  Tile* target = instance->getTileByID(news.GetInt(INSTANCE_TILE_ID));
  float speedMult = news.GetFloat(INSTANCE_SPEED_MULT);
  if (!player || player->isMe() || !target) return;
  if (std::isfinite(speedMult) && speedMult > 0) player->SetSpeedMult(speedMult);
  if (!player->tile) return player->SetTile(target, false);  // nobody knew where it was
  player->SetPath(instance->GeneratePath(*player, target));
}

void InstanceExtension::OnPlayerUpdate(const ServerObject& news) {
  if (auto* player = instance->GetPlayer(news.GetInt(CHARACTER_ID)))
    player->SetCharacterData(CharacterData::fromServerObject(news));
}

}  // namespace stelmaran
