#pragma once
#include <set>

#include "practice/World.h"

namespace practice {

// A brawl at one tier and difficulty, as the documents have it.
struct BrawlOffer {
  static std::optional<BrawlOffer> Find(World& world, int brawl, int tier, int difficulty);
  bool IsOpenTo(const ServerObject& hero) const;
  Stack cost() const;      // for each player
  float strength() const;  // of its enemies, in stat points
  Stacks PossibleLoot(World& world) const;

  pugi::xml_node brawl, tier, difficulty;  // the shared difficulty
};

// Players and folk who mean to brawl together. While they fight it waits unlisted, for those who regroup.
struct Gathering {
  struct Seat {
    int hero = 0;  // 0: free
    bool ready = false;
  };

  Seat* SeatOf(int hero);  // with 0, the first free one
  std::vector<int> members() const;
  std::vector<int> players() const;  // no folk
  bool allReady() const;             // but the leader
  ServerObject Describe(World& world) const;
  void Tell(World& world, int action, const ServerObject& push) const;  // its players
  void TellOfChange(World& world) const;

  int index = 0;
  BrawlOffer offer;
  int64_t created = 0;
  int leader = 0;
  std::vector<Seat> seats;
  ServerObject rules;
  std::set<int> invited;
  int host = 0;  // of the folk: it stays open without players
  bool fighting = false;
  size_t remarks = 0;  // that its folk have made
};

// The rooms of all brawls. They last as long as the server runs.
class BrawlHall {
 public:
  static BrawlHall& Of(World& world);
  explicit BrawlHall(World& world) : world(world) {}

  Gathering& Open(const BrawlOffer& offer, int leader, const ServerObject& rules);
  Gathering* Find(int index);
  Gathering* RoomOf(int hero);             // of a player
  void Seat(Gathering& room, int hero);    // a player leaves his former room; there must be a free seat
  void Unseat(Gathering& room, int hero);  // a leader hands over; without players it may close
  void Leave(int hero);
  // Everybody pays and the battle begins, after the reply to that session. Gives the error to refuse with, or
  // 0.
  int Start(Gathering& room, Session* asker);

  std::map<int, Gathering> rooms;  // by index
  std::map<int, int> lastRooms;    // by player

 private:
  void Begin(Gathering& room);

  World& world;
  int lastIndex = 0;
};

struct BrawlError {
  enum : int { GONE = 160, FULL, PRIVATE, NOT_THE_LEADER, NOT_READY, ALREADY_THERE, MATE_CANT, LOCKED };
};

}  // namespace practice
