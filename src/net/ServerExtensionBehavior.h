#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The start scene's share in the server connection.
class ServerExtensionBehavior : public engine::Component {
 protected:
  void OnQuit() override;
  COMPONENT(ServerExtensionBehavior, Component)
};

}  // namespace stelmaran
