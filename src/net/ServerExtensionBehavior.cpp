/*
 * Drops the server client when the program quits, without raising ended as Disconnect does.
 */
#include "net/ServerExtensionBehavior.h"

#include "core/D.h"
#include "net/ServerExtension.h"

namespace stelmaran {

void ServerExtensionBehavior::OnQuit() {
  D::Log("ServerExtensionBehaviour::OnApplicationQuit");
  ServerExtension::instance().ClearClient();
}

}  // namespace stelmaran
