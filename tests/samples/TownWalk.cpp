// Words for walks through the town:
//   go 11 7           # taps that tile of the town's plan, and waits until the hero stands there
//   visitor comes     # another client, with a hero called Wanda; "goes" ends it
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/system/Screen.h"
#include "engine/system/Walk.h"
#include "net/GameDALC.h"
#include "net/PlayerDALC.h"
#include "net/Project.h"
#include "net/ServerConstants.h"
#include "startup/GameData.h"
#include "tests/samples/PracticeHost.h"
#include "world/town/Instance.h"
#include "world/town/InstancePlayer.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;
using engine::Input;

namespace {

std::string Go(const std::vector<std::string>& words) {
  auto& project = GameData::instance().PROJECT;
  auto* town = project ? project->instance.get() : nullptr;
  if (!town || !town->focus) return "the hero isn't in the town";
  if (Input::IsButtonHeld()) return Input::Release(), "on the way";
  Tile* tile = town->getTileByPosition(2 * std::stoi(words.at(1)), 2 * std::stoi(words.at(2)) + 1);
  if (town->focus->moving()) return "on the way";
  if (town->focus->tile == tile) return "";
  for (engine::Vector2 part :
       {engine::Vector2(0, 0), {-20, -20}, {20, -20}, {-20, 20}, {20, 20}}) {  // beside whoever stands there
    auto point = engine::Camera::Main()->WorldToScreen(tile->GetPosition() + part);
    auto hits = engine::Camera::HitsAt(point);
    if (hits.empty() || hits.front().object->name != "ground") continue;
    Input::MoveTo(point);
    Input::Press();
    return "on the way";
  }
  return "something is in the way, or it is out of sight";
}

// Logs in, makes a hero and enters, as any client does.
class Visitor : public engine::Mortal {
 public:
  Visitor() {
    link.connection.Add(this, [this](bool) { link.Login("", "", "Server", {}); });
    link.login.Add(this, [this](auto&) {
      Ask(ServerExtension::PLAYER_DALC, PlayerDALC::CREATE_EMAIL, {{CHARACTER_EMAIL, "wanda@example.org"}});
      Ask(ServerExtension::PLAYER_DALC, PlayerDALC::CREATE_CHARACTER, {{CHARACTER_NAME, "Wanda"}});
      Ask(ServerExtension::GAME_DALC, GameDALC::PLAYERS_ONLINE, {{ACTION_UPDATE, true}});
    });
    link.Connect({.host = "localhost", .port = PracticePort(), .useSSL = false});
  }
  void Listen() { link.ProcessEvents(); }

 private:
  void Ask(int area, int action, ServerObject keys) {
    link.Send(ServerExtension::SERVER_EXTENSION, keys.Put(DALC_ID, area).Put(ACTION_TYPE, action));
  }
  LinkClient link;
};

std::string Visit(const std::vector<std::string>& words) {
  static std::unique_ptr<Visitor> visitor;
  if (words.at(1) == "goes") return visitor.reset(), "";
  if (!visitor) visitor = std::make_unique<Visitor>();
  visitor->Listen();
  auto& project = GameData::instance().PROJECT;
  for (auto& player : project->instance->players)
    if (player->characterData->name == "Wanda") return "";
  return "nobody has come";
}

const bool known =
    engine::Walk::Words().emplace("go", Go).second && engine::Walk::Words().emplace("visitor", Visit).second;

}  // namespace
