/*
 * Builds the entries of the hero's social lists from server objects. One template makes a shared
 * entry of each element under a key, so friends and requests differ only in their type and key.
 */
#include "social/UserData.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

UserData::UserData(const ServerObject& params)
    : hero(CharacterData::fromServerObject(params)), isOnline(params.GetBool(USER_ONLINE)) {
  // A blank hero stands in when none could be read, because id() uses the pointer without a check.
  if (!hero) hero = std::make_shared<CharacterData>();
}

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

GuildMemberData::GuildMemberData(const ServerObject& params)
    : UserData(params), rank(params.GetInt(GUILD_RANK)) {}

}  // namespace stelmaran
