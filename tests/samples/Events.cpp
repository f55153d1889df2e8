// The timed events, with what the practice server answers the veteran.
#include "events/boards/EventLeaderboardWindow.h"
#include "events/boards/EventRewardsWindow.h"
#include "events/boards/LeaderboardWindow.h"
#include "events/expedition/GvEEventZoneNodeWindow.h"
#include "events/expedition/GvEEventZoneWindow.h"
#include "events/model/PlayerVotingBook.h"
#include "events/modes/GuildEventWindows.h"
#include "events/modes/InvasionEventWindow.h"
#include "events/pvp/EventTargetWindow.h"
#include "events/pvp/PvPEventHistoryWindow.h"
#include "events/pvp/PvPEventWindow.h"
#include "events/raid/RaidDifficultyWindow.h"
#include "events/voting/PlayerVotingWindow.h"
#include "net/areas/EventDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "tests/samples/HeroScreens.h"
#include "tests/samples/SampleServer.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;
using namespace stelmaran::ServerConstants;

namespace {

// Opens the windows of the timed events and fills them as a server would. A sample mostly lets the
// veteran play, opens its window, and then has AnswerEvent ask the practice server and hand the
// reply to the DALC of that area, as if it had come over the net. Windows that take their data as
// arguments get it when they are made instead. The event with this id is the one that requests and
// book lookups share, so the books must hold it in each mode shown here.
constexpr int RUNNING_EVENT = 2;

// The request is taken by value, so the event id goes into a copy and the caller's object stays as
// it was. An EVENT_ID that the caller had set would give way to RUNNING_EVENT.
ServerObject EventReply(int area, int action, ServerObject request = {}) {
  request.Put(EVENT_ID, RUNNING_EVENT);
  return FromSampleServer([&](auto& world) { return SampleReply(world, "Mara", area, action, request); });
}

// The reply is worked out before it is dispatched, under the same area and action, so the DALC
// that would have sent the request is the one that gets the answer.
void AnswerEvent(int area, int action, const ServerObject& request = {}) {
  BaseDALC::Find(area)->dispatch(action, EventReply(area, action, request));
}

// What the six event modes have in common. The window type, the event type and the area have to
// belong together: the actions come from EventMode, but the stats go to the area given here.
template <class Window>
Sample::Open ModeSample(int eventType, int area, int waitingLoot = -1) {
  return [=](WindowGenerator& windows) {
    // Set before the window is made, so that it opens with the tutorial already in this state.
    PlayVeteran().tutorial.SetState(Tutorial::PVP_PLAY_BUTTON);
    Window::New(windows);
    const auto& requests = EventMode::Of(eventType).requests;
    AnswerEvent(area, requests.stats);
    // The loot check is answered by hand and not by the practice server, so a sample can choose
    // the reply. The gauntlet passes 1 as the event id; the other modes keep -1.
    requests.area().dispatch(requests.lootCheck, {{EVENT_ID, waitingLoot}});
  };
}

const Sample eventSamples[] = {
    {"PvPEventWindow", ModeSample<PvPEventWindow>(EventRef::EVENT_TYPE_PVP, ServerExtension::PVP_DALC)},
    {"RiftEventWindow", ModeSample<RiftEventWindow>(EventRef::EVENT_TYPE_RIFT, ServerExtension::RIFT_DALC)},
    {"GauntletEventWindow",
     ModeSample<GauntletEventWindow>(EventRef::EVENT_TYPE_GAUNTLET, ServerExtension::GAUNTLET_DALC, 1)},
    {"InvasionEventWindow",
     ModeSample<InvasionEventWindow>(EventRef::EVENT_TYPE_INVASION, ServerExtension::INVASION_DALC)},
    {"GvGEventWindow", ModeSample<GvGEventWindow>(EventRef::EVENT_TYPE_GVG, ServerExtension::GVG_DALC)},
    {"GvEEventWindow", ModeSample<GvEEventWindow>(EventRef::EVENT_TYPE_GVE, ServerExtension::GVE_DALC)},
    {"EventTargetWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       // This window takes its targets as an argument, so the reply is fetched first and read into
       // a list, and nothing is dispatched.
       auto offer = EventReply(ServerExtension::PVP_DALC, PvPDALC::EVENT_ENTER);
       windows.NewEventTargetWindow(PvPEventBook::Lookup(RUNNING_EVENT),
                                    EventTargetData::listFromServerObject(offer));
     }},
    {"PvPEventHistoryWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewPvPEventHistoryWindow();
       AnswerEvent(ServerExtension::PVP_DALC, PvPDALC::EVENT_HISTORY);
     }},
    {"EventLeaderboardWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewEventLeaderboardWindow(
           EventBoard{EventRef::EVENT_TYPE_PVP, LeaderboardDALC::TYPE_PLAYERS, true});
       // The request carries the event type beside the id that EventReply adds, since the same id
       // 2 is used in several modes.
       AnswerEvent(ServerExtension::LEADERBOARD_DALC, LeaderboardDALC::GET_EVENT,
                   {{EVENT_TYPE, EventRef::EVENT_TYPE_PVP}});
     }},
    {"EventRewardsWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       // No server is asked here: rank 7 in zone 2 is given outright.
       windows.NewEventRewardsWindow(EventPrizes{EventRef::EVENT_TYPE_RIFT},
                                     EventCharacterData{.rank = 7, .zone = 2});
     }},
    {"InvasionGameModifierListWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewInvasionGameModifierListWindow(InvasionEventBook::Lookup(RUNNING_EVENT)->levels, 64'000);
     }},
    {"RaidWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewRaidWindow();
     }},
    {"RaidDifficultyWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewRaidDifficultyWindow(2);
     }},
    {"LeaderboardWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewLeaderboardWindow();
       AnswerEvent(ServerExtension::LEADERBOARD_DALC, LeaderboardDALC::GET_LIST, {{LEADERBOARD_ID, 0}});
     }},
    {"PlayerVotingWindow",
     [](WindowGenerator& windows) {
       // The name is static and outlives this sample. It is set while the window is being made and
       // cleared right after, or it would still be there for whatever opens next.
       PlayerVotingBook::name = "Town Council";
       windows.NewPlayerVotingWindow();
       PlayerVotingBook::name.clear();
     }},
    {"GvEEventZoneWindow",
     [](WindowGenerator& windows) {
       PlayVeteran();
       windows.NewGvEEventZoneWindow(GvEEventBook::Lookup(RUNNING_EVENT));
       AnswerEvent(ServerExtension::GVE_DALC, GvEDALC::EVENT_ZONE_DATA);
     }},
    {"GvEEventZoneNodeWindow", [](WindowGenerator& windows) {
       PlayVeteran();
       auto* event = GvEEventBook::Lookup(RUNNING_EVENT);
       // The node is taken from the event's own zone, so the two arguments can't disagree.
       windows.NewGvEEventZoneNodeWindow(event, event->zoneRef->getNodeRef(3));
       // The request names the event but not the node, so the reply doesn't depend on the 3 above.
       AnswerEvent(ServerExtension::GVE_DALC, GvEDALC::EVENT_ZONE_NODE_DATA);
     }}};

}  // namespace
