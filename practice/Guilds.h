#pragma once
#include "practice/Ledger.h"
#include "practice/battle/Modifiers.h"

namespace practice {

// A guild, as its record has it. Whoever changes one saves it, which also brings the records of its members
// up to date; the folk's own never change.
//   if (auto guild = Guild::Of(world, hero)) guild->name = "Larks", guild->Save(world);
struct Guild {
  static constexpr int NIGHT_OWLS = 901, BAKERS = 902;  // of the folk
  struct Member {
    int id, rank;
    int64_t exp = 0;  // what it has brought in
  };

  static std::vector<Guild> All(World& world);
  static std::optional<Guild> Find(World& world, int id);
  static std::optional<Guild> Named(World& world, std::string_view name);  // these two in any letter case
  static std::optional<Guild> WithInitials(World& world, std::string_view initials);
  static std::optional<Guild> Of(World& world, const ServerObject& hero);
  static ServerObject Tagged(World& world, ServerObject folk);  // by the guild that has them now
  static Guild Founded(int id, std::string name, std::string initials);  // without members, and unsaved
  void Save(World& world) const;
  void Disband(World& world);

  int level() const;
  void AddPerks(World& world, Modifiers& bonuses) const;
  int MemberLimit(World& world) const;
  Member* Get(int hero);
  bool Allows(int rank, int permission) const;
  void Invite(World& world, int hero, const ServerObject& by);  // both save
  void Remove(World& world, int hero);

  // As the protocol has them
  ServerObject Info() const;   // for lists of guilds
  ServerObject State() const;  // level, points, message, items and hall, with name and perks
  ServerObject Hall(ServerObject into = {}) const;
  ServerObject Entry(World& world, const Member& member) const;  // the hero, with rank and whether online
  std::vector<ServerObject> Members(World& world) const;
  ServerObject Membership(World& world, int hero, ServerObject into = {}) const;

  // A push of the guild area to the members who are online.
  void Tell(World& world, int action, const ServerObject& push, int except = 0) const;

  int id = 0;
  std::string name, initials, message, created;
  bool open = false;
  int64_t exp = 0;
  int points = 0;
  std::vector<Member> members;
  std::vector<int> applicants, invited;        // heroes
  std::vector<std::vector<bool>> permissions;  // by rank
  std::vector<int> perks, cosmetics;
  std::vector<int> placed{0, 0, 0};  // throne, left room, right room
  Stacks items;
};

}  // namespace practice
