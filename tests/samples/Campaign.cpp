// The map of the campaign, the windows of its nodes, and teams.
#include "character/model/Character.h"
#include "companions/familiars/FamiliarCaptureSuccessWindow.h"
#include "companions/model/FamiliarBook.h"
#include "dungeon/team/TeamSelectWindow.h"
#include "dungeon/team/TeamWindow.h"
#include "practice/Folk.h"
#include "startup/GameData.h"
#include "tests/samples/SampleWorld.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"
#include "world/model/ZoneBook.h"
#include "world/zones/map/ZoneCompletedWindow.h"
#include "world/zones/map/ZoneWindow.h"
#include "world/zones/node/ZoneNodeDifficultyWindow.h"
#include "world/zones/node/ZoneNodeWindows.h"

namespace stelmaran {

namespace {

// Has come as far as the watchtower of the first zone, with three friends and three familiars.
Character& Wayfarer() {
  // Must come before the reference is taken, as it decides whom Playing() returns.
  PlaySampleHero();
  Character& hero = *Character::Playing();
  // Counts the seven steps about nodes and teams as already taken.
  for (int step : {Tutorial::ZONE_NODE, Tutorial::ZONE_NODE_ENTER, Tutorial::ZONE_NODE_FAMILIAR,
                   Tutorial::ZONE_NODE_PLAYERS, Tutorial::TEAM_SELECT_BUTTON, Tutorial::TEAM_ADD_BUTTON,
                   Tutorial::TEAM_ADD_BUTTON_FUSION})
    hero.tutorial.SetState(step, true);
  // Completes nodes 1 to 8 at their first difficulty, so a sample that opens node 4 or 6 shows one
  // that is won, and node 11 one that isn't.
  for (int node = 1; node <= 8; ++node)
    hero.zones.RecordCompletion(ZoneBook::LookupNode(1, node)->difficulties[0]);
  // Node 8 is also won at its second difficulty, so it is further along than the seven before it.
  hero.zones.RecordCompletion(ZoneBook::LookupNode(1, 8)->difficulties[1]);
  // ShowTeam takes the first of these friends, so the list may not become empty.
  for (int folk : {1, 2, 3})
    hero.addFriendData(
        std::make_shared<FriendData>(CharacterData::fromServerObject(practice::Folk()[folk]), true));
  // Familiar 7 also stands in the team that ShowTeam sets, so the hero has to own it.
  for (int familiar : {1, 3, 7}) hero.inventory.setQty(FamiliarBook::Lookup(familiar), 1);
  return hero;
}

// Sets up the wayfarer on the way. As it is called within the arguments of a window's maker, the
// hero is ready before the window is built. The reference points to the node that the book holds,
// and the ID has to be in the book, for the lookup isn't tested.
const ZoneNodeRef& AshvaleNode(int id) {
  Wayfarer();
  return *ZoneBook::LookupNode(1, id);
}

// Shows a team of three in the given number of slots. With 4 slots and a size of 4 they form one
// group, with a size of 2 they form two, and either way one slot stays empty.
void ShowTeam(WindowGenerator& windows, int slots, int size) {
  const TeamRules rules{.slots = slots, .size = size, .allowFamiliars = true, .allowFriends = true};
  Character& hero = Wayfarer();
  // Stored under the type and the rules that the window is given below. If they differed, the
  // window would ask for another team than this one.
  hero.teams.setTeam(TeamData::TYPE_PVE, rules,
                     {TeammateData(hero.id, TeammateData::TYPE_PLAYER),
                      TeammateData(hero.friends()[0]->id(), TeammateData::TYPE_PLAYER),
                      TeammateData(7, TeammateData::TYPE_FAMILIAR)});
  windows.NewTeamWindow(TeamPurpose{TeamData::TYPE_PVE, rules}, nullptr);
}

const Sample campaignSamples[] = {
    {"ZoneWindow",
     [](WindowGenerator& windows) {
       Wayfarer();
       windows.NewQuestWindow();
     }},
    {"ZoneWindowAfterAWin",
     [](WindowGenerator& windows) {
       Wayfarer();
       // Set before the window is made, since the flag lies in the shared GameData and isn't
       // handed to the window.
       GameData::instance().zoneWindowTween = true;
       windows.NewQuestWindow();
     }},
    {"ZoneNodeWindow", [](WindowGenerator& windows) { windows.NewZoneNodeWindow(AshvaleNode(11)); }},
    {"ZoneNodeSingleWindow",
     [](WindowGenerator& windows) { windows.NewZoneNodeSingleWindow(AshvaleNode(6)); }},
    {"ZoneNodeDifficultyWindow",
     [](WindowGenerator& windows) { windows.NewZoneNodeDifficultyWindow(AshvaleNode(4)); }},
    {"ZoneCompletedWindow",
     [](WindowGenerator& windows) { windows.NewZoneCompletedWindow(*AshvaleNode(1).getZoneRef()); }},
    {"ZoneCompletedWindowOfTheLast",
     [](WindowGenerator& windows) {
       // The plain sample hero will do, with no progress recorded, because the zone is handed over
       // directly.
       PlaySampleHero();
       windows.NewZoneCompletedWindow(*ZoneBook::Lookup(ZoneBook::GetLastZoneID()));
     }},
    {"TeamWindow", [](WindowGenerator& windows) { ShowTeam(windows, 4, 4); }},
    {"TeamWindowInGroups", [](WindowGenerator& windows) { ShowTeam(windows, 4, 2); }},
    {"TeamSelectWindow",
     [](WindowGenerator& windows) {
       // The same rules choose the candidates and go along with them, so the list and the window
       // agree. With 3 slots and a size of 3 there is a single group.
       const TeamRules rules{.slots = 3, .size = 3, .allowFamiliars = true, .allowFriends = true};
       windows.NewTeamSelectWindow(TeamCandidates{Wayfarer().getTeammates(rules), {}, rules}, [](auto&) {});
     }},
    {"TeamGroupList", [](WindowGenerator& windows) { windows.GetFromResources("ui/team/TeamGroupList"); }},
    {"FamiliarCaptureSuccessWindow", [](WindowGenerator& windows) {
       PlaySampleHero();
       windows.NewFamiliarCaptureSuccessWindow(*FamiliarBook::Lookup(7));
     }}};

}  // namespace

}  // namespace stelmaran
