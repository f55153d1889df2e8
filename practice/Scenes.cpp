/*
 * Runs the walkable scenes as rooms: it reads a scene's ground from the InstanceBook, seats a
 * session on a tile and sends its coming, moving, fishing and going to the members. EnterScene
 * leaves the old room, joins the new one and, if that is new and the world has a timer, fills it
 * with folk. These are Strollers, sessions without a client that keep themselves going by timers.
 * Session's room, tile and fishing are the shared state; room is 0 outside of scenes.
 */
#include "practice/Scenes.h"

#include <fstream>
#include <pugixml.hpp>

#include "events/model/EventRef.h"
#include "net/ServerConstants.h"
#include "net/areas/LeaderboardDALC.h"
#include "practice/Answers.h"
#include "practice/Banner.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Places.h"
#include "practice/Presence.h"
#include "practice/events/Event.h"

using namespace stelmaran::ServerConstants;
using namespace std::chrono_literals;

namespace practice {

namespace {

constexpr auto protocol = "InstanceExtension";
// The values travel as ACTION_TYPE, so their order matters. The fishing steps must stay
// consecutive, too: Fish counts through them and uses their distance from FishingStart as an
// index.
enum Message {
  PlayerEnter,
  PlayerExit,
  PlayerMovement,
  PlayerUpdate,
  PlayerList,
  DataUpdate,
  FishingStart,
  FishingCasting,
  FishingCast,
  FishingCatching,
  FishingCatch
};

// The ground of a scene, as its document tells it.
struct Ground {
  std::string type;
  // Tiles are numbered down the columns: with 10 rows, tile 23 is in column 2, row 3. Never below
  // 1, since Steps divides by it.
  int rows = 1;
  std::vector<bool> walkable;  // by tile, column after column
  std::vector<int> spawns;
  std::vector<std::pair<int, bool>> anglers;  // where the folk fish, and whether to the left

