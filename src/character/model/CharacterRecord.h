#pragma once
#include "character/model/CharacterAchievements.h"
#include "character/model/CharacterExtraInfo.h"
#include "character/model/CharacterGuildData.h"
#include "character/model/IMXG0Data.h"
#include "character/model/Refill.h"
#include "character/model/teams/Teams.h"
#include "core/EventNames.h"
#include "core/util/Format.h"
#include "items/model/ItemData.h"
#include "store/model/DailyQuests.h"
#include "ui/model/Tutorial.h"
#include "world/model/Zones.h"

namespace stelmaran {

class Armory;
class Augments;
class ConsumableModifierData;
class Dungeon;
class Enchants;
class Equipment;
class FamiliarStable;
class Mounts;
class Runes;

// What the server tells of the hero who plays. Whoever shows something of it listens to its CharacterEvents.
class CharacterRecord : public Messenger, public engine::Mortal {
  using E = CharacterEvent;
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

 public:
  using Date = std::optional<Util::DateTime>;

  explicit CharacterRecord(int id = 0, int playerID = 0) : id(id), playerID(playerID) {}
  virtual GameModifiers getModifiers() const = 0;  // of all that makes it stronger

  const int id, playerID;

  // Who it is, and how it looks.
  Property<std::string> name{this, E::NAME_CHANGE};
  std::string herotag;
  bool nameHasChanged = false;
  Property<std::string> gender{this, E::APPEARANCE_CHANGE};  // "M" or "F"
  Property<int> hairID{this, E::APPEARANCE_CHANGE}, hairColorID{this, E::APPEARANCE_CHANGE},
      skinColorID{this, E::APPEARANCE_CHANGE};
  Property<std::string> customconsum{this, E::APPEARANCE_CHANGE};
  Property<bool> showHelm{this, E::APPEARANCE_CHANGE, true}, showMount{this, E::APPEARANCE_CHANGE, true},
      showBody{this, E::APPEARANCE_CHANGE, true}, showAccessory{this, E::APPEARANCE_CHANGE, true};
  std::optional<IMXG0Data> imxG0Data;  // none for a plain hero
  bool nftIsAdFree = false;
  std::string nftToken;
  NFTState nftState = NFTState::basicHero;

  // What the player chose, and what the staff may do.
  bool admin = false, moderator = false, adminLoggedIn = false;
  bool friendRequestsEnabled = true, duelRequestsEnabled = true;
  Property<bool> autoPilot{this, E::AUTO_PILOT_CHANGE}, chatEnabled{this, E::CHAT_CHANGE, true};
  Property<int> chatChannel{this, E::CHAT_CHANGE};
  // Never offered for parting with.
  Property<std::vector<const ItemRef*>> lockedItems{this, E::LOCKED_ITEMS_CHANGE};

  // Progress and money. Experience raises the level, and never lowers it.
  Property<int> level{this, E::LEVEL_CHANGE};
  Property<int64_t> exp{this, E::EXP_CHANGE, 0, [this] { LevelUp(); }};
  Property<int> points{this, E::POINTS_CHANGE};  // to spend on stats
  Property<int> power{this, E::STATS_CHANGE}, stamina{this, E::STATS_CHANGE}, agility{this, E::STATS_CHANGE};
  Property<int> gold{this, E::CURRENCY_CHANGE}, credits{this, E::CURRENCY_CHANGE};
  Property<int> changename{this, E::CHANGENAME_CHANGE};  // how often it may take another name
  int64_t changenameCooldown = 0, updateMilliseconds = 0;
  int zoneID = 0, dailyID = 0;
  Date dailyDate;
  Property<Date> dailyFishingDate{this, E::DAILY_FISHING_DATE_CHANGE};
  Property<Date> nbpDate{this, E::NBP_DATE_CHANGE};  // when its first offer began
  std::vector<int> eventsWon;

  Refill energy{this, Refill::ENERGY}, tickets{this, Refill::TICKETS}, shards{this, Refill::SHARDS},
      tokens{this, Refill::TOKENS}, badges{this, Refill::BADGES};

  // Events whose loot waits for the hero; below 0: none.
  int pvpEventLootID = -1, riftEventLootID = -1, gauntletEventLootID = -1, gvgEventLootID = -1,
      invasionEventLootID = -1, fishingEventLootID = -1, gveEventLootID = -1;

  // What it has.
  std::shared_ptr<Equipment> equipment;
  std::shared_ptr<Armory> armory;
  Property<std::shared_ptr<Runes>> runes{this, E::RUNES_CHANGE};
  Property<std::shared_ptr<Enchants>> enchants{this, E::ENCHANTS_CHANGE};
  Property<std::shared_ptr<Augments>> augments{this, E::AUGMENTS_CHANGE};
  Property<std::shared_ptr<Mounts>> mounts{this, E::MOUNTS_CHANGE};
  Property<std::shared_ptr<FamiliarStable>> familiarStable{this, E::FAMILIAR_STABLE_CHANGE};
  Property<List<const ConsumableModifierData>> consumableModifiers{this, E::CONSUMABLE_MODIFIER_CHANGE};
  Tutorial tutorial;
  Zones zones;
  Teams teams;
  CharacterAchievements characterAchievements;
  CharacterExtraInfo extraInfo{this};
  Property<std::unique_ptr<CharacterGuildData>> guildData{this, E::GUILD_CHANGE};  // none without a guild
  Property<DailyQuests> dailyQuests{this, E::DAILY_QUEST_CHANGE};

  // The runs of this session.
  std::vector<TeammateData> selectedTeammates;  // the party last sent into a dungeon or raid
  engine::Ref<Dungeon> rerunDungeon;
  int64_t rerunArmoryID = -1;
  int lastEventType = -1;
  int lastZone = -1;  // the highest completed one when it last entered a node

 private:
  void LevelUp();
};

}  // namespace stelmaran
