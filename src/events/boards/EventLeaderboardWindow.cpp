/*
 * Fetches the ranking of one event and shows it with the player's own rank and points. LoadDetails
 * keeps the board and hands over to the base class, which picks an event and calls ReloadList;
 * that sends the request, and OnGetList fills the list and passes the own standing to SetStats.
 * Choosing another event in the dropdown starts again from ReloadList.
 */
#include "events/boards/EventLeaderboardWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/Standings.h"
#include "events/widgets/StandingPlate.h"
#include "net/areas/LeaderboardDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/SpriteLibraries.h"

namespace stelmaran {

EventLeaderboardWindow* EventLeaderboardWindow::New(WindowGenerator& windows, const EventBoard& board,
                                                    WindowPlace place) {
  return windows.Open<EventLeaderboardWindow>(windows.EVENTS, place, board);
}

void EventLeaderboardWindow::LoadDetails(const EventBoard& which) {
  board = which;
  topperTxt->SetText(
      Language::GetString(LanguageLink::EVENT_RANKS, {EventRef::getEventTypeNameShort(board.eventType)}));
  if (board.eventType == EventRef::EVENT_TYPE_FISHING)
    pointsCurrentTxt->SetText(Language::GetString(LanguageLink::UI_WEIGHT));
  // Must come last: if there is an event to show, it runs ReloadList at once, which reads board.
  ShowRecent(board.eventType, board.eventID);
}

void EventLeaderboardWindow::ReloadList() {
  loadingIcon->SetActive(true);
  Ask(LeaderboardDALC::instance().doGetEvent(currentEvent->eventType, currentEvent->id, board.leaderboardType,
                                             board.allowSegmented),
      [this](auto& reply) { OnGetList(reply); },
      {.refused = [this](auto&) { loadingIcon->SetActive(false); }, .loading = false, .showError = false});
}

void EventLeaderboardWindow::OnGetList(const ServerObject& reply) {
  loadingIcon->SetActive(false);
  auto [eventID, rows, own] = EventLeaderboardData::fromServerObject(reply);
  const EventRef* event = EventBook::GetEventRefByID(EventBook::GetEvents(own.type), eventID);
  if (!event) return;
  rankList->SetRows(rows, currentEvent->divider);
  emptyTxt->SetActive(rows.empty());
  bool forGuilds = own.type == EventRef::EVENT_TYPE_GVG || own.type == EventRef::EVENT_TYPE_GVE;
  // The guild's figures need both a guild board and a GVG or GVE event; otherwise the player's own
  // are shown. Fishing shows highest in place of points.
  if (board.leaderboardType == LeaderboardDALC::TYPE_GUILDS && forGuilds)
    SetStats(own.guildRank, own.guildPoints, event->divider);
  else
    SetStats(own.rank, own.type == EventRef::EVENT_TYPE_FISHING ? own.highest : own.points, event->divider);
}

// Values below 1 show as blank. The divider scales whole points to what is displayed: 1250 with a
// divider of 100 gives 12.5 to format.
void EventLeaderboardWindow::SetStats(int rank, int points, float divider) {
  pointsCurrentvalueTxt->SetText(points < 1 ? StandingPlate::BLANK
                                            : Util::NumberFormat(points / double(divider)));
  rankCurrentValueTxt->SetText(rank < 1 ? StandingPlate::BLANK : Util::NumberFormat(rank));
  if (rank >= 1) TrophyHandler::ReplaceTrophy(trophyImage.get(), rank);
}

}  // namespace stelmaran
