#include "practice/Scenes.h"

#include <fstream>
#include <pugixml.hpp>

#include "net/ServerConstants.h"
#include "practice/Answers.h"
#include "practice/Folk.h"
#include "practice/Places.h"

using namespace stelmaran::ServerConstants;
using namespace std::chrono_literals;

namespace practice {

namespace {

constexpr auto protocol = "InstanceExtension";
enum Message { PlayerEnter, PlayerExit, PlayerMovement, PlayerUpdate };

// The ground of a scene, as its document tells it.
struct Ground {
  bool isTown = false;
  int rows = 1;
  std::vector<bool> walkable;  // by tile, column after column
  std::vector<int> spawns;

  int Steps(int from, int to) const {
    return std::max(std::abs(to / rows - from / rows), std::abs(to % rows - from % rows));
  }
  // The free tiles that many steps from there.
  std::vector<int> Around(int centre, int nearest, int farthest) const {
    std::vector<int> tiles;
    for (int tile = 0; tile < int(walkable.size()); ++tile)
      if (int steps = Steps(centre, tile); walkable[tile] && steps >= nearest && steps <= farthest)
        tiles.push_back(tile);
    return tiles;
  }
};

std::vector<int> Numbers(const char* text) {
  std::vector<int> numbers;
  for (char* end; *text; text = *end ? end + 1 : end) numbers.push_back(int(std::strtol(text, &end, 10)));
  return numbers;
}

Ground ReadGround(const World& world, int scene) {
  pugi::xml_document document;
  std::ifstream file(world.root / "books/InstanceBook.xml");
  document.load_string(ExpandPlaces({std::istreambuf_iterator<char>(file), {}}).c_str());
  Ground ground;
  auto node = document.child("data").find_child_by_attribute("instance", "id", std::to_string(scene).c_str());
  ground.isTown = node.attribute("type").value() == std::string_view("town");
  ground.rows = std::max(1, node.attribute("height").as_int() / std::max(1, node.attribute("size").as_int()));
  for (char c : std::string_view(node.attribute("walkable").value()))
    if (c == '0' || c == '1') ground.walkable.push_back(c == '0');
  for (auto object : node.child("objects").children())
    for (int tile : Numbers(object.attribute("collision").value()))
      if (tile >= 0 && tile < int(ground.walkable.size())) ground.walkable[tile] = false;
  ground.spawns = Numbers(node.attribute("spawns").value());
  return ground;
}

template <class T>
const T& Any(World& world, const std::vector<T>& choice) {
  return choice[world.random() % choice.size()];
}

ServerObject News(const Session& about, Message message) {
  return {{ACTION_TYPE, message},
          {ROOM_ID, about.room},
          {ROOM_ZONE_ID, 1},
          {CHARACTER_ID, about.hero.GetInt(CHARACTER_ID)}};
}

ServerObject Player(const Session& session) {
  return PublicHero(session.hero).Put(INSTANCE_TILE_ID, session.tile).Put(INSTANCE_FLIPPED, false);
}

void Tell(Session& about, const ServerObject& news, bool itself = false) {
  for (Session* member : about.world.rooms[about.room].members)
    if (itself || member != &about) member->Send(protocol, news, about.room);
}

void Walk(Session& s, int tile, float speedMult) {
  s.tile = tile;
  Tell(s, News(s, PlayerMovement).Put(INSTANCE_TILE_ID, tile).Put(INSTANCE_SPEED_MULT, speedMult), true);
}

void Arrive(Session& s, int tile) {
  s.tile = tile;
  Tell(s, Player(s).Put(ACTION_TYPE, PlayerEnter).Put(ROOM_ID, s.room).Put(ROOM_ZONE_ID, 1));
}

// One of the folk, strolling around a favourite spot for ever. Nobody is at the other end of the line.
class Stroller : public Session, public std::enable_shared_from_this<Stroller> {
 public:
  Stroller(World& world, const ServerObject& person) : Session(world) { hero = person; }

  void Stroll(std::shared_ptr<const Ground> ground, int spot) {
    int from = tile;
    Walk(*this, Any(world, ground->Around(spot, 0, 6)), 1);
    auto pause = 2000ms + world.random() % 7000 * 1ms + ground->Steps(from, tile) * 300ms;
    world.after(pause, [self = shared_from_this(), ground, spot] { self->Stroll(ground, spot); });
  }

  void SendBytes(std::string) override {}
  void Hangup() override {}
};

// The first stay near to where heroes arrive, the last far out.
void Populate(World& world, const std::string& room, const Ground& ground) {
  auto shared = std::make_shared<const Ground>(ground);
  int distance = 4;
  for (const ServerObject& person : Folk()) {
    auto spots = ground.Around(ground.spawns[ground.spawns.size() / 2], distance, distance);
    if (spots.empty()) return;
    distance += 1 + distance / 10;
    auto stroller = std::make_shared<Stroller>(world, person);
    stroller->room = stroller->JoinRoom(room);
    Arrive(*stroller, Any(world, spots));
    world.after(500ms + world.random() % 6000 * 1ms, [=] { stroller->Stroll(shared, stroller->tile); });
  }
}

Reply OnWalk(Session& s, const ServerObject& request) {
  if (s.room) Walk(s, request.GetInt(INSTANCE_TILE_ID), request.GetFloat(INSTANCE_SPEED_MULT));
  return {};
}

Reply OnExit(Session& s, const ServerObject&) {
  LeaveScene(s);
  return {};
}

const Answers scenes(protocol, {{PlayerExit, OnExit}, {PlayerMovement, OnWalk}});

}  // namespace

ServerObject EnterScene(Session& s, int scene, int shownHero) {
  LeaveScene(s);
  auto ground = ReadGround(s.world, scene);
  auto name = "scene " + std::to_string(scene);
  bool isFirst =
      std::ranges::none_of(s.world.rooms, [&](const auto& room) { return room.second.name == name; });
  s.room = s.JoinRoom(name);
  if (isFirst && ground.isTown && s.world.after) Populate(s.world, name, ground);
  Arrive(s, ground.spawns.empty() ? 0 : Any(s.world, ground.spawns));

  std::vector<ServerObject> players;
  for (const Session* member : s.world.rooms[s.room].members) players.push_back(Player(*member));
  return {{INSTANCE_ID, scene},
          {CHARACTER_ID, shownHero},
          {ROOM_ID, s.room},
          {ROOM_ZONE_ID, 1},
          {INSTANCE_PLAYERS, players}};
}

void LeaveScene(Session& s) {
  if (!s.room) return;
  Tell(s, News(s, PlayerExit), true);
  s.LeaveRoom(std::exchange(s.room, 0));
}

void ShowNewLook(Session& s) {
  if (s.room)
    Tell(s, PublicHero(s.hero).Put(ACTION_TYPE, PlayerUpdate).Put(ROOM_ID, s.room).Put(ROOM_ZONE_ID, 1),
         true);
}

}  // namespace practice
