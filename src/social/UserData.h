/*
 * Holds another player's hero and online state, as the base of friends, requests and guild
 * members. Both setters store the new value before they raise OnChange, so listeners already read
 * the new state; they raise it even if the value is the same.
 */
#pragma once
#include "character/CharacterData.h"
#include "engine/core/Event.h"

namespace stelmaran {

// Another player in one of the hero's lists: a friend, a member of the guild, somebody who asks.
class UserData {
 public:
  // The hero passed in must not be null: only the constructor from a server object puts a blank
  // one in its place.
  UserData(std::shared_ptr<CharacterData> hero, bool online) : hero(std::move(hero)), isOnline(online) {}
  explicit UserData(const ServerObject& params);

  int id() const { return hero->charID; }
  const std::shared_ptr<CharacterData>& characterData() const { return hero; }
  void SetCharacterData(std::shared_ptr<CharacterData> data) { hero = std::move(data), OnChange.Raise(); }
  bool online() const { return isOnline; }
  void SetOnline(bool online) { isOnline = online, OnChange.Raise(); }

  engine::Event<> OnChange;

 private:
  std::shared_ptr<CharacterData> hero;  // never none
  bool isOnline;
};

class FriendData : public UserData {
 public:
  using UserData::UserData;
  static std::vector<std::shared_ptr<FriendData>> listFromServerObject(const ServerObject& params);
};

class RequestData : public UserData {
 public:
  using UserData::UserData;
  static std::vector<std::shared_ptr<RequestData>> listFromServerObject(const ServerObject& params);
};

class GuildMemberData : public UserData {
 public:
  explicit GuildMemberData(const ServerObject& params);
  int rank;
};

}  // namespace stelmaran