  // A diagonal step counts as one, and obstacles are ignored. With 10 rows, from 23 to 41 it is 2
  // columns and 2 rows, so 2 steps.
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

// Skips one character after each number, whatever it is: "12,7" gives 12 and 7. An empty text, as
// from a missing attribute, gives no numbers.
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
  auto node = WithID(document.child("data"), "instance", scene);
  ground.type = node.attribute("type").value();
  // Height over tile size, such as 480 / 40 = 12 rows. The inner max prevents a division by zero
  // when the size is missing.
  ground.rows = std::max(1, node.attribute("height").as_int() / std::max(1, node.attribute("size").as_int()));
  // A '0' is free and a '1' is blocked; other characters, such as separators, take up no tile.
  for (char c : std::string_view(node.attribute("walkable").value()))
    if (c == '0' || c == '1') ground.walkable.push_back(c == '0');
  // Furniture blocks tiles on top of the map, so this has to follow the loop that fills it. Tiles
  // outside the map are ignored.
  for (auto object : node.child("objects").children())
    for (int tile : Numbers(object.attribute("collision").value()))
      if (tile >= 0 && tile < int(ground.walkable.size())) ground.walkable[tile] = false;
  for (auto object : node.child("objects").children())
    if (std::string_view(object.attribute("link").value()).starts_with("angler"))
      ground.anglers.emplace_back(object.attribute("tile").as_int(), object.attribute("value").as_bool(true));
  ground.spawns = Numbers(node.attribute("spawns").value());
  return ground;
}

// One on which nobody in the room stands or is headed for, as long as there is one.
int AnyFreeTile(const Session& s, std::vector<int> tiles) {
  // Drawn before the occupied tiles are erased, as the answer for a crowded room. The session's
  // own tile is erased as well if it is a member, so a stroller moves on when it can.
  int any = s.world.random.OneOf(tiles);
  for (const Session* member : s.world.rooms[s.room].members) std::erase(tiles, member->tile);
  return tiles.empty() ? any : s.world.random.OneOf(tiles);
}

ServerObject News(const Session& about, Message message) {
  return {{ACTION_TYPE, message},
          {ROOM_ID, about.room},
          {ROOM_ZONE_ID, 1},
          {CHARACTER_ID, about.hero.GetInt(CHARACTER_ID)}};
}

// The fishing fields are copied if present, so that a newcomer sees who is in the middle of a
// round.
ServerObject Player(const Session& session) {
  auto player = PublicHero(session.hero)
                    .Put(INSTANCE_TILE_ID, session.tile)
                    .Put(INSTANCE_FLIPPED, session.fishing.GetBool(INSTANCE_FLIPPED));
  for (auto key :
       {FISHING_ROD_ID, FISHING_BOBBER_ID, FISHING_BAIT_ID, FISHING_DISTANCE, FISHING_STATE, FISHING_ITEM_ID})
    if (session.fishing.Has(key)) player.Put(key, session.fishing.GetInt(key));
  return player;
}

// Goes by the room's current members, so the session must not have left yet when its going is
// told.
void Tell(Session& about, const ServerObject& news, bool itself = false) {
  for (Session* member : about.world.rooms[about.room].members)
    if (itself || member != &about) member->Send(protocol, news, about.room);
}

// The tile is the destination from the start of the walk, which is why AnyFreeTile also avoids
// where somebody is headed.
void Walk(Session& s, int tile, float speedMult) {
  s.tile = tile;
  Tell(s, News(s, PlayerMovement).Put(INSTANCE_TILE_ID, tile).Put(INSTANCE_SPEED_MULT, speedMult), true);
}

// The session itself isn't told: a hero gets the players with the reply of EnterScene.
void Arrive(Session& s, int tile) {
  s.tile = tile;
  Tell(s, Player(s).Put(ACTION_TYPE, PlayerEnter).Put(ROOM_ID, s.room).Put(ROOM_ZONE_ID, 1));
}

// One of the folk, strolling around a favourite spot or fishing, for ever. Nobody is at the other end of the
// line.
class Stroller : public Session, public std::enable_shared_from_this<Stroller> {
 public:
  Stroller(World& world, const ServerObject& person, std::string place)
      : Session(world), place(std::move(place)) {
    hero = person;
  }

  // Is there as long as he is online.
  void Appear(int tile) {
    // Checked again at each stroll: who has gone offline leaves the room but keeps his timer, and
    // so comes back at his spot once he is online.
    if (!Presence::IsOnline(world, heroID())) return LeaveScene(*this);
    if (auto now = world.HeroRecord(heroID()); now != hero) {
      hero = now;
      ShowNewLook(*this);
    }
    if (room) return;
    room = JoinRoom(place);
    Arrive(*this, tile);
  }

  // The timer's closure holds the shared pointer, and each call sets the next timer. That keeps
  // the stroller alive, and requires that it was made with make_shared.
  void Stroll(std::shared_ptr<const Ground> ground, int spot) {
    Appear(spot);
    int from = tile;
    if (room) Walk(*this, AnyFreeTile(*this, ground->Around(spot, 0, 6)), hero.Has(MOUNTS) ? 1.3f : 1);
    // Time to rest, and to get there: with 1500 drawn and 4 steps, 2000 + 1500 + 1200 = 4700 ms.
    // Without a room the tile hasn't changed and the steps are 0.
    auto pause = 2000ms + world.random.Below(7000) * 1ms + ground->Steps(from, tile) * 300ms;
    world.after(pause, [self = shared_from_this(), ground, spot] { self->Stroll(ground, spot); });
  }

