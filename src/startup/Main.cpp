#include "startup/Main.h"

#include "core/D.h"
#include "core/Lookups.h"
#include "engine/scene/Scene.h"
#include "startup/GameData.h"

namespace stelmaran {

void Main::OnCreated() {
  GameData::instance().main = this;
  coroutineTimer = object()->GetOrAdd<CoroutineTimer>();
}

void Main::OnConnectionClosed(const std::string& error, bool relog, const std::string& serverInstanceID,
                              int duelCharID, int brawlIndex) {
  auto& root = GameData::instance();
  if (std::exchange(root.DISCONNECTED, true)) return;
  root.DISCONNECT_ERROR_MESSAGE =
      error.empty() ? Lookups::Get().getString("ui_disconnected_error", {}, false) : error;
  root.RELOG = relog;
  root.SERVER_INSTANCE_ID = serverInstanceID;
  root.DUEL_CHAR_ID = duelCharID;
  root.BRAWL_INDEX = brawlIndex;
  D::Log(
      D::ALL,
      fmt::format("Main OnConnectionClosed - Error: {} - relog: {} - serverInstance: {} - duelCharID: {} - "
                  "brawlIndex: {}",
                  root.DISCONNECT_ERROR_MESSAGE, relog, serverInstanceID, duelCharID, brawlIndex),
      true);
  root.Clear();
  engine::Scene::Load("Main");
}

}  // namespace stelmaran
