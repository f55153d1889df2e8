#pragma once
#include <deque>
#include "engine/core/Ref.h"
#include "engine/system/WallClock.h"
#include "practice/Dice.h"
#include "practice/Documents.h"
#include "practice/Records.h"

namespace practice {

class BrawlHall;
class World;
struct Fight;
class Run;

// What other servers may do, for trials.
enum class Habit {
  None,
  Early,   // what a request leads to is told before its reply
  Late,    // or a second after it
  Sparse,  // keys are left out whose value is 0, false or empty, unless a missing one says something else
  Curt,    // a success that has nothing to tell, and that the client doesn't await, has no reply
  Slow,    // a request is answered after 0.2 to 3 seconds
};

// A player on the line. Everything about it happens on the server's thread.
class Session : public engine::Mortal {
 public:
  explicit Session(World& world) : world(world) {}

  World& world;
  std::string account;         // the name of its record; empty until logged in
  ServerObject hero;           // its record; keys that begin with "_" are the server's own
  std::string instance = "1";  // of the server: each has a port of its own, and all share the world
  bool inBrowser = false;      // which takes packed texts as Base64
  bool atConsole = false;      // it has given the password of the staff's console
  int room = 0, tile = 0;      // where it stands: the room of its scene, or 0
  ServerObject fishing;        // what the room knows of it while it stands on a pier
  int challenged = 0;          // the hero whose answer to a duel it waits for
  bool replaced = false;       // its hero plays elsewhere now, and the player is reading why it ends

  int heroID() const;
  ServerObject::Value Packed(const std::string& text) const;

  // Answers a request: what its answer has pushed goes first, then the reply, then what it has put off.
  void Handle(std::string_view command, const ServerObject& request, int room = 0);
  void AfterReply(std::function<void()> task);  // outside a request, at once
  void Save();  // of a hero that has changed; those around see its new look. Requests do it by themselves.

  void Push(int area, int action, const ServerObject& params = {});
  // The room's name tells what it is, "town" or "dungeon 7". Its id goes into the push that uses the room.
  int JoinRoom(const std::string& name);
  void LeaveRoom(int id);
  // Any command: "DungeonExtension" and "InstanceExtension" speak to a room.
  void Send(std::string_view command, const ServerObject& params, int room = 0);

  // By itself a session has nobody at the other end of its line, as those of the folk.
  virtual void SendBytes(std::string /*bytes*/) {}
  virtual void Hangup() {}

 protected:
  void Write(const ServerObject& message);

 private:
  void Answer(std::string_view command, const ServerObject& request, int room);

  std::optional<std::vector<std::function<void()>>> putOff;  // while a request is answered
  std::deque<std::function<void()>> unanswered;              // by a slow server
};

struct Room {
  std::string name;
  std::vector<Session*> members;
};

// What the sessions share.
class World {
 public:
  World(const std::filesystem::path& file, const std::filesystem::path& root, unsigned seed)
      : records(file), root(root), books(root / "books"), random(seed) {}

  Records records;
  const std::filesystem::path root;  // of the documents
  Documents books;
  Dice random;
  std::vector<Session*> sessions;
  std::map<int, Room> rooms;
  int lastRoom = 0, lastFight = 0;
  std::vector<std::shared_ptr<Fight>> fights;
  std::map<int, std::shared_ptr<Run>> runs;  // through dungeons, by their heroes
  std::shared_ptr<BrawlHall> brawls;
  bool folkAwake = false;                  // they chat, come and go
  Habit habit = Habit::None;
  std::function<bool(const ServerObject& request)> isAwaited;  // by the client, for a curt server
  bool silent = false;                     // takes everything and answers nothing
  std::set<std::pair<int, int>> withheld;  // kinds of message, by area and action: the next of each gets lost
  // Kinds of request, by the area's number or the room's command, and how many more of them are refused.
  std::map<std::pair<std::string, int>, int> refused;
  std::function<void(std::chrono::milliseconds, std::function<void()>)> after;  // runs something later
  std::function<void(const ServerObject& request)> onRequest;                   // for who wants to watch

  bool RefusesNow(std::string_view area, int action);  // which counts

  Session* FindHero(int id);        // who is online
  ServerObject HeroRecord(int id);  // of anybody, the folk too; empty for nobody
  // In its record and on its line. False for the folk, who never change, and for nobody.
  bool ChangeHero(int id, const std::function<void(ServerObject& hero)>& change);
  void Forget(Session& session);
};

}  // namespace practice