  // Tells the room that step of the round, and goes on with the next.
  void Fish(int message, bool left) {
    constexpr std::chrono::milliseconds pauses[] = {3s, 2s, 9s, 4s, 1s};
    constexpr int willowRod = 18, paintedBobber = 2;
    // The catch and its success are drawn at the start and stay the same for the whole round.
    if (message == FishingStart)
      fishing = {{INSTANCE_TILE_ID, tile},
                 {INSTANCE_FLIPPED, left},
                 {FISHING_ROD_ID, willowRod},
                 {FISHING_BOBBER_ID, paintedBobber},
                 {FISHING_BAIT_ID, 1},
                 {FISHING_DISTANCE, world.random.Between(18, 37)},
                 {FISHING_ITEM_ID, world.random.Below(3)},
                 {FISHING_SUCCESS, world.random.Below(3) > 0}};
    // The states run 1, 2, 3, 4 from FishingStart to FishingCatching, and FishingCatch returns to
    // 1.
    fishing.Put(FISHING_STATE, (message - FishingStart) % 4 + 1);
    TellScene(*this, message, fishing);
    int next = message == FishingCatch ? FishingStart : message + 1;
    world.after(pauses[message - FishingStart] + world.random.Below(1500) * 1ms,
                [self = shared_from_this(), next, left] { self->Fish(next, left); });
  }

 private:
  std::string place;  // the name of its room
};

// The first stay near to where heroes arrive, the last far out.
void Populate(World& world, const std::string& room, const Ground& ground) {
  // One copy for all the timers, which outlive the caller's ground.
  auto shared = std::make_shared<const Ground>(ground);
  int distance = 4;
  for (const ServerObject& person : Folk()) {
    // A ring around the middle spawn. The distances go 4, 5, 6 and so on to 10, then 12, 14, with
    // growing gaps; the first ring without a free tile ends it, and the remaining folk stay out.
    auto spots = ground.Around(ground.spawns[ground.spawns.size() / 2], distance, distance);
    if (spots.empty()) return;
    distance += 1 + distance / 10;
    int spot = world.random.OneOf(spots);
    auto stroller = std::make_shared<Stroller>(world, person, room);
    stroller->Appear(spot);
    // Different first delays keep them from all setting off together. Those offline get a timer
    // too, so they can appear later.
    world.after(500ms + world.random.Below(6000) * 1ms, [=] { stroller->Stroll(shared, spot); });
  }
}

void SeatAnglers(World& world, const std::string& room, const Ground& ground) {
  auto seat = ground.anglers.begin();
  for (const ServerObject& person : Folk() | std::views::reverse | std::views::drop(1)) {  // not both Corvins
    if (seat == ground.anglers.end()) return;
    // Skipped before a seat is taken, so that no seat stays empty for somebody who is away.
    if (!Presence::IsOnline(world, person.GetInt(CHARACTER_ID))) continue;
    auto [tile, left] = *seat++;
    auto angler = std::make_shared<Stroller>(world, person, room);
    angler->Appear(tile);
    angler->Fish(FishingStart, left);
  }
}

// The first event of each kind is over, and one of the folk has won it.
ServerObject PastEvent(World& world, int type) {
  constexpr size_t podium = 3;
  auto event = Event::LastEnded(world, type);
  if (!event) return {};
  auto leaders = event->Ranking(stelmaran::LeaderboardDALC::TYPE_PLAYERS).Rows();
  // The min keeps a shorter ranking from being filled up with empty rows.
  leaders.resize(std::min(leaders.size(), podium));
  return {{EVENT_ID, event->id}, {LEADERBOARD_LIST, leaders}};
}

// The hero and the first of the others. When it is crowded, the rest follow once the hero is in.
std::vector<ServerObject> PlayersAround(Session& s) {
  // Counts the hero, too: with 12 others, 7 are in the reply and 5 follow in a PlayerList.
  constexpr size_t atOnce = 8;
  std::vector<ServerObject> players{Player(s)}, rest;
  for (const Session* member : s.world.rooms[s.room].members)
    if (member != &s) (players.size() < atOnce ? players : rest).push_back(Player(*member));
  // The news is built now and carries its room along, because the session's room may be another
  // one when it is sent.
  if (!rest.empty())
    s.AfterReply([&s, news = News(s, PlayerList).Put(INSTANCE_PLAYERS, rest)] {
      s.Send(protocol, news, news.GetInt(ROOM_ID));
    });
  return players;
}

// Who has no guild is a guest of the folk's, and hears so.
std::optional<Guild> HostsOf(Session& s) {
  if (auto own = Guild::Of(s.world, s.hero)) return own;
  auto hosts = Guild::Find(s.world, Guild::NIGHT_OWLS);
  if (hosts)
    s.AfterReply([&s, name = hosts->name] {
      Banner{Banner::Type::TYPE_GLOBAL_MESSAGE, 0, name, "notification_hall_guest"}.ShowTo(&s);
    });
  return hosts;
}

// Depends on the guild and not on the scene's number; ShowHall finds the room by this same name.
std::string HallName(const Guild& guild) { return fmt::format("scene hall {}", guild.id); }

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
  auto ground = ReadGround(s.world, scene);
  // Refused before LeaveScene, so the hero stays where it was.
  if (ground.spawns.empty()) return *Refuse(Refusal::NOT_ALLOWED);
  LeaveScene(s);
  auto hosts = ground.type == "guild" ? HostsOf(s) : std::nullopt;
  auto name = hosts ? HallName(*hosts) : "scene " + std::to_string(scene);
  // Must be asked before JoinRoom, after which a room of that name exists.
  bool isFirst =
      std::ranges::none_of(s.world.rooms, [&](const auto& room) { return room.second.name == name; });
  s.room = s.JoinRoom(name);
  if (isFirst && ground.type == "town" && s.world.after) Populate(s.world, name, ground);
  if (isFirst && s.world.after) SeatAnglers(s.world, name, ground);
  // After the folk have their places, so that the hero gets a tile of its own if one is free.
  Arrive(s, AnyFreeTile(s, ground.spawns));

