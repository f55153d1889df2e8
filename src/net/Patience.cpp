#include "net/Patience.h"

#include "core/D.h"
#include "engine/motion/Clock.h"
#include "net/ServerExtension.h"

namespace stelmaran::Patience {

engine::Routine RunsOut(std::function<bool()> isWaiting, float seconds) {
  constexpr float longestFrame = 0.25f;
  for (float waited = 0; waited < seconds;) {
    co_await engine::NextFrame();
    waited = isWaiting() ? waited + std::min(engine::Clock::RealDelta(), longestFrame) : 0;
  }
}

engine::Routine DisconnectAfter(std::function<bool()> isWaiting) {
  auto& server = ServerExtension::instance();
  co_await RunsOut([&] { return server.client() && server.client()->IsConnected() && isWaiting(); });
  D::LogError("The server has not said what the game waits for");
  server.Disconnect();
}

}  // namespace stelmaran::Patience
