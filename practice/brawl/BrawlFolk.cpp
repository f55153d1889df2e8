#include "practice/brawl/BrawlFolk.h"

#include "net/areas/BrawlDALC.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"

using namespace std::chrono_literals;
using namespace stelmaran::ServerConstants;

namespace practice::BrawlFolk {

namespace {

struct StandingRoom {
  int brawl, tier, difficulty;
  std::vector<int> folk;  // the first one leads
};
const StandingRoom standingRooms[] = {
    {1, 1, 1, {70'004, 70'013}},
    {1, 1, 2, {70'008, 70'011, 70'006}},
    {1, 2, 1, {70'007, 70'009, 70'010, 70'002}},
    {2, 1, 2, {70'005, 70'001}},
    {2, 2, 3, {70'012}},
};

constexpr const char* greetings[] = {"You called? I brought snacks.", "Here I am. Who needs hitting?",
                                     "Make room, I have sharp elbows.", "A brawl! And me in my good boots."};
constexpr const char* retorts[] = {"Just leave the big one to me.", "That is what you said last time.",
                                   "I will stand at the back, if nobody minds.", "Loot first, songs later."};

void InAMoment(World& world, const Gathering& room, std::chrono::milliseconds delay,
               std::function<void(Gathering&)> deed) {
  if (!world.after) return;
  world.after(delay, [&world, index = room.index, deed] {
    Gathering* still = BrawlHall::Of(world).Find(index);
    if (still && !still->fighting) deed(*still);
  });
}

void Remark(World& world, const Gathering& room, int folk, const std::string& words) {
  room.Tell(world, stelmaran::BrawlDALC::MESSAGE, Chatter::Line(world.HeroRecord(folk), words));
}

std::vector<int> FolkIn(const Gathering& room) {
  auto members = room.members();
  std::erase_if(members, std::not_fn(IsFolk));
  return members;
}

}  // namespace

void OpenRooms(World& world) {
  BrawlHall& hall = BrawlHall::Of(world);
  for (const auto& [brawl, tier, difficulty, folk] : standingRooms) {
    int host = folk.front();
    auto offer = BrawlOffer::Find(world, brawl, tier, difficulty);
    if (!offer || std::ranges::any_of(hall.rooms, [&](auto& room) { return room.second.host == host; }))
      continue;
    Gathering& room = hall.Open(*offer, host, {{BRAWL_RULES_PUBLIC, true}});
    room.host = host;
    for (int one : folk) {
      hall.Seat(room, one);
      room.SeatOf(one)->ready = one != host;
    }
  }
}

void Come(World& world, const Gathering& room, int folk) {
  InAMoment(world, room, 1200ms, [&world, folk](Gathering& room) {
    if (room.SeatOf(folk) || !room.SeatOf(0)) return;
    BrawlHall::Of(world).Seat(room, folk);
    room.TellOfChange(world);
    Remark(world, room, folk, greetings[room.remarks++ % std::size(greetings)]);
    GetReady(world, room);
  });
}

void Welcome(World& world, const Gathering& room, const ServerObject& hero) {
  InAMoment(world, room, 1500ms, [&world, name = hero.GetText(CHARACTER_NAME)](Gathering& room) {
    if (IsFolk(room.leader))
      Remark(world, room, room.leader, fmt::format("Welcome, {}! We go as soon as you are ready.", name));
  });
}

void Answer(World& world, const Gathering& room) {
  InAMoment(world, room, 2s, [&world](Gathering& room) {
    auto folk = FolkIn(room);
    size_t turn = room.remarks++;
    if (!folk.empty()) Remark(world, room, folk[turn % folk.size()], retorts[turn % std::size(retorts)]);
  });
}

void GetReady(World& world, const Gathering& room) {
  auto delay = 1800ms;
  for (int folk : FolkIn(room)) {
    if (folk == room.leader || std::ranges::find(room.seats, folk, &Gathering::Seat::hero)->ready) continue;
    InAMoment(world, room, delay += 700ms, [&world, folk](Gathering& room) {
      auto* seat = room.SeatOf(folk);
      if (!seat || std::exchange(seat->ready, true)) return;
      room.TellOfChange(world);
      StartIfLeading(world, room);
    });
  }
}

void StartIfLeading(World& world, const Gathering& room) {
  auto mayStart = [](const Gathering& room) {
    return IsFolk(room.leader) && room.allReady() && !room.players().empty();
  };
  if (!mayStart(room)) return;
  Remark(world, room, room.leader, "Everybody ready? Here we go!");
  InAMoment(world, room, 3s, [&world, mayStart](Gathering& room) {
    if (mayStart(room) && BrawlHall::Of(world).Start(room, nullptr) != 0)
      Remark(world, room, room.leader, "Wait, one of us can't come along yet.");
  });
}

}  // namespace practice::BrawlFolk
