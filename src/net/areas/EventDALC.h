/*
 * Builds the requests for timed events and hands each to Send together with an action number and
 * its keyed values. Shared calls sit in a base template that is given the concrete area as T and
 * reads the action numbers from T's own enum, so one method body serves areas that number their
 * actions differently. Team calls first pass through SendWithTeam, which adds the teammates to the
 * parameters. The areas hold no state of their own here.
 */
#pragma once
#include "character/model/teams/TeammateData.h"
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// What the timed events have in common: the player's standing in each, and its loot.
template <class T, int number>
class EventArea : public Area<T, number> {
 public:
  // T::EVENT_STATS is resolved when the method is instantiated, by which time T is complete. The
  // same body therefore sends 1 for RiftDALC, 3 for PvPDALC and 0 for FishingDALC. A new area must
  // have an enum with all three names used by these methods. The explicit this-> is needed because
  // the base depends on the template parameters.
  Request doEventStats(int eventID) { return this->Send(T::EVENT_STATS, {{Keys::EVENT_ID, eventID}}); }
  Request doEventLootCheck() { return this->Send(T::EVENT_LOOT_CHECK); }
  Request doEventLootItems(int eventID) {
    return this->Send(T::EVENT_LOOT_ITEMS, {{Keys::EVENT_ID, eventID}});
  }

 protected:
  // params is taken by value, so the caller's object stays as it was. What goes out is the object
  // that listToServerObject returns.
  Request SendWithTeam(int action, ServerObject params, const std::vector<TeammateData>& teammates) {
    return this->Send(action, TeammateData::listToServerObject(params, teammates));
  }
};

// Events that a team enters at a difficulty.
template <class T, int number>
class TeamEventArea : public EventArea<T, number> {
 public:
  // The values are the action numbers themselves, counted from 0, so inserting or reordering a
  // name changes what is sent. The three areas derived from this template inherit the enum, which
  // is how T::EVENT_STATS finds it.
  enum { EVENT_ENTER, EVENT_STATS, EVENT_LOOT_CHECK, EVENT_LOOT_ITEMS };

  Request doEventEnter(int difficulty, int bonusID, const std::vector<TeammateData>& teammates) {
    return this->SendWithTeam(
        EVENT_ENTER, {{Keys::EVENT_DIFFICULTY, difficulty}, {Keys::CURRENCY_BONUS_ID, bonusID}}, teammates);
  }
};
class RiftDALC : public TeamEventArea<RiftDALC, ServerExtension::RIFT_DALC> {};
class GauntletDALC : public TeamEventArea<GauntletDALC, ServerExtension::GAUNTLET_DALC> {};
class InvasionDALC : public TeamEventArea<InvasionDALC, ServerExtension::INVASION_DALC> {};

// Player against player, and duels. The pushes DUEL_TARGET and DUEL_SOURCE tell of one's own challenge and of
// those by others.
class PvPDALC : public EventArea<PvPDALC, ServerExtension::PVP_DALC> {
 public:
  // Stats, loot check and loot items are 3, 5 and 6 here, since flee, battle and history stand
  // between them. DUEL_TARGET and DUEL_SOURCE, 12 and 13, have no sending method in this class.
  enum {
    EVENT_ENTER,
    EVENT_FLEE,
    EVENT_BATTLE,
    EVENT_STATS,
    EVENT_HISTORY,
    EVENT_LOOT_CHECK,
    EVENT_LOOT_ITEMS,
    EVENT_REPLAY,
    DUEL_SEND,
    DUEL_ACCEPT,
    DUEL_DECLINE,
    DUEL_CANCEL,
    DUEL_TARGET,
    DUEL_SOURCE,
  };

  Request doEventEnter(int bonusID) { return Send(EVENT_ENTER, {{Keys::CURRENCY_BONUS_ID, bonusID}}); }
  Request doEventFlee() { return Send(EVENT_FLEE); }
  // The opponent goes in as a character id, and the team is added by SendWithTeam.
  Request doEventBattle(int charID, const std::vector<TeammateData>& teammates) {
    return SendWithTeam(EVENT_BATTLE, {{Keys::CHARACTER_ID, charID}}, teammates);
  }
  Request doEventHistory(int eventID) { return Send(EVENT_HISTORY, {{Keys::EVENT_ID, eventID}}); }

