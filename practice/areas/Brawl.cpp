// The rooms of brawls. A room's window listens only after the reply that opens it, so pushes follow replies.
#include "net/areas/BrawlDALC.h"
#include "practice/Banner.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "practice/Ledger.h"
#include "practice/Presence.h"
#include "practice/brawl/BrawlFolk.h"
#include "practice/dungeon/Runs.h"

namespace practice {

using namespace stelmaran::ServerConstants;
using stelmaran::BrawlDALC;
using stelmaran::ServerExtension;

namespace {

// It only counts. Nothing is paid here, so CreateRoom and TakeSeat can refuse a hero without
// having to give anything back.
bool HasSeals(Session& s, const BrawlOffer& offer) {
  Stack cost = offer.cost();
  return Ledger(s).Count(cost.id, cost.type) >= cost.qty;
}

// The reply is empty and the news goes out after it. The callback keeps the room's index rather
// than a reference, because the room may be gone by the time it runs; Find then gives null and
// nobody is told.
Reply RoomChanged(Session& s, Gathering& room) {
  s.AfterReply([&s, index = room.index] {
    if (Gathering* still = BrawlHall::Of(s.world).Find(index)) still->TellOfChange(s.world);
  });
  return ServerObject();
}

// ---- the ways in

Reply SearchRooms(Session& s, const ServerObject& request) {
  // This comes before the loop, which walks the hall's rooms by reference and must not have rooms
  // added under it.
  BrawlFolk::OpenRooms(s.world);
  std::vector<ServerObject> found;
  for (auto& [index, room] : BrawlHall::Of(s.world).rooms) {
    // Hero 0 marks an empty seat, so SeatOf(0) asks whether there is still room for one more.
    bool open = !room.fighting && room.rules.GetBool(BRAWL_RULES_PUBLIC) && room.SeatOf(0);
    if (!open || !room.offer.IsOpenTo(s.hero)) continue;
    ServerObject listed = room.Describe(s.world);
    // A filter of -1 lets everything through. A request with a BRAWL_ID of 4 and -1 for both tier
    // keys lists the rooms of brawl 4 at any tier and difficulty.
    auto passes = [&](auto key) {
      return request.GetInt(key) == -1 || request.GetInt(key) == listed.GetInt(key);
    };
    if (passes(BRAWL_ID) && passes(BRAWL_TIER_ID) && passes(BRAWL_TIER_DIFFICULTY_ID))
      found.push_back(listed);
  }
  return ServerObject{{BRAWL_ROOMS, found}};
}

Reply CreateRoom(Session& s, const ServerObject& request) {
  auto offer = BrawlOffer::Find(s.world, request.GetInt(BRAWL_ID), request.GetInt(BRAWL_TIER_ID),
                                request.GetInt(BRAWL_TIER_DIFFICULTY_ID));
  if (!offer || !offer->IsOpenTo(s.hero)) return Refuse(BrawlError::LOCKED);
  if (!HasSeals(s, *offer)) return Refuse(ErrorCode::NOT_ENOUGH_SEALS);
  return BrawlHall::Of(s.world).Open(*offer, s.heroID(), request).Describe(s.world);
}

// JoinGathering and Regroup both end here, each having settled by its own rules that the hero may
// come in. A hero who already has a seat gets past the check for a full room.
Reply TakeSeat(Session& s, Gathering& room) {
  if (!room.SeatOf(s.heroID()) && !room.SeatOf(0)) return Refuse(BrawlError::FULL);
  if (!HasSeals(s, room.offer)) return Refuse(ErrorCode::NOT_ENOUGH_SEALS);
  // JoinGathering turns away from fighting rooms, so only Regroup can arrive with this still set.
  // Clearing it lets SearchRooms list the room and JoinGathering accept it again.
  room.fighting = false;
  BrawlHall::Of(s.world).Seat(room, s.heroID());
  BrawlFolk::Welcome(s.world, room, s.hero);
  BrawlFolk::GetReady(s.world, room);
  // Its reply is dropped; it is called for the push that it queues. The hero who sits down gets
  // the full description as his reply instead.
  RoomChanged(s, room);
  return room.Describe(s.world);
}

// That he says he was invited doesn't count: the room knows.
Reply JoinGathering(Session& s, const ServerObject& request) {
  Gathering* room = BrawlHall::Of(s.world).Find(request.GetInt(BRAWL_INDEX));
  if (!room || room->fighting) return Refuse(BrawlError::GONE);
  // An invitation overrides both the private rule and the offer's own conditions, but not the
  // checks for seals and a free seat in TakeSeat.
  if (!room->invited.contains(s.heroID())) {
    if (!room->rules.GetBool(BRAWL_RULES_PUBLIC)) return Refuse(BrawlError::PRIVATE);
    if (!room->offer.IsOpenTo(s.hero)) return Refuse(BrawlError::LOCKED);
  }
  return TakeSeat(s, *room);
}

// The way back for someone who was in the room before, so neither the public rule nor an
// invitation is asked for. The remembered index may belong to a room that has closed, which ends
// in the same refusal as having none.
Reply Regroup(Session& s, const ServerObject&) {
  BrawlHall& hall = BrawlHall::Of(s.world);
  auto last = hall.lastRooms.find(s.heroID());
  Gathering* room = last == hall.lastRooms.end() ? nullptr : hall.Find(last->second);
  return room ? TakeSeat(s, *room) : Refuse(BrawlError::GONE);
}

// ---- for members

using RoomAnswer = Reply (*)(Session&, Gathering&, const ServerObject&);

// Wraps an answer so that it receives the sender's own room, found by his hero and not by anything
// in the request. The wrapped answers can therefore rely on a room that exists. The lambda copies
// its captures because it outlives this call in the table below.
Answer ForMembers(RoomAnswer answer, bool leaderOnly = false) {
  return [=](Session& s, const ServerObject& request) {
    Gathering* room = BrawlHall::Of(s.world).RoomOf(s.heroID());
    if (!room) return Refuse(BrawlError::GONE);
    if (leaderOnly && room->leader != s.heroID()) return Refuse(BrawlError::NOT_THE_LEADER);
    return answer(s, *room, request);
  };
}
Answer ForTheLeader(RoomAnswer answer) { return ForMembers(answer, true); }

// Never refused, or a window could stay open on a room that is gone.
Reply LeaveGathering(Session& s, const ServerObject&) {
  BrawlHall::Of(s.world).Leave(s.heroID());
  return ServerObject();
}

Reply SetReady(Session& s, Gathering& room, const ServerObject& request) {
  // The seat is used without a null check because ForMembers has just found this room through the
  // same hero.
  room.SeatOf(s.heroID())->ready = request.GetBool(BRAWL_READY);
  BrawlFolk::StartIfLeading(s.world, room);
  return RoomChanged(s, room);
}

Reply SpeakInRoom(Session& s, Gathering& room, const ServerObject& request) {
  room.Tell(s.world, BrawlDALC::MESSAGE, Chatter::Line(s.hero, request.GetText(CHAT_MESSAGE)));
  BrawlFolk::Answer(s.world, room);
  // No reply object at all, unlike the empty one from SetReady: the line has already gone out
  // through Tell.
  return std::nullopt;
}

// ---- for the leader

Reply SetRoomRules(Session& s, Gathering& room, const ServerObject& request) {
  // The request replaces the rules as a whole. A rule that it leaves out is not carried over from
  // before.
  room.rules = request;
  return RoomChanged(s, room);
}

// An order that somebody's coming or going has overtaken changes nothing.
Reply ReorderSeats(Session& s, Gathering& room, const ServerObject& request) {
  auto order = request.GetInts(BRAWL_PLAYERS);
  std::vector<int> seated;
  for (const auto& seat : room.seats) seated.push_back(seat.hero);
  // Empty seats count, as zeros. With 7, 0 and 12 seated, the order 12, 7, 0 is taken, while 12, 7
  // is not. Either way the room is told of its real order, which corrects the window of a leader
  // whose order came too late.
  if (std::ranges::is_permutation(order, seated)) {
    std::vector<Gathering::Seat> seats;
    // Whole seats are copied so that each ready mark moves with its hero. They are gathered in a
    // separate list because SeatOf still searches the old one.
    for (int hero : order) seats.push_back(*room.SeatOf(hero));
    room.seats = seats;
  }
  return RoomChanged(s, room);
}

Reply KickBrawler(Session& s, Gathering& room, const ServerObject& request) {
  int hero = request.GetInt(CHARACTER_ID);
  // Zero has to be stopped here, since SeatOf(0) would find an empty seat. The leader can't remove
  // himself this way either.
  if (!hero || hero == room.leader || !room.SeatOf(hero)) return RoomChanged(s, room);
  // Both the invitation and the remembered room must go: the first would let him back into a
  // private room through JoinGathering, the second through Regroup.
  room.invited.erase(hero);
  BrawlHall& hall = BrawlHall::Of(s.world);
  hall.lastRooms.erase(hero);
  hall.Unseat(room, hero);
  if (Session* kicked = s.world.FindHero(hero)) kicked->Push(ServerExtension::BRAWL_DALC, BrawlDALC::REMOVED);
  return ServerObject();
}

Reply CallToBrawl(Session& s, Gathering& room, const ServerObject& request) {
  auto heroes = HeroesMeant(s.world, request);
  if (heroes.empty()) return Refuse(ErrorCode::CHARACTER_DOESNT_EXIST);
  // Several heroes may fit what was asked for; the leader then gets them to choose from, and
  // nobody is invited yet.
  if (heroes.size() > 1) return Namesakes(heroes);
  int hero = heroes[0].GetInt(CHARACTER_ID);
  if (!Presence::IsOnline(s.world, hero)) return Refuse(ErrorCode::PLAYER_OFFLINE);
  if (room.SeatOf(hero)) return Refuse(BrawlError::ALREADY_THERE);
  if (!room.SeatOf(0)) return Refuse(BrawlError::FULL);
  // A hero can be online and still have no session. Such a hero skips the check for being busy and
  // comes at once below, while a player gets a banner to answer.
  Session* player = s.world.FindHero(hero);
  if (player && (BusyError(*player) || BrawlHall::Of(s.world).RoomOf(hero)))
    return Refuse(Refusal::HERO_BUSY);
  // It has to be noted before the hero is called, as JoinGathering looks here to let him into a
  // private room.
  room.invited.insert(hero);
  if (player)
    Banner::About(s.hero, Banner::Type::TYPE_BRAWL_INVITE, fmt::format("{},{}", room.index, s.instance))
        .ShowTo(player);
  else
    BrawlFolk::Come(s.world, room, hero);
  return ServerObject();
}

Reply StartBrawl(Session& s, Gathering& room, const ServerObject&) {
  // Start gives 0 when the fight began, otherwise the error to refuse with.
  int error = BrawlHall::Of(s.world).Start(room, &s);
  return error ? Refuse(error) : ServerObject();
}

// CREATE, JOIN, SEARCH and REJOIN are not wrapped in ForMembers, because their sender need not be
// in a room yet.
const Answers brawlAnswers(ServerExtension::BRAWL_DALC,
                           {{BrawlDALC::CREATE, CreateRoom},
                            {BrawlDALC::JOIN, JoinGathering},
                            {BrawlDALC::LEAVE, LeaveGathering},
                            {BrawlDALC::SEARCH, SearchRooms},
                            {BrawlDALC::START, ForTheLeader(StartBrawl)},
                            {BrawlDALC::MESSAGE, Chatter::UnlessMuted(ForMembers(SpeakInRoom))},
                            {BrawlDALC::READY, ForMembers(SetReady)},
                            {BrawlDALC::KICK, ForTheLeader(KickBrawler)},
                            {BrawlDALC::ORDER, ForTheLeader(ReorderSeats)},
                            {BrawlDALC::INVITE, ForTheLeader(CallToBrawl)},
                            {BrawlDALC::RULES, ForTheLeader(SetRoomRules)},
                            {BrawlDALC::REJOIN, Regroup}});

}  // namespace

}  // namespace practice
