// Words for walks through the town:
//   go 11 7           # taps that tile of the town's plan, and waits until the hero stands there
//   hold S 11 2.5     # that key, until he is there
//   visitor comes     # another client, with a hero called Wanda; "goes" ends it
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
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
using engine::Vector2;

namespace {

Instance* Town() {
  auto& project = GameData::instance().PROJECT;
  return project && project->instance && project->instance->focus ? project->instance.get() : nullptr;
}

// Of the plan's letters, which are two tiles wide and high.
Tile* Place(const std::string& x, const std::string& y) {
  return Town()->getTileByPosition(int(2 * std::stof(x)), int(2 * std::stof(y)) + 1);
}

std::string Go(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  if (Input::IsButtonHeld()) return Input::Release(), "on the way";
  Tile* tile = Place(words.at(1), words.at(2));
  GridObject& hero = *Town()->focus;
  if (hero.moving()) return "on the way";
  if (hero.tile == tile) return "";
  for (Vector2 part :
       {Vector2(0, 0), {-20, -20}, {20, -20}, {-20, 20}, {20, 20}}) {  // beside whoever stands there
    auto point = engine::Camera::Main()->WorldToScreen(tile->GetPosition() + part);
    auto hits = engine::Camera::HitsAt(point);
    if (hits.empty() || hits.front().object->name != "ground") continue;
    Input::MoveTo(point);
    Input::Press();
    return "on the way";
  }
  return "something is in the way, or it is out of sight";
}

std::string Hold(const std::vector<std::string>& words) {
  if (!Town()) return "the hero isn't in the town";
  GridObject& hero = *Town()->focus;
  bool arrived = hero.tile == Place(words.at(2), words.at(3));
  arrived ? Input::KeyUp(words[1]) : Input::KeyDown(words[1]);
  return arrived && !hero.moving() ? "" : "on the way";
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
  for (auto& player : Town()->players)
    if (player->characterData->name == "Wanda") return "";
  return "nobody has come";
}

const bool known = [] {
  auto& words = engine::Walk::Words();
  words["go"] = Go;
  words["hold"] = Hold;
  words["visitor"] = Visit;
  return true;
}();

}  // namespace
