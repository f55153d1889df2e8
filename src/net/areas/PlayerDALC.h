#pragma once
#include "net/ServerExtension.h"
#include "net/areas/BaseDALC.h"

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

  void doLoginPlatform() { Send(LOGIN_PLATFORM); }
  void doLoginEmail(const std::string& email, const std::string& digest);
  void doCreateEmail(const std::string& email, const std::string& password);  // as it was typed
  void doGetCharacterList() { Send(GET_CHARACTER_LIST, OfPlayer()); }
  void doCreateCharacter(const std::string& name, bool genderMale, int hairID, int hairColorID,
                         int skinColorID);
  void doConfirmCharacter(int characterID);
  void doNFTNameChange(const std::string& nftToken, const std::string& name);
  // Of two accounts that turn out to be the same player's, one hero is kept.
  void doConfirmLinkage(int playerIDSelected, int charIDSelected, int playerIDIgnored, int charIDIgnored);

 protected:
  ServerObject Send(int action, ServerObject params = {}, bool idleTimer = true) override;

 private:
  static ServerObject OfPlayer();
  static ServerObject& Prove(ServerObject& params);  // the e-mail account, as the device remembers it
};

}  // namespace stelmaran
