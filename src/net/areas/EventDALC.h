#pragma once
#include "character/model/teams/TeammateData.h"
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// What the timed events have in common: the player's standing in each, and its loot.
template <class T, int number>
class EventArea : public Area<T, number> {
 public:
  void doEventStats(int eventID) { this->Send(T::EVENT_STATS, {{Keys::EVENT_ID, eventID}}); }
  void doEventLootCheck() { this->Send(T::EVENT_LOOT_CHECK); }
  void doEventLootItems(int eventID) { this->Send(T::EVENT_LOOT_ITEMS, {{Keys::EVENT_ID, eventID}}); }

 protected:
  void SendWithTeam(int action, ServerObject params, const std::vector<TeammateData>& teammates) {
    this->Send(action, TeammateData::listToServerObject(params, teammates));
  }
};

// Events that a team enters at a difficulty.
template <class T, int number>
class TeamEventArea : public EventArea<T, number> {
 public:
  enum { EVENT_ENTER, EVENT_STATS, EVENT_LOOT_CHECK, EVENT_LOOT_ITEMS };

  void doEventEnter(int difficulty, int bonusID, const std::vector<TeammateData>& teammates) {
    this->SendWithTeam(EVENT_ENTER,
                       {{Keys::EVENT_DIFFICULTY, difficulty}, {Keys::CURRENCY_BONUS_ID, bonusID}}, teammates);
  }
};
class RiftDALC : public TeamEventArea<RiftDALC, ServerExtension::RIFT_DALC> {};
class GauntletDALC : public TeamEventArea<GauntletDALC, ServerExtension::GAUNTLET_DALC> {};
class InvasionDALC : public TeamEventArea<InvasionDALC, ServerExtension::INVASION_DALC> {};

// Player against player, and duels. The pushes DUEL_TARGET and DUEL_SOURCE tell of one's own challenge and of
// those by others.
class PvPDALC : public EventArea<PvPDALC, ServerExtension::PVP_DALC> {
 public:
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

  void doEventEnter(int bonusID) { Send(EVENT_ENTER, {{Keys::CURRENCY_BONUS_ID, bonusID}}); }
  void doEventFlee() { Send(EVENT_FLEE); }
  void doEventBattle(int charID, const std::vector<TeammateData>& teammates) {
    SendWithTeam(EVENT_BATTLE, {{Keys::CHARACTER_ID, charID}}, teammates);
  }
  void doEventHistory(int eventID) { Send(EVENT_HISTORY, {{Keys::EVENT_ID, eventID}}); }
  void doEventReplay(int historyID) { Send(EVENT_REPLAY, {{Keys::EVENT_HISTORY_ID, historyID}}); }

  void doDuelSend(int charID, bool online) {
    Send(DUEL_SEND, {{Keys::CHARACTER_ID, charID}, {Keys::USER_ONLINE, online}});
  }
  void doDuelAccept(int charID) { Send(DUEL_ACCEPT, {{Keys::CHARACTER_ID, charID}}); }
  void doDuelDecline(int charID) { Send(DUEL_DECLINE, {{Keys::CHARACTER_ID, charID}}); }
  void doDuelCancel(int charID) { Send(DUEL_CANCEL, {{Keys::CHARACTER_ID, charID}}); }
};

// Guild against guild.
class GvGDALC : public EventArea<GvGDALC, ServerExtension::GVG_DALC> {
 public:
  enum { EVENT_ENTER, EVENT_FLEE, EVENT_BATTLE, EVENT_STATS, EVENT_LOOT_CHECK, EVENT_LOOT_ITEMS };

  void doEventEnter(int bonusID, bool confirm) {
    Send(EVENT_ENTER, {{Keys::CURRENCY_BONUS_ID, bonusID}, {Keys::ACTION_CONFIRM, confirm}});
  }
  void doEventFlee() { Send(EVENT_FLEE); }
  void doEventBattle(int charID, const std::vector<TeammateData>& teammates) {
    SendWithTeam(EVENT_BATTLE, {{Keys::CHARACTER_ID, charID}}, teammates);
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

  void doEventEnter(int nodeID, int difficulty, int bonusID, const std::vector<TeammateData>& teammates,
                    bool confirm) {
    SendWithTeam(EVENT_ENTER,
                 {{Keys::ZONE_NODE_ID, nodeID},
                  {Keys::EVENT_DIFFICULTY, difficulty},
                  {Keys::CURRENCY_BONUS_ID, bonusID},
                  {Keys::ACTION_CONFIRM, confirm}},
                 teammates);
  }
  void doEventZoneData(int eventID) { Send(EVENT_ZONE_DATA, {{Keys::EVENT_ID, eventID}}); }
  void doEventZoneNodeData(int eventID, int nodeID) {
    Send(EVENT_ZONE_NODE_DATA, {{Keys::EVENT_ID, eventID}, {Keys::ZONE_NODE_ID, nodeID}});
  }
};

// Fishing contests, and the fishing shop.
class FishingDALC : public EventArea<FishingDALC, ServerExtension::FISHING_DALC> {
 public:
  enum { EVENT_STATS, EVENT_LOOT_CHECK, EVENT_LOOT_ITEMS, ITEM_PURCHASE };

  void doItemPurchase(int itemID, int qty) {
    Send(ITEM_PURCHASE, {{Keys::ITEM_ID, itemID}, {Keys::ITEM_QTY, qty}});
  }
};

}  // namespace stelmaran
