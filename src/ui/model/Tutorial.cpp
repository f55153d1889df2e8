/*
 * Keeps which tutorial steps have been seen and reports some of them to analytics. The states come
 * from the server's list and change through SetState, which marks the object as changed and looks
 * in a fixed table for what to report.
 */
#include "ui/model/Tutorial.h"

#include "core/analytics/PembroltAnalytics.h"
#include "net/ServerConstants.h"
#include "net/ServerObject.h"

namespace stelmaran {

namespace {

// The second value is a count of its own, apart from the step's id. The last one is true on the
// entry that closes a run of the same name, such as 4 for "Quest Intro"; entry 23 reuses that name
// and stays false. GetData searches by id, so the rows need no order.
const TutorialData reportedSteps[] = {
    {Tutorial::ZONE_BUTTON_DIALOG, 1, "Quest Intro", "Quest Dialog", false},
    {Tutorial::ZONE_BUTTON, 2, "Quest Intro", "Selecting UI Quest Button", false},
    {Tutorial::ZONE_NODE, 3, "Quest Intro", "Selecting node on Zone map", false},
    {Tutorial::ZONE_NODE_ENTER, 4, "Quest Intro", "Entering Zone map Node", true},
    {Tutorial::DUNGEON_NODE, 5, "Dungeon Intro", "Dungeon movement instructions", true},
    {Tutorial::BATTLE_ABILITY_BASIC, 6, "Battle Intro", "First ability", false},
    {Tutorial::BATTLE_ABILITY_ADVANCED, 7, "Battle Intro", "Second ability", true},
    {Tutorial::FAMILIAR_CAPTURE_FIRST, 8, "Familiar First", "First Familiar capture", true},
    {Tutorial::ZONE_NODE_FAMILIAR, 9, "Quest Team", "Selecting node on Zone map with Familiar", false},
    {Tutorial::TEAM_SELECT_BUTTON, 10, "Quest Team", "Entering Zone map Node with team", true},
    {Tutorial::FAMILIAR_CAPTURE_SECOND, 11, "Familiar Second", "Second Familiar capture", true},
    {Tutorial::DAILY_REWARDS_BUTTON, 12, "Daily Rewards", "Claiming Daily Reward", true},
    {Tutorial::DAILY_QUEST_LOOT, 13, "Daily Quests", "Looting Daily Quest", true},
    {Tutorial::CRAFT_BUTTON, 14, "Craft Intro", "Selecting UI Craft Button", false},
    {Tutorial::CRAFT_UPGRADE_ICON, 15, "Craft Intro", "Selecting upgrade item", false},
    {Tutorial::CRAFT_UPGRADE_BUTTON, 16, "Craft Intro", "Upgrading item", true},
    {Tutorial::ZONE_NODE_PLAYERS, 17, "Quest Social", "Selecting node on Zone map with Friends", true},
    {Tutorial::SHOP_BUTTON, 18, "Shop Intro", "Selecting UI Shop Button", false},
    {Tutorial::SHOP_ITEM_TILE, 19, "Shop Intro", "Selecting purchase item", true},
    {Tutorial::GUILD_BUTTON, 20, "Guild Intro", "Selecting UI Guild Button", true},
    {Tutorial::PVP_BUTTON, 21, "PvP Intro", "Selecting UI PvP Button", false},
    {Tutorial::PVP_PLAY_BUTTON, 22, "PvP Intro", "Entering PvP", true},
    {Tutorial::ACCOUNT_REACTIVATION, 23, "Quest Intro", "Account Reactivation", false},
};

}  // namespace

// The place in the list is the id: true, false, true means that steps 0 and 2 were seen. The
// states are written directly and not through SetState, so loading neither marks a change nor
// reports old steps again.
Tutorial Tutorial::fromServerObject(const ServerObject& params) {
  Tutorial tutorial;
  int id = 0;
  for (bool seen : params.GetBools(ServerConstants::CHARACTER_TUTORIAL)) tutorial.states[id++] = seen;
  return tutorial;
}

bool Tutorial::GetState(int id) const {
  // A step without an entry counts as not seen, and asking adds none.
  auto found = states.find(id);
  return found != states.end() && found->second;
}

void Tutorial::SetState(int id, bool state) {
  auto [entry, added] = states.try_emplace(id, state);
  // Setting the same value again ends here, so a step set to true twice in a row is reported once.
  // A first entry counts as a change even when it is false.
  if (!added && std::exchange(entry->second, state) == state) return;
  changed = true;
  // Only a step set to true is reported, and only if the table has it.
  if (auto* data = state ? GetData(id) : nullptr)
    PembroltAnalytics::trackTutorialStep({{data->name, data->desc, data->step, data->finalized}});
}

// Null for a step that is not reported; otherwise a pointer into the static table, which the
// caller does not own.
const TutorialData* Tutorial::GetData(int id) {
  auto found = std::ranges::find(reportedSteps, id, &TutorialData::id);
  return found != std::end(reportedSteps) ? found : nullptr;
}

}  // namespace stelmaran
