/*
 * Adds the guild's standing, boards, prizes and team choice to the mode window, and gives two
 * modes their way in. Guild wars send an entry request and receive opponents, sometimes after a
 * confirmation. Expeditions send no entry from here: they run the checks and open the zone map,
 * and a team chosen beforehand is saved on the server.
 */
#include "events/modes/GuildEventWindows.h"

#include "character/model/Character.h"
#include "events/boards/EventRewardsWindow.h"
#include "events/expedition/GvEEventZoneWindow.h"
#include "net/areas/CharacterDALC.h"
#include "net/areas/EventDALC.h"
#include "net/areas/LeaderboardDALC.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GuildEventWindow::WireButtons() {
  // The base call wires play, loot, help and the player's plate; without it those buttons would do
  // nothing.
  EventModeWindow::WireButtons();
  Wire(teamBtn->object(), &GuildEventWindow::OnTeamBtn);
  Wire(guildBtn->object(), &GuildEventWindow::OnGuildBtn);
  Wire(guildPlate->leaderboardBtn->object(), &GuildEventWindow::OnGuildLeaderboardBtn);
  Wire(guildPlate->rewardsBtn->object(), &GuildEventWindow::OnGuildRewardsBtn);
}

void GuildEventWindow::ShowStanding() {
  EventModeWindow::ShowStanding();
  guildPlate->SetStats(standing.guildRank, standing.guildPoints);
}

void GuildEventWindow::OnGuildLeaderboardBtn() { ShowLeaderboard(LeaderboardDALC::TYPE_GUILDS, false); }
void GuildEventWindow::OnGuildBtn() { ShowLeaderboard(LeaderboardDALC::TYPE_GUILD_MEMBERS, false); }

void GuildEventWindow::OnGuildRewardsBtn() {
  windows().NewEventRewardsWindow(EventPrizes{.eventType = mode->eventType, .forGuild = true}, standing,
                                  object());
}

void GuildEventWindow::OnTeamBtn() {
  // ChooseTeam reads the event's team rules, so the press is ignored when there is no event.
  if (eventRef) ChooseTeam([this](auto& team) { OnTeamSelect(team); });
}

// ---- guild wars

GvGEventWindow* GvGEventWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<GvGEventWindow>(windows.GVG, place);
}

void GvGEventWindow::ShowEvent() {
  // Runs at every lookup of the event, so these controls open when one begins and shut when it is
  // over.
  teamBtn->SetInteractable(eventRef);
  playerPlate->AllowButtons(eventRef);
  guildPlate->AllowButtons(eventRef);
}

void GvGEventWindow::DoEventEnter(bool confirm) {
  if (disabled() || !DoAllowEnter()) return;
  // The first try passes confirm as false. If the server wants a confirmation and the player
  // agrees, DoEventEnter(true) runs all the checks again and sends a new request with the same
  // cost choice.
  EnterForOpponents(GvGDALC::instance().doEventEnter(GetSelectedBonusID(), confirm),
                    [this] { DoEventEnter(true); });
}

// ---- expeditions

GvEEventWindow* GvEEventWindow::New(WindowGenerator& windows, WindowPlace place, int nodeID) {
  return windows.Open<GvEEventWindow>(windows.GVE, place, nodeID);
}

void GvEEventWindow::LoadDetails(int nodeID) {
  LoadMode(EventRef::EVENT_TYPE_GVE);
  // Node ids count from 0; the default -1 means that the map is not opened by itself.
  if (nodeID >= 0) StartRoutine(WaitTillEndOfFrame(nodeID));
}

engine::Routine GvEEventWindow::WaitTillEndOfFrame(int nodeID) {
  // Lets the current frame finish, so this window's own set-up is done before the map opens on top
  // of it.
  co_await engine::FrameEnd();
  ShowZoneWindow(nodeID);
}

void GvEEventWindow::Play() {
  if (DoAllowEnter()) ShowZoneWindow(-1);
}

void GvEEventWindow::ShowZoneWindow(int nodeID) {
  // Also reached from the routine, which skips DoAllowEnter, so the event and its zone are tested
  // here.
  if (eventRef && eventRef->zoneRef) windows().NewGvEEventZoneWindow(eventRef, nodeID, object());
}

void GvEEventWindow::OnTeamSelect(const TeamData& team) {
  // What is sent is a copy of the team stored on the hero for this type and these rules, not the
  // argument itself. If none is stored nothing is sent, and the team window closes in both cases.
  // The reply is not waited for.
  if (auto* saved = Character::Playing()->teams.getTeam(team.type, team.teamRules))
    CharacterDALC::instance().doSaveTeam(saved->Copy().toServerObject()).Forget();
  CloseTeamWindow();
}

}  // namespace stelmaran
