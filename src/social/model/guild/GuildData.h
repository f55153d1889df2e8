#pragma once
#include "character/model/Inventory.h"
#include "social/model/guild/GuildHallData.h"

namespace stelmaran {

// The state of the hero's guild. The windows that are handed it share it, and keep it current.
struct GuildData {
  static GuildData fromServerObject(const ServerObject& params);
  void updateData(const GuildData& other);  // an inventory or a hall that the other lacks stays

  int level = 0;
  int64_t exp = 0;
  int points = 0;
  std::string message;
  bool open = false;  // whoever applies is taken at once
  std::optional<Inventory> inventory;
  std::optional<GuildHallData> hallData;
};

// One of a list of guilds.
struct GuildInfo {
  static GuildInfo fromServerObject(const ServerObject& params);
  static std::vector<GuildInfo> listFromServerObject(const ServerObject& params);

  int id = 0;
  std::string name, initials;
  int members = 0, level = 0;
  bool open = false;
};

// What each rank may do. Ranks and permissions beyond the table read as false, and can't be set.
class GuildPermissions {
 public:
  static GuildPermissions fromServerObject(const ServerObject& params);
  ServerObject toServerObject(ServerObject request = {}) const;

  bool getRankPermission(int rank, int permission) const;
  void setRankPermission(int rank, int permission, bool flag);
  bool changed() const { return wasSet; }  // also to what it was

 private:
  bool Holds(int rank, int permission) const;
  std::vector<std::vector<bool>> permissions;
  bool wasSet = false;
};

// How much experience a hero has brought to the guild.
struct GuildContributionData {
  static GuildContributionData fromServerObject(const ServerObject& params);
  static std::vector<GuildContributionData> listFromServerObject(const ServerObject& params);
  std::string getNameColor(int ownGuild) const { return guildID == ownGuild ? "#FFFF00" : "#666666"; }

  int charID = 0, guildID = 0;
  std::string name;
  int64_t exp = 0;
};

}  // namespace stelmaran
