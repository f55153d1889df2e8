/*
 * Sends the calls for login, account and character, adding details of the device and app to each
 * on the way out. Methods gather their own values first, through OfPlayer and Prove where the
 * player id or stored credentials are wanted, and then pass them to this class's Send. That Send
 * completes the parameters and goes on to the one in BaseDALC.
 */
#include "net/areas/PlayerDALC.h"

#include "data/AppInfo.h"
#include "device/PersistentPlayerData.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

// params is a copy, so the additions below never reach the caller's object.
Request PlayerDALC::Send(int action, ServerObject params, bool idleTimer) {
  const std::pair<std::string_view, std::string> known[] = {{PLAYER_DEVICE_ID, AppInfo::deviceID()},
                                                            {PLAYER_DEVICE_TOKEN, AppInfo::deviceToken()},
                                                            {PLAYER_ANON_ID, AppInfo::anonID()},
                                                            {PLAYER_PEMB_ID, AppInfo::pembID()},
                                                            {PLAYER_PEMB_TOKEN, AppInfo::pembToken()}};
  // Identifiers that are still empty are left out altogether instead of being sent as blank text.
  for (auto& [key, text] : known)
    if (!text.empty()) params.Put(key, text);
  params.Put(PLAYER_PLATFORM, AppInfo::platform)
      .Put(CLIENT_PLATFORM, AppInfo::GetClientPlatform())
      .Put(PLAYER_SYSTEM, AppInfo::GetSystem())
      .Put(PLAYER_LANGUAGE, AppInfo::GetLanguage())
      .Put(PLAYER_IP_ADDRESS, "");
  // The qualifier matters: a plain Send would call this same function again without end.
  return BaseDALC::Send(action, params, idleTimer);
}

// A playerID of -1 means there is none yet, and the object then comes back empty.
ServerObject PlayerDALC::OfPlayer() {
  ServerObject params;
  if (AppInfo::playerID != -1) params.Put(PLAYER_ID, AppInfo::playerID);
  return params;
}
// Adds the stored email and digest only when both are present; with either one missing, params is
// unchanged. It returns the object it was given, so calls can be nested.
ServerObject& PlayerDALC::Prove(ServerObject& params) {
  auto& device = PersistentPlayerData::instance();
  std::string email = device.email, digest = device.password;
  if (!email.empty() && !digest.empty()) params.Put(CHARACTER_EMAIL, email).Put(PLAYER_PASSWORD, digest);
  return params;
}

// Expects a digest and sends it as given, whereas doCreateEmail takes the plain password and
// hashes it first. Passing a plain password here would send it unhashed.
Request PlayerDALC::doLoginEmail(const std::string& email, const std::string& digest) {
  return Send(LOGIN_EMAIL, {{CHARACTER_EMAIL, email}, {PLAYER_PASSWORD, digest}});
}
Request PlayerDALC::doCreateEmail(const std::string& email, const std::string& password) {
  return Send(CREATE_EMAIL,
              {{CHARACTER_EMAIL, email}, {PLAYER_PASSWORD, ServerExtension::GenerateHash(password)}});
}
Request PlayerDALC::doCreateCharacter(const HeroLooks& looks) {
  // Prove takes a non-const reference, so the looks need a named object to be passed in.
  ServerObject params = looks.toServerObject();
  if (AppInfo::playerID != -1) params.Put(PLAYER_ID, AppInfo::playerID);
  return Send(CREATE_CHARACTER, Prove(params));
}
Request PlayerDALC::doConfirmCharacter(int characterID) {
  return Send(SELECT_CHARACTER, OfPlayer().Put(CHARACTER_ID, characterID));
}
Request PlayerDALC::doNFTNameChange(const std::string& nftToken, const std::string& name) {
  // The temporary from OfPlayer can go through Prove because Put hands back a reference, and it
  // lives until Send has been called.
  return Send(NAME_CHARACTER, Prove(OfPlayer().Put(NFT_CHARACTER_TOKEN, nftToken).Put(CHARACTER_NAME, name)));
}
// Both pairs of ids are sent, the one to keep and the one passed over, so swapping the pairs would
// reverse the choice.
Request PlayerDALC::doConfirmLinkage(int playerIDSelected, int charIDSelected, int playerIDIgnored,
                                     int charIDIgnored) {
  return Send(CONFIRM_LINKAGE, {{LINKAGE_SELECTED_PLAYER_ID, playerIDSelected},
                                {LINKAGE_SELECTED_CHARACTER_ID, charIDSelected},
                                {LINKAGE_IGNORED_PLAYER_ID, playerIDIgnored},
                                {LINKAGE_IGNORED_CHARACTER_ID, charIDIgnored}});
}

}  // namespace stelmaran
