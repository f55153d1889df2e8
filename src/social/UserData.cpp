#include "social/UserData.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

UserData::UserData(const ServerObject& params)
    : hero(CharacterData::fromServerObject(params)), isOnline(params.GetBool(USER_ONLINE)) {
  if (!hero) hero = std::make_shared<CharacterData>();
}

std::vector<std::shared_ptr<RequestData>> RequestData::listFromServerObject(const ServerObject& params) {
  std::vector<std::shared_ptr<RequestData>> requests;
  for (const auto& request : params.GetObjects(CHARACTER_REQUESTS))
    requests.push_back(std::make_shared<RequestData>(request));
  return requests;
}

GuildMemberData::GuildMemberData(const ServerObject& params)
    : UserData(params), rank(params.GetInt(GUILD_RANK)) {}

}  // namespace stelmaran
