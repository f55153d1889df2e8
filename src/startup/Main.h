#pragma once
#include "net/ServerExtensionBehavior.h"
#include "ui/framework/CoroutineTimer.h"

namespace stelmaran {

// The behaviour of the start scene, which is loaded again for every session.
class Main : public ServerExtensionBehavior {
 public:
  // The session is over: keeps the reason for the next one and starts it. The first reason counts.
  void OnConnectionClosed(const std::string& error, bool relog, const std::string& serverInstanceID,
                          int duelCharID, int brawlIndex);

  engine::Ref<CoroutineTimer> coroutineTimer;

 protected:
  void OnCreated() override;
  COMPONENT(Main, ServerExtensionBehavior, (coroutineTimer, "coroutineTimer?"))
};

}  // namespace stelmaran
