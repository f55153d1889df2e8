/*
 * Builds the hero's lists of other players from server objects and tracks whether each is online.
 * The list readers share ReadUsers, which differs only by the type it makes and the key it reads.
 * Each entry wraps a CharacterData, and SetOnline updates both the flag and that character before
 * it raises OnChange.
 */
#include "social/model/UserData.h"

#include "character/model/Character.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

UserData::UserData(const ServerObject& params)
    : hero(CharacterData::fromServerObject(params)), isOnline(params.GetBool(USER_ONLINE)) {
  // The accessors use hero unchecked, so an empty character stands in when none could be read.
  if (!hero) hero = std::make_shared<CharacterData>();
}

bool UserData::online() const {
  auto* own = Character::Playing();
  return isOnline || (own && own->id == id());
}

void UserData::SetOnline(bool online) {
  // std::exchange stores the new state and returns the old, so only a real change touches the
  // login time. OnChange is raised either way.
  if (std::exchange(isOnline, online) != online) hero->setLoginMilliseconds(1000);
  OnChange.Raise();
}

// The flag is put into a copy, so the caller's params stay as they were.
RequestData::RequestData(const ServerObject& params)
    : UserData(ServerObject(params).Put(USER_ONLINE, false)) {}

namespace {

template <class User>
std::vector<std::shared_ptr<User>> ReadUsers(const ServerObject& params, std::string_view key) {
  std::vector<std::shared_ptr<User>> users;
  for (const auto& user : params.GetObjects(key)) users.push_back(std::make_shared<User>(user));
  return users;
}

}  // namespace

std::vector<std::shared_ptr<FriendData>> FriendData::listFromServerObject(const ServerObject& params) {
  return ReadUsers<FriendData>(params, CHARACTER_FRIENDS);
}
std::vector<std::shared_ptr<RequestData>> RequestData::listFromServerObject(const ServerObject& params) {
  return ReadUsers<RequestData>(params, CHARACTER_REQUESTS);
}
std::vector<std::shared_ptr<RecommendData>> RecommendData::listFromServerObject(const ServerObject& params) {
  // Recommendations come under the same key as friends.
  return ReadUsers<RecommendData>(params, CHARACTER_FRIENDS);
}
std::vector<std::shared_ptr<GuildMemberData>> GuildMemberData::listFromServerObject(
    const ServerObject& params) {
  return ReadUsers<GuildMemberData>(params, GUILD_MEMBERS);
}

GuildMemberData::GuildMemberData(const ServerObject& params)
    : UserData(params), rank(params.GetInt(GUILD_RANK)) {}

}  // namespace stelmaran