  ServerObject entered{{INSTANCE_ID, scene},
                       {CHARACTER_ID, shownHero},
                       {ROOM_ID, s.room},
                       {ROOM_ZONE_ID, 1},
                       {INSTANCE_PLAYERS, PlayersAround(s)}};
  if (hosts) entered = hosts->Hall(entered);
  if (ground.type == "town")
    entered.Put(PVP_EVENT_DATA, PastEvent(s.world, stelmaran::EventRef::EVENT_TYPE_PVP));
  if (ground.type == "fishing")
    entered.Put(FISHING_EVENT_DATA, PastEvent(s.world, stelmaran::EventRef::EVENT_TYPE_FISHING));
  return entered;
}

void LeaveScene(Session& s) {
  if (!s.room) return;
  // Told while the session is still a member, since Tell needs its room; it hears of it, too.
  Tell(s, News(s, PlayerExit), true);
  s.fishing = {};
  // The exchange sets the room to 0 before LeaveRoom runs, so a second LeaveScene does nothing.
  s.LeaveRoom(std::exchange(s.room, 0));
}

void ShowHall(World& world, const Guild& guild, int changedBy) {
  for (auto& [id, room] : world.rooms) {
    if (room.name != HallName(guild)) continue;
    // News names the guest as the character; the Put replaces that with whoever changed the hall.
    for (Session* guest : room.members)
      guest->Send(protocol, guild.Hall(News(*guest, DataUpdate)).Put(CHARACTER_ID, changedBy), id);
  }
}

void TellScene(Session& s, int message, ServerObject news) {
  // Stamped last, so these fields win over what the caller's copy brought along.
  news.Put(ACTION_TYPE, message).Put(ROOM_ID, s.room).Put(ROOM_ZONE_ID, 1).Put(CHARACTER_ID, s.heroID());
  if (s.room) Tell(s, news, true);
}

void ShowNewLook(Session& s) {
  if (s.room)
    Tell(s, PublicHero(s.hero).Put(ACTION_TYPE, PlayerUpdate).Put(ROOM_ID, s.room).Put(ROOM_ZONE_ID, 1),
         true);
}

}  // namespace practice
