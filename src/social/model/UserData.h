#pragma once
#include "character/model/others/CharacterData.h"
#include "engine/core/Event.h"

namespace stelmaran {

// Another player in one of the hero's lists: a friend, a member of the guild, somebody who asks.
class UserData {
 public:
  UserData(std::shared_ptr<CharacterData> hero, bool online) : hero(std::move(hero)), isOnline(online) {}
  explicit UserData(const ServerObject& params);

  int id() const { return hero->charID; }
  const std::shared_ptr<CharacterData>& characterData() const { return hero; }
  void SetCharacterData(std::shared_ptr<CharacterData> data) { hero = std::move(data), OnChange.Raise(); }
  bool online() const;  // the hero's own entry always is
  bool offline() const { return !online(); }
  void SetOnline(bool online);  // a change restarts the time since the last login

  int level() const { return hero->level; }
  int stats() const { return hero->getTotalStats(); }
  int64_t loginMilliseconds() const { return hero->loginMilliseconds(); }

  engine::Event<> OnChange;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  std::string getLoginText() const { return hero->getLoginText(online()); }

 private:
  std::shared_ptr<CharacterData> hero;  // never none
  bool isOnline;
};

class FriendData : public UserData {
 public:
  using UserData::UserData;
  static std::vector<std::shared_ptr<FriendData>> listFromServerObject(const ServerObject& params);
};

// Somebody who asks to be the hero's friend, and never reads as online.
class RequestData : public UserData {
 public:
  explicit RequestData(const ServerObject& params);
  static std::vector<std::shared_ptr<RequestData>> listFromServerObject(const ServerObject& params);
};

// Somebody whom the server proposes as a friend.
class RecommendData : public UserData {
 public:
  using UserData::UserData;
  static std::vector<std::shared_ptr<RecommendData>> listFromServerObject(const ServerObject& params);
  bool invited = false;  // since it was proposed
};

class GuildMemberData : public UserData {
 public:
  explicit GuildMemberData(const ServerObject& params);
  static std::vector<std::shared_ptr<GuildMemberData>> listFromServerObject(const ServerObject& params);
  int rank;
};

}  // namespace stelmaran
