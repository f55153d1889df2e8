/*
 * Keeps a window in step with the events of its mode. Refresh looks up the event, then asks the
 * server for waiting loot and for the player's standing; it runs at set-up, on the refresh button
 * and when the time bar completes. Two flags keep each of these requests from being sent twice at
 * once. Results reach derived classes through the virtual Show methods and SetLootID.
 */
#include "events/modes/EventStandingWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/boards/EventLeaderboardWindow.h"
#include "events/boards/EventRewardsWindow.h"
#include "items/ItemScreens.h"
#include "net/areas/LeaderboardDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

void EventStandingWindow::LoadMode(int eventType) {
  // The order matters: the wiring and Refresh both need the mode, and UpdateEvent uses timeBar, so
  // that is looked up before the first Refresh. SetLootID(-1) gives the buttons a defined state
  // until the loot check answers.
  SetMode(eventType);
  WireButtons();
  topperTxt->SetText(EventRef::getEventTypeName(eventType));
  timeBar = timeBarView->GetBelow<TimeBarColor>();
  timeBar->ForceStart(false);
  timeBar->COMPLETE.Add(this, &EventStandingWindow::Refresh);
  SetLootID(-1);
  Refresh();
  CreateWindow();
  Disable();
}

void EventStandingWindow::WireButtons() {
  Wire(refreshBtn->object(), &EventStandingWindow::OnRefreshBtn);
  Wire(playerPlate->leaderboardBtn->object(), &EventStandingWindow::OnLeaderboardBtn);
  Wire(playerPlate->rewardsBtn->object(), &EventStandingWindow::OnRewardsBtn);
}

void EventStandingWindow::Refresh() {
  UpdateEvent();
  DoEventLootCheck();
  DoEventStats();
}

void EventStandingWindow::UpdateEvent() {
  eventRef = mode->GetCurrentEventRef();
  // A coming event lends only its name and description to the texts. eventRef stays null, so
  // readiness and entry still treat the mode as having no event.
  const EventRef* told = eventRef ? eventRef : mode->GetNextEventRef();
  eventTxt->SetText(told ? Language::GetString(eventRef ? LanguageLink::EVENT_END : LanguageLink::EVENT_START,
                                               {told->name()})
                         : Language::GetString(LanguageLink::EVENT_BLANK));
  descTxt->SetText(told ? told->desc() : "");
  ShowReadiness();
  timeBarView->SetActive(eventRef);
  if (eventRef) {
    timeBar->SetByRealEndTime(eventRef->dateRef.endDate, eventRef->dateRef.startDate);
    timeBar->StartTicking();
  } else {
    timeBar->StopTicking();
    // Clears rank and points but carries the zone over, so it survives the gap between events.
    SetStats({.zone = standing.zone});
  }
  UpdateBonusDropdown();
  ShowEvent();
}

// ---- the standing

void EventStandingWindow::DoEventStats() {
  // A refresh during the wait leaves the standing alone; the reply that is under way will fill it.
  if (checkingStats) return;
  SetStats({.zone = standing.zone});
  refreshBtn->RestartRefreshTimer();
  if (!eventRef) return;
  checkingStats = true;
  ShowReadiness();
  // Serves success and refusal alike, so the flag is cleared either way and later refreshes can
  // ask again. The error test keeps a refusal from being read as a standing.
  auto answered = [this](const ServerObject& reply) {
    checkingStats = false;
    ShowReadiness();
    if (!reply.Has(Keys::ERROR_CODE)) SetStats(EventCharacterData::fromServerObject(reply, mode->eventType));
  };
  Ask(mode->requests.doEventStats(eventRef->id), answered, {.refused = answered, .loading = false});
}

void EventStandingWindow::SetStats(const EventCharacterData& received) {
  standing = received;
  ShowStanding();
}

void EventStandingWindow::ShowStanding() { playerPlate->SetStats(standing.rank, standing.points); }

// ---- loot

void EventStandingWindow::DoEventLootCheck() {
  // Tests and sets the flag in one step, so a second check returns while the first is unanswered.
  if (std::exchange(checkingLoot, true)) return;
  auto answered = [this](const ServerObject& reply) {
    checkingLoot = false;
    SetLootID(EventMode::Loot::Waiting(reply));
  };
  Ask(mode->requests.doEventLootCheck(), answered,
      {.refused = answered, .loading = false, .showError = false});
}

void EventStandingWindow::DoEventLootItems(int eventID) {
  Disable();
  // Holds its own copy of the loot settings and not this. It runs on refusal too, so whatever
  // Credit reads from a refused reply is also taken in.
  auto receive = [loot = mode->loot](const ServerObject& reply) { loot.Credit(reply); };
  Ask(mode->requests.doEventLootItems(eventID), [this](auto& reply) { OnEventLootItems(reply); },
      {.apply = receive, .refused = receive});
}

void EventStandingWindow::OnEventLootItems(const ServerObject& reply) {
  Enable();
  // The same reply tells whether more loot waits. This is set before the return for an empty list,
  // so the buttons are right in that case as well.
  SetLootID(EventMode::Loot::Waiting(reply));
  auto items = ItemData::listFromServerObject(reply);
  if (items.empty()) return windows().ShowError(Language::GetString(LanguageLink::ERROR_BLANK_EVENT_LOOT));
  ItemScreens::ShowGift(items);
}

// ---- buttons

void EventStandingWindow::OnRefreshBtn() { Refresh(); }

void EventStandingWindow::OnLeaderboardBtn() { ShowLeaderboard(LeaderboardDALC::TYPE_PLAYERS, true); }

void EventStandingWindow::ShowLeaderboard(int leaderboardType, bool allowSegmented) {
  windows().NewEventLeaderboardWindow(EventBoard{mode->eventType, leaderboardType, allowSegmented}, object());
}

void EventStandingWindow::OnRewardsBtn() {
  windows().NewEventRewardsWindow(EventPrizes{mode->eventType}, standing, object());
}

}  // namespace stelmaran
