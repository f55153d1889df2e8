#pragma once
#include <span>

#include "character/model/CharacterRecord.h"
#include "data/XMLBook.h"
#include "events/model/Difficulties.h"

namespace stelmaran {

class BaseDALC;
class CurrencyBonusRef;
class EventRef;
class EventTierRef;
class PersistentPlayerData;
class Request;

// A mode of the timed events. Its row says all in which it differs by value; how the player gets there is in
// the row of its Feature.
struct EventMode {
  static std::span<const EventMode> All();
  static const EventMode& Of(int eventType);
  // The mode with that type of battles or dungeons; none for others.
  static const EventMode* Find(int EventMode::* column, int type);

  const EventRef* GetCurrentEventRef() const;
  const EventRef* GetNextEventRef() const;

  struct Requests {
    BaseDALC& (*area)();
    int stats, lootCheck, lootItems;
    Request (*doEventStats)(int eventID);
    Request (*doEventLootCheck)();
    Request (*doEventLootItems)(int eventID);
    // Of a team, at a difficulty; null for modes that are entered otherwise.
    Request (*doEventEnter)(int difficulty, int bonusID, const std::vector<TeammateData>& team) = nullptr;
    // Where an entry brings opponents; else null.
    Request (*doEventBattle)(int charID, const std::vector<TeammateData>& team) = nullptr;
    Request (*doEventFlee)() = nullptr;
    int battle = -1;
  };
  struct Book {
    engine::Routine (*Init)(XMLBook::Progress);
    void (*Clear)();
    std::vector<const EventRef*> (*events)();
    std::vector<const CurrencyBonusRef*> (*bonuses)();  // those on offer
    // Where difficulties lie in tiers: that of a difficulty, among all and among those open to the hero.
    const EventTierRef* (*GetDifficultyTier)(int difficulty) = nullptr;
    const EventTierRef* (*getDifficultyTierLimitedByCharTier)(int difficulty) = nullptr;
  };
  struct Loot {
    static int Waiting(const ServerObject& reply);  // the event that a reply names; -1 for none
    // The answer to a claim: its items go to the hero who plays, and what it names waits next.
    void Credit(const ServerObject& reply) const;

    int CharacterRecord::* pending;     // the event whose loot the session claims; below 0: none
    std::string_view key;               // in the hero's record
    const char *transaction, *context;  // for the publisher's analytics
  };
  // What the server counts of a hero, beside his rank and points. A chosen difficulty brings its own.
  struct Counts {
    bool startZone = true, highest = false, guild = false, community = false;
  };
  // A choice that the device keeps for the hero who plays.
  struct Choice {
    int Get() const;
    void Set(int value) const;
    int (PersistentPlayerData::*getter)() const = nullptr;
    void (PersistentPlayerData::*setter)(int) = nullptr;
  };

  int eventType;
  std::string_view name;  // of its tile's picture, and in the link of its help
  Requests requests;
  Book book;
  Loot loot;
  int currency = 0;  // of an entry; fishing is free
  int teamType = 0;
  int battleType = 0, dungeonType = 0;  // where it is fought; without a dungeon a battle is all
  Choice bonus{}, difficulty{};
  Difficulties::Preference preferredDifficulty = Difficulties::LikeCampaign;
  Counts counts{};
};

}  // namespace stelmaran
