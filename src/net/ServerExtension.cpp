#include "net/ServerExtension.h"

namespace stelmaran {

ServerExtension& ServerExtension::instance() {
  static ServerExtension connection;
  return connection;
}

void ServerExtension::Send(const ServerObject&, bool) {}

}  // namespace stelmaran
