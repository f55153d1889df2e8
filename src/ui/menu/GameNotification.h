#pragma once
#include <any>
#include <deque>

#include "engine/scene/Component.h"

namespace stelmaran {

// The banner that tells the player what happened elsewhere, one thing after another.
class GameNotification : public engine::Component {
 public:
  enum : int {
    TYPE_PLAYER_LOGIN = 1,
    TYPE_FRIEND_REQUEST = 2,
    TYPE_FRIEND_ACCEPT = 3,
    TYPE_GUILD_PLAYER_ADDED = 9,
    TYPE_GUILD_PLAYER_REMOVED = 10,
    TYPE_GUILD_JOIN = 11,
    TYPE_GUILD_LEAVE = 12,
    TYPE_DAILY_QUEST_COMPLETE = 13,
    TYPE_DAILY_QUEST_NEW = 14,
    TYPE_PVP_DUEL_TARGET = 15,
    TYPE_PVP_DUEL_SOURCE = 16,
    TYPE_ITEM_ADDED = 17,
    TYPE_ITEM_REMOVED = 18,
    TYPE_BRAWL_INVITE = 19,
  };
  struct Entry {
    int charID;
    std::string name;
    int type;
    std::any data;  // by type: text, an item stack, a daily quest or a hero's snapshot
  };

  void AddToQueue(int charID, const std::string& name, int type, std::any data = {});
  void ForceNotificationEnd();                                        // the next one shows
  void RemoveIf(const std::function<bool(const Entry&)>& condition);  // also the one that shows
  void RemoveNotificationType(int type);
  engine::Event<> ON_NOTIFICATION_CLOSE;

  const std::deque<Entry>& queue() const { return entries; }  // the first is the one that shows

 private:
  std::deque<Entry> entries;
  COMPONENT(GameNotification, Component)
};

}  // namespace stelmaran
