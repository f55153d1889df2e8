#pragma once
#include "character/CharacterAchievements.h"
#include "character/CharacterGuildData.h"
#include "character/TeammateData.h"
#include "character/Teams.h"
#include "core/util/Format.h"
#include "items/ItemData.h"
#include "net/ItemStack.h"
#include "net/Messenger.h"
#include "store/DailyQuests.h"
#include "ui/menu/Tutorial.h"
#include "world/Zones.h"

namespace stelmaran {

class Dungeon;

// The logged-in player's own hero. Whoever shows something of it listens to its CharacterEvents.
class Character : public Messenger, public engine::Mortal {
 public:
  static std::unique_ptr<Character> fromServerObject(const ServerObject& params);  // none when it tells of none

  int id = 0, level = 0;
  std::string name;
  bool admin = false, moderator = false;
  bool nftIsAdFree = false;
  std::vector<int> platforms;  // of the accounts that are linked to it
  Zones zones;
  Teams teams;
  Tutorial tutorial;
  CharacterAchievements characterAchievements;
  std::vector<TeammateData> selectedTeammates;  // the party last sent into a dungeon or raid

  int gold = 0, credits = 0;
  // What comes back by itself: the amount, the most that does, and the seconds to the next one.
  int energy = 0, energyMax = 0, energySeconds = 0;
  int tickets = 0, ticketsMax = 0, ticketsSeconds = 0;
  int shards = 0, shardsMax = 0, shardsSeconds = 0;
  int tokens = 0, tokensMax = 0, tokensSeconds = 0;
  int badges = 0, badgesMax = 0, badgesSeconds = 0;
  struct CharacterExtraInfo {
    int seals = 0, sealsMax = 0, sealsSeconds = 0;
  } extraInfo;

  // What the player chose, and the server keeps.
  bool autoPilot = false, chatEnabled = true, friendRequestsEnabled = true, duelRequestsEnabled = true;
  bool showHelm = true, showMount = true, showBody = true, showAccessory = true;
  int chatChannel = 0;
  std::vector<ItemStack> lockedItems;  // kept out of every offer to part with them

  // Events whose loot waits for the hero; below 0: none.
  int pvpEventLootID = -1, riftEventLootID = -1, gauntletEventLootID = -1, gvgEventLootID = -1,
      invasionEventLootID = -1, fishingEventLootID = -1, gveEventLootID = -1;

  // A hero without a name, or with a paid change of its looks, must be customized before anything else.
  bool getForceCharacterCustomize() const;
  bool hasAnySlotEmpty() const { return false; }  // of its equipment

  // What the server and the platform's services hear of the hero.
  void GetCurrentBoosters();
  void updateDailyRewardNotification();
  void updateAchievements() {}
  void updateNotifications() {}
  void TrackSetStats(std::string_view /*state*/) {}

  // Energy and the like, and the dungeon that is being played.
  void checkTimerChanges(const ServerObject&) {}
  void clearDungeonLootItems() {}
  void RerunDungeon(const Dungeon&) {}

  // Items
  const std::vector<ItemData>& items() const { return inventory; }  // one stack for each kind
  void addItems(const std::vector<ItemData>& stacks);
  void removeItems(const std::vector<ItemData>& stacks);

  // Other players
  FriendData* getFriendData(int charID) const;
  void addFriendData(std::shared_ptr<FriendData> added);  // unless it is there already
  void removeFriendData(int charID);
  RequestData* getRequestData(int charID) const;
  void addRequestData(std::shared_ptr<RequestData> added);
  void removeRequestData(int charID);
  void setRequests(std::vector<std::shared_ptr<RequestData>> all);
  GuildMemberData* getGuildMember(int charID) const { return guildData ? guildData->getMember(charID) : nullptr; }
  void setPlayerOnline(int charID, bool online);
  bool getChatIgnore(int charID) const { return std::ranges::count(chatIgnores, charID) > 0; }
  Conversation& conversationWith(int charID, const std::string& name);  // begun at the first message

  std::unique_ptr<CharacterGuildData> guildData;  // none without a guild
  void setGuildData(std::unique_ptr<CharacterGuildData> guild);
  std::vector<int> guildInvites;  // by guild
  void RemoveGuildInvite(int guildID);

  std::vector<std::shared_ptr<FriendData>> friends;
  std::vector<std::shared_ptr<RequestData>> requests;
  std::vector<int> chatIgnores;
  std::deque<Conversation> conversations;

  // The day
  DailyQuests dailyQuests;
  void setDailyQuests(DailyQuests quests);
  std::optional<Util::DateTime> dailyFishingDate;  // of the last reward
  void setDailyFishingDate(std::optional<Util::DateTime> date);

 private:
  std::vector<ItemData> inventory;
};

}  // namespace stelmaran