  Request doDuelSend(int charID, bool online) {
    return Send(DUEL_SEND, {{Keys::CHARACTER_ID, charID}, {Keys::USER_ONLINE, online}});
  }
  Request doDuelAccept(int charID) { return Send(DUEL_ACCEPT, {{Keys::CHARACTER_ID, charID}}); }
  Request doDuelDecline(int charID) { return Send(DUEL_DECLINE, {{Keys::CHARACTER_ID, charID}}); }
  Request doDuelCancel(int charID) { return Send(DUEL_CANCEL, {{Keys::CHARACTER_ID, charID}}); }

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doEventReplay(int historyID) { return Send(EVENT_REPLAY, {{Keys::EVENT_HISTORY_ID, historyID}}); }
};

// Guild against guild.
class GvGDALC : public EventArea<GvGDALC, ServerExtension::GVG_DALC> {
 public:
  // With flee and battle in front, EVENT_STATS is 3 and the two loot actions are 4 and 5.
  enum { EVENT_ENTER, EVENT_FLEE, EVENT_BATTLE, EVENT_STATS, EVENT_LOOT_CHECK, EVENT_LOOT_ITEMS };

  Request doEventEnter(int bonusID, bool confirm) {
    return Send(EVENT_ENTER, {{Keys::CURRENCY_BONUS_ID, bonusID}, {Keys::ACTION_CONFIRM, confirm}});
  }
  Request doEventFlee() { return Send(EVENT_FLEE); }
  Request doEventBattle(int charID, const std::vector<TeammateData>& teammates) {
    return SendWithTeam(EVENT_BATTLE, {{Keys::CHARACTER_ID, charID}}, teammates);
  }
};

// Guilds against the zones of an event.
class GvEDALC : public EventArea<GvEDALC, ServerExtension::GVE_DALC> {
 public:
  enum {
    EVENT_ENTER,
    EVENT_STATS,
    EVENT_LOOT_CHECK,
    EVENT_LOOT_ITEMS,
    EVENT_ZONE_DATA,
    EVENT_ZONE_NODE_DATA,
  };

  // Callers set the values by name, which keeps three ints of the same type from being swapped.
  // confirm stays false unless it is set.
  struct Entry {
    int nodeID = 0, difficulty = 0, bonusID = 0;
    bool confirm = false;
  };
  Request doEventEnter(const Entry& entry, const std::vector<TeammateData>& teammates) {
    return SendWithTeam(EVENT_ENTER,
                        {{Keys::ZONE_NODE_ID, entry.nodeID},
                         {Keys::EVENT_DIFFICULTY, entry.difficulty},
                         {Keys::CURRENCY_BONUS_ID, entry.bonusID},
                         {Keys::ACTION_CONFIRM, entry.confirm}},
                        teammates);
  }
  Request doEventZoneData(int eventID) { return Send(EVENT_ZONE_DATA, {{Keys::EVENT_ID, eventID}}); }
  // A node is asked for by event and node id together, whereas doEventZoneData sends the event
  // alone.
  Request doEventZoneNodeData(int eventID, int nodeID) {
    return Send(EVENT_ZONE_NODE_DATA, {{Keys::EVENT_ID, eventID}, {Keys::ZONE_NODE_ID, nodeID}});
  }
};

// Fishing contests, and the fishing shop.
class FishingDALC : public EventArea<FishingDALC, ServerExtension::FISHING_DALC> {
 public:
  enum { EVENT_STATS, EVENT_LOOT_CHECK, EVENT_LOOT_ITEMS, ITEM_PURCHASE };

  Request doItemPurchase(int itemID, int qty) {
    return Send(ITEM_PURCHASE, {{Keys::ITEM_ID, itemID}, {Keys::ITEM_QTY, qty}});
  }
};

}  // namespace stelmaran
