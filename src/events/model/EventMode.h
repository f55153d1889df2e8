#pragma once
#include "character/model/CharacterRecord.h"

namespace stelmaran {

class BaseDALC;
class CurrencyBonusRef;
class EventRef;
class PersistentPlayerData;
class Request;
class ServerObject;

// All in which the seven modes differ by value: a row each.
struct EventMode {
  static const EventMode& Of(int eventType);
  const EventRef* GetCurrentEventRef() const;
  const EventRef* GetNextEventRef() const;

  struct Requests {
    BaseDALC& (*area)();
    int stats, lootCheck, lootItems;
    Request (*doEventStats)(int eventID);
    Request (*doEventLootCheck)();
    Request (*doEventLootItems)(int eventID);
  };
  struct Loot {
    static int Waiting(const ServerObject& reply);  // the event that a reply names; -1 for none
    // The answer to a claim: its items go to the hero who plays, and what it names waits next.
    void Credit(const ServerObject& reply) const;

    int CharacterRecord::* pending;     // the event whose loot the session claims; below 0: none
    const char *transaction, *context;  // for the publisher's analytics
  };
  // A choice that the device keeps for the hero who plays.
  struct Choice {
    int Get() const;
    void Set(int value) const;
    int (PersistentPlayerData::*getter)() const = nullptr;
    void (PersistentPlayerData::*setter)(int) = nullptr;
  };

  int eventType;
  Requests requests;
  Loot loot;
  std::vector<const CurrencyBonusRef*> (*bonuses)();  // those on offer
  int currency = 0;                                   // of an entry; fishing is free
  int teamType = 0, battleType = 0;
  const char* help = "";  // a link
  Choice bonus{}, difficulty{};
};

}  // namespace stelmaran
