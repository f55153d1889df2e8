#include "startup/login/AccountLogin.h"

#include "data/Language.h"
#include "net/PlayerDALC.h"

namespace stelmaran {

// Every device has an account of its own.
void AccountLogin::InitLoginProcess() {
  ShowLoading(Language::GetString("ui_logging_in"));
  PlayerDALC::instance().Once(PlayerDALC::LOGIN_PLATFORM, this, &AccountLogin::OnLoginPlatform);
  PlayerDALC::instance().doLoginPlatform();
}

void AccountLogin::OnLoginPlatform(const DALCEvent& event) {
  if (event.serverObject.Has(ServerConstants::ERROR_CODE))
    return ServerExtension::instance().Disconnect(Language::GetString("ui_logging_in_error"));
  OnRemoteLoginSuccess(event.serverObject);
}

void AccountLogin::OnRemoteLoginSuccess(const ServerObject& reply) {
  AddBreadcrumb("OnRemoteLoginSuccess");
  SendLoadingEnds("logged_in");
  characterLoginServerObject = reply;
  DoLoadXMLs();
}

}  // namespace stelmaran
