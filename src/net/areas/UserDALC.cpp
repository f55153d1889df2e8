#include "net/areas/UserDALC.h"

#include "data/AppInfo.h"
#include "data/platform/SystemInfoHelper.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::string UserDALC::serverReady() {
  return fmt::format("{}:v#{}:l#0", SystemInfoHelper::platform(), AppInfo::version);
}

Request UserDALC::doLoadXMLs() {
  return Send(LOAD_XMLS,
              {{USER_LANGUAGE, AppInfo::GetLanguage()}, {CLIENT_PLATFORM, AppInfo::GetClientPlatform()}});
}
Request UserDALC::doLogout() { return Send(LOGOUT, {{USER_READY, serverReady()}}); }

ServerObject UserDALC::OfAccount(const std::string& email, const std::string& digest) {
  return {{CHARACTER_EMAIL, email},
          {USER_PASSWORD, digest},
          {USER_ID, AppInfo::userID},
          {USER_TOKEN, AppInfo::userToken},
          {USER_SYSTEM, AppInfo::GetSystem()},
          {USER_LANGUAGE, AppInfo::GetLanguage()},
          {USER_IP_ADDRESS, ""},
          {USER_PLATFORM, AppInfo::platform},
          {USER_READY, serverReady()}};
}
Request UserDALC::doLoginEmail(const std::string& email, const std::string& digest) {
  return Send(LOGIN_EMAIL, OfAccount(email, digest));
}
Request UserDALC::doCreate(const std::string& email, const std::string& password) {
  return Send(CREATE, OfAccount(email, ServerExtension::GenerateHash(password)));
}
Request UserDALC::doLoginPlatformAgnostic(const PlatformUser& user) {
  ServerObject params{{USER_ID, user.userID},
                      {USER_NAME, user.userName},
                      {USER_TOKEN, user.userToken},
                      {USER_SYSTEM, AppInfo::GetSystem()},
                      {USER_LANGUAGE, AppInfo::GetLanguage()},
                      {USER_IP_ADDRESS, ""},
                      {USER_PLATFORM, user.userPlatform},
                      {CHARACTER_PLATFORM, AppInfo::platform},
                      {CLIENT_PLATFORM, AppInfo::GetClientPlatform()},
                      {USER_LOGIN_NETWORK, user.userLoginNetwork},
                      {CHARACTER_FORCE_USER_CREATION, user.forceCharacterCreation}};
  if (!user.adid.empty()) params.Put(USER_ADID, user.adid);
  return Send(LOGIN_PLATFORM_AGNOSTIC, params.Put(USER_READY, serverReady()));
}

}  // namespace stelmaran
