#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"
#include "net/areas/HeroLooks.h"

namespace stelmaran {

// The account: logging in, and its heroes. Every request tells which device and which platform account ask.
// Passwords come as digests, see ServerExtension::GenerateHash.
class PlayerDALC : public Area<PlayerDALC, ServerExtension::PLAYER_DALC> {
 public:
  enum {
    LOGIN_PLATFORM = 1,
    LOGIN_EMAIL,
    CREATE_EMAIL,
    GET_CHARACTER_LIST,
    CREATE_CHARACTER,
    SELECT_CHARACTER,
    NAME_CHARACTER,
    CONFIRM_LINKAGE,
  };

  Request doLoginPlatform() { return Send(LOGIN_PLATFORM); }
  Request doLoginEmail(const std::string& email, const std::string& digest);
  Request doCreateEmail(const std::string& email, const std::string& password);  // as it was typed
  Request doGetCharacterList() { return Send(GET_CHARACTER_LIST, OfPlayer()); }
  Request doCreateCharacter(const HeroLooks& looks);
  Request doConfirmCharacter(int characterID);
  Request doNFTNameChange(const std::string& nftToken, const std::string& name);
  // Of two accounts that turn out to be the same player's, one hero is kept.
  Request doConfirmLinkage(int playerIDSelected, int charIDSelected, int playerIDIgnored, int charIDIgnored);

 protected:
  Request Send(int action, ServerObject params = {}, bool idleTimer = true) override;

 private:
  static ServerObject OfPlayer();
  static ServerObject& Prove(ServerObject& params);  // the e-mail account, as the device remembers it
};

}  // namespace stelmaran
