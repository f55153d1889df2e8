#pragma once
#include "practice/Ledger.h"
#include "practice/events/Board.h"

namespace practice {

// What a hero has done in one event.
struct Standing {
  int points = 0, highest = 0;
  bool entered = false;  // its first entry for a guild is confirmed
  bool paid = false;
  std::vector<ServerObject> history;  // of the arena, the newest first
};

// One run of a timed mode with its standings, which are records of their own. The folk have played every one.
//   if (auto event = Event::Current(world, EventRef::EVENT_TYPE_FISHING)) event->Score(hero, 10, weight);
class Event {
 public:
  static std::vector<Event> All(World& world, int type);
  static std::optional<Event> Find(World& world, int type, int id);
  static std::optional<Event> Current(World& world, int type);
  static std::optional<Event> LastEnded(World& world, int type);
  static std::optional<Event> WithLootFor(World& world, int type, int hero);  // over, played and unpaid

  Standing Of(int hero) const;
  void Store(int hero, const Standing& standing) const;
  void Score(int hero, int points, int result = 0) const;  // points never fall below 0

  int Multiplier(int bonusID) const;  // of an entry's cost and of its points
  Stack Cost(int bonusID) const;
  int OpenDifficulty(const ServerObject& hero) const;
  int64_t CommunityPoints() const;
  Stacks Loot(const ServerObject& hero) const;

  bool RanksByPoints() const;                          // else by the best result
  ServerObject Stats(const ServerObject& hero) const;  // as the protocol has them
  Board Ranking(int boardType, int guild = 0) const;   // the guild whose members are wanted
  std::string RecordName(std::string_view part) const {
    return fmt::format("event/{}/{}/{}", type, id, part);
  }

  World* world;
  int type, id;
  pugi::xml_node record;

 private:
  bool Reached(const char* date) const;
  std::vector<int> Players() const;
};

}  // namespace practice
