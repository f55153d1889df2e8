#include "practice/World.h"

#include "net/LinkFrames.h"
#include "net/ServerConstants.h"
#include "practice/Scenes.h"

using namespace stelmaran::ServerConstants;
using stelmaran::LinkMessage;

namespace practice {

void Session::Push(int area, int action, const ServerObject& params) {
  Send("ServerExtension", ServerObject(params).Put(DALC_ID, area).Put(ACTION_TYPE, action));
}

void Session::Send(std::string_view command, const ServerObject& params, int room) {
  ServerObject message{{"type", LinkMessage::Extension}, {"cmd", command}, {"params", params}};
  if (room) message.Put("room", room);
  Write(message);
}

int Session::JoinRoom(const std::string& name) {
  auto found =
      std::find_if(world.rooms.begin(), world.rooms.end(), [&](auto& r) { return r.second.name == name; });
  int id = found != world.rooms.end() ? found->first : ++world.lastRoom;
  Room& room = world.rooms[id];
  room.name = name;
  if (std::find(room.members.begin(), room.members.end(), this) == room.members.end())
    room.members.push_back(this);
  Write({{"type", LinkMessage::JoinRoom}, {"room", id}, {"name", name}});
  return id;
}

void Session::LeaveRoom(int id) {
  auto room = world.rooms.find(id);
  if (room == world.rooms.end() || !std::erase(room->second.members, this)) return;
  Write({{"type", LinkMessage::LeaveRoom}, {"room", id}});
  if (room->second.members.empty()) world.rooms.erase(room);
}

void Session::Write(const ServerObject& message) {
  if (!world.silent) SendBytes(stelmaran::LinkFrame(message));
}

Session* World::FindHero(int id) {
  for (Session* session : sessions)
    if (session->hero.GetInt(CHARACTER_ID) == id) return session;
  return nullptr;
}

void World::Forget(Session& session) {
  LeaveScene(session);
  std::erase(sessions, &session);
  for (auto& [id, room] : rooms) std::erase(room.members, &session);
  std::erase_if(rooms, [](const auto& room) { return room.second.members.empty(); });
}

}  // namespace practice
