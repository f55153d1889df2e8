#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

namespace stelmaran {

// The session's game data, and its end. The logins of this area are older than those of PlayerDALC, which the
// client uses.
class UserDALC : public Area<UserDALC, ServerExtension::USER_DALC> {
 public:
  enum { LOGIN_PLATFORM = 1, LOGIN_EMAIL, CREATE, LOGOUT, LOAD_XMLS, LOGIN_PLATFORM_AGNOSTIC };

  Request doLoadXMLs();
  Request doLogout();
  struct PlatformUser {
    int userPlatform = 0, userLoginNetwork = 0;
    std::string userID, userName, adid, userToken;
    bool forceCharacterCreation = false;
  };

  static std::string serverReady();  // which client is ready for the server

  // ---- The game's own interface names these too, but nobody in the game calls them.
  Request doLoginEmail(const std::string& email, const std::string& digest);
  Request doCreate(const std::string& email, const std::string& password);  // as it was typed
  Request doLoginPlatformAgnostic(const PlatformUser& user);

 private:
  static ServerObject OfAccount(const std::string& email, const std::string& digest);
};

}  // namespace stelmaran
