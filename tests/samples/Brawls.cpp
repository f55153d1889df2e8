// Brawls, with the rooms that the folk keep open.
#include "character/model/Character.h"
#include "events/brawl/lobby/BrawlCreateWindows.h"
#include "events/brawl/lobby/BrawlFilterWindow.h"
#include "events/brawl/lobby/BrawlWindow.h"
#include "events/brawl/room/BrawlRoomInviteWindow.h"
#include "events/brawl/room/BrawlRoomWindow.h"
#include "events/model/BrawlBook.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "practice/brawl/BrawlFolk.h"
#include "tests/samples/HeroScreens.h"
#include "tests/samples/SampleServer.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

// Opens the rooms inside the sample server's world and returns them described as server objects,
// in the form of an answer to a search. The window then gets its rooms by the same route as in
// play.
ServerObject RoomsOfTheFolk() {
  return FromSampleServer([&](practice::World& world) {
    // Comes before the hall is read, since the loop lists only the rooms that are in it at that
    // moment.
    practice::BrawlFolk::OpenRooms(world);
    std::vector<ServerObject> rooms;
    for (auto& [index, room] : practice::BrawlHall::Of(world).rooms) rooms.push_back(room.Describe(world));
    return ServerObject{{BRAWL_ROOMS, rooms}};
  });
}

// The veteran, two who are ready and one who isn't.
std::shared_ptr<BrawlRoom> SampleBrawlRoom(int brawl, bool veteranLeads) {
  // Makes the veteran the playing hero, so callers may use Character::Playing() once this function
  // has returned.
  Character& hero = PlayVeteran();
  // Each lookup is followed untested, so the brawl has to have tier 2 with difficulty 2.
  auto room = std::make_shared<BrawlRoom>(1, BrawlBook::Lookup(brawl)->getTier(2)->getDifficulty(2), 0);
  // The ready flag goes onto a copy, which leaves the shared list of folk as it was.
  auto folk = [](size_t who, bool ready) {
    return BrawlPlayer::fromServerObject(ServerObject(practice::Folk()[who]).Put(BRAWL_READY, ready));
  };
  auto own = std::make_shared<BrawlPlayer>(BrawlPlayer{hero.toCharacterData()});
  // The null pointer is an empty seat. Folk 8 is ready only if the veteran leads. Otherwise 8 is
  // the leader himself and isn't marked.
  room->slots = {own, folk(6, true), folk(8, veteranLeads), folk(3, false), nullptr};
  // The leader is known by character ID, taken from seat 0 or seat 2, so the seats must be filled
  // first.
  room->leader = room->slots[veteranLeads ? 0 : 2]->characterData->charID;
  return room;
}

Sample::Open BrawlRoomSample(int brawl, bool veteranLeads) {
  // Captures by value, because the function returned here runs long after the arguments are gone.
  return [=](WindowGenerator& windows) {
    // The window comes first, so that it is there to hear the messages dispatched below. Both
    // speakers, 6 and 3, sit in the room.
    windows.NewBrawlRoomWindow(SampleBrawlRoom(brawl, veteranLeads));
    for (auto [who, words] :
         {std::pair{6, "Just leave the big one to me."}, {3, "Wait, where is my other boot?"}})
      BrawlDALC::instance().dispatch(BrawlDALC::MESSAGE,
                                     practice::Chatter::Line(practice::Folk()[who], words));
  };
}

Sample::Open BrawlInviteSample(int tab) {
  return [=](WindowGenerator& windows) {
    // Comes before the friends are added, as it decides who the playing hero is. None of those
    // friends is 6, 8 or 3, so nobody on the list is in the room already.
    auto room = SampleBrawlRoom(1, true);
    for (size_t who : {0, 4, 7, 9, 11})
      Character::Playing()->addFriendData(
          std::make_shared<FriendData>(CharacterData::fromServerObject(practice::Folk()[who]), true));
    windows.NewBrawlRoomInviteWindow(room)->SetTab(tab);
  };
}

// Where two calls are joined by a comma, the left one runs first, so the veteran is playing before
// his window is built.
const Sample brawlSamples[] = {
    {"BrawlWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewBrawlWindow();
       // Stands in for the server's answer, and is sent once the window exists.
       BrawlDALC::instance().dispatch(BrawlDALC::SEARCH, RoomsOfTheFolk());
     }},
    {"BrawlFilterWindow", [](WindowGenerator& windows) { PlayVeteran(), windows.NewBrawlFilterWindow(); }},
    {"BrawlCreateWindow", [](WindowGenerator& windows) { PlayVeteran(), windows.NewBrawlCreateWindow(); }},
    {"BrawlCreateDifficultyWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewBrawlCreateDifficultyWindow(BrawlBook::Lookup(2));
     }},
    {"BrawlRoomWindow", BrawlRoomSample(1, true)},
    {"BrawlRoomOfAnother", BrawlRoomSample(2, false)},
    {"BrawlRoomInviteWindow", BrawlInviteSample(BrawlRoomInviteWindow::TAB_FRIENDS)},
    {"BrawlRoomInviteByName", BrawlInviteSample(BrawlRoomInviteWindow::TAB_OTHER)}};

}  // namespace
