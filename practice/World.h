#pragma once
#include <random>

#include "practice/Records.h"

namespace practice {

class World;

// A player on the line. Everything about it happens on the server's thread.
class Session {
 public:
  explicit Session(World& world) : world(world) {}
  virtual ~Session() = default;

  World& world;
  std::string account;     // the name of its record; empty until logged in
  ServerObject hero;       // the record as the client knows it; saved after every request that changed it
  int room = 0, tile = 0;  // where it stands: the room of its scene, or 0

  void Push(int area, int action, const ServerObject& params = {});
  // The room's name tells what it is, "town" or "dungeon 7". Its id goes into the push that uses the room.
  int JoinRoom(const std::string& name);
  void LeaveRoom(int id);
  // Any command: "DungeonExtension" and "InstanceExtension" speak to a room.
  void Send(std::string_view command, const ServerObject& params, int room = 0);

  virtual void SendBytes(std::string bytes) = 0;
  virtual void Hangup() = 0;

 protected:
  void Write(const ServerObject& message);
};

struct Room {
  std::string name;
  std::vector<Session*> members;
};

// What the sessions share.
class World {
 public:
  World(const std::filesystem::path& file, const std::filesystem::path& root, unsigned seed)
      : records(file), root(root), random(seed) {}

  Records records;
  const std::filesystem::path root;  // of the documents
  std::minstd_rand random;
  std::vector<Session*> sessions;
  std::map<int, Room> rooms;
  int lastRoom = 0;
  bool silent = false;  // takes everything and answers nothing
  std::function<void(std::chrono::milliseconds, std::function<void()>)> after;  // runs something later
  std::function<void(const ServerObject& request)> onRequest;                   // for who wants to watch

  Session* FindHero(int id);
  void Forget(Session& session);
};

}  // namespace practice
