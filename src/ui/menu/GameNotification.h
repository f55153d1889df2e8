#pragma once
#include <deque>

#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "items/model/ItemData.h"

namespace stelmaran {

// One thing that the banner tells.
struct GameNotificationObj {
  int charID;
  std::string name;
  int type;
  std::string data;               // the server's words about it, by type
  std::optional<ItemData> stack;  // that came or went
  int guildID = 0;                // that invites
  std::string text;
  float duration = 0;  // seconds; a question has none, and waits for its answer
};

// The banner that tells the player what happened elsewhere, one thing after another.
class GameNotification : public engine::Component {
 public:
  enum : int {
    TYPE_GLOBAL_MESSAGE,
    TYPE_PLAYER_LOGIN,
    TYPE_FRIEND_REQUEST,
    TYPE_FRIEND_ACCEPT,
    TYPE_ITEM_OBTAIN,
    TYPE_PVP_EVENT_WIN,
    TYPE_PVP_EVENT_LOSE,
    TYPE_GUILD_LEVEL,
    TYPE_GUILD_INVITE,
    TYPE_GUILD_PLAYER_ADDED,
    TYPE_GUILD_PLAYER_REMOVED,
    TYPE_GUILD_JOIN,
    TYPE_GUILD_LEAVE,
    TYPE_DAILY_QUEST_COMPLETE,
    TYPE_DAILY_QUEST_NEW,
    TYPE_PVP_DUEL_TARGET,
    TYPE_PVP_DUEL_SOURCE,
    TYPE_ITEM_ADDED,
    TYPE_ITEM_REMOVED,
    TYPE_BRAWL_INVITE,
    TYPE_CHARACTER_ACHIEVEMENT_COMPLETED,
  };
  static constexpr float ANIMATION_SPEED = 0.5f, OFFSET_Y = 90;
  using Entry = GameNotificationObj;

  // Unless the player has switched its kind off, or its data can't be read.
  void AddToQueue(int charID, const std::string& name, int type, const std::string& data = "") {
    Add({.charID = charID, .name = name, .type = type, .data = data});
  }
  void AddToQueue(int charID, const std::string& name, int type, const ItemData& stack) {
    Add({.charID = charID, .name = name, .type = type, .stack = stack});
  }
  void ForceNotificationEnd();                                        // the next one shows
  void RemoveIf(const std::function<bool(const Entry&)>& condition);  // also the one that shows
  void RemoveNotificationType(int type);
  engine::Event<> ON_NOTIFICATION_CLOSE;  // the banner itself is gone

  const std::deque<Entry>& queue() const { return entries; }  // the first is the one that shows

 protected:
  void OnCreated() override;
  void OnDestroyed() override { ON_NOTIFICATION_CLOSE.Raise(); }

 private:
  void Add(Entry entry);
  void AwaitGuildAnswer(int guildID);
  void OnGuildInviteChange();
  void ShowNotification();
  void FitText();
  void Slide(bool in);
  void OnAnswerBtn(int answer);
  void OnContentClick();

  std::deque<Entry> entries;
  engine::Tween endTimer, motion;
  engine::Ref<engine::Object> banner, bg;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Text> contentTxt;
  std::vector<engine::Ref<engine::Button>> answers;  // left, middle, right

  COMPONENT(GameNotification, Component, banner, bg, icon, contentTxt, answers, OnAnswerBtn, OnContentClick)
};

}  // namespace stelmaran
