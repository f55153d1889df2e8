#include "events/modes/EventModeWindow.h"

#include "core/Util.h"
#include "data/Language.h"
#include "dungeon/team/TeamWindow.h"
#include "events/boards/EventLeaderboardWindow.h"
#include "events/boards/EventRewardsWindow.h"
#include "events/pvp/EventTargetWindow.h"
#include "net/LeaderboardDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/TimeBarColor.h"

namespace stelmaran {

void EventModeWindow::LoadMode(int eventType) {
  SetMode(eventType);
  WireButtons();
  topperTxt->SetText(EventRef::getEventTypeName(eventType));
  timeBar = timeBarView->GetBelow<TimeBarColor>();
  timeBar->ForceStart(false);
  timeBar->COMPLETE.Add(this, &EventModeWindow::Refresh);
  SetLootID(-1);
  Refresh();
  ListenForBack();
  ListenForForward([this] { OnPlayBtn(); });
  CreateWindow();
  Disable();
}

void EventModeWindow::WireButtons() {
  Wire(playBtn->object(), &EventModeWindow::OnPlayBtn);
  Wire(lootView.get(), &EventModeWindow::OnLootBtn);
  Wire(refreshBtn->object(), &EventModeWindow::OnRefreshBtn);
  Wire(helpBtn.get(), &EventModeWindow::OnHelpBtn);
  Wire(playerPlate->leaderboardBtn->object(), &EventModeWindow::OnLeaderboardBtn);
  Wire(playerPlate->rewardsBtn->object(), &EventModeWindow::OnRewardsBtn);
}

void EventModeWindow::Refresh() {
  UpdateEvent();
  DoEventLootCheck();
  DoEventStats();
}

void EventModeWindow::UpdateEvent() {
  eventRef = mode->GetCurrentEventRef();
  const EventRef* told = eventRef ? eventRef : mode->GetNextEventRef();
  eventTxt->SetText(told ? Language::GetString(eventRef ? "event_end" : "event_start", {told->name()})
                         : Language::GetString("event_blank"));
  descTxt->SetText(told ? told->desc() : "");
  playBtn->SetInteractable(eventRef && !checkingStats);
  timeBarView->SetActive(eventRef);
  if (eventRef) {
    timeBar->SetByRealEndTime(eventRef->dateRef.endDate, eventRef->dateRef.startDate);
    timeBar->StartTicking();
  } else {
    timeBar->StopTicking();
    SetStats({.zone = standing.zone});
  }
  UpdateBonusDropdown();
  ShowEvent();
}

// ---- the standing

void EventModeWindow::DoEventStats() {
  if (checkingStats) return;
  SetStats({.zone = standing.zone});
  refreshBtn->RestartRefreshTimer();
  if (!eventRef) return;
  checkingStats = true;
  playBtn->SetInteractable(false);
  auto answered = [this](const ServerObject& reply) {
    checkingStats = false;
    playBtn->SetInteractable(eventRef);
    if (!reply.Has(Keys::ERROR_CODE)) SetStats(EventCharacterData::fromServerObject(reply, mode->eventType));
  };
  Ask(mode->requests.area(), mode->requests.stats, answered, {.refused = answered, .loading = false});
  mode->requests.doEventStats(eventRef->id);
}

void EventModeWindow::SetStats(const EventCharacterData& received) {
  standing = received;
  ShowStanding();
}

void EventModeWindow::ShowStanding() { playerPlate->SetStats(standing.rank, standing.points); }

// ---- loot

void EventModeWindow::DoEventLootCheck() {
  if (std::exchange(checkingLoot, true)) return;
  auto answered = [this](const ServerObject& reply) {
    checkingLoot = false;
    SetLootID(EventMode::Loot::Waiting(reply));
  };
  Ask(mode->requests.area(), mode->requests.lootCheck, answered,
      {.refused = answered, .loading = false, .showError = false});
  mode->requests.doEventLootCheck();
}

void EventModeWindow::SetLootID(int eventID) {
  lootEventID = eventID;
  lootView->SetActive(eventID >= 0);
  playBtn->object()->SetActive(eventID < 0);
}

void EventModeWindow::OnLootBtn() {
  PlaySound("buttonclick");
  Disable();
  auto receive = [loot = mode->loot](const ServerObject& reply) { loot.Credit(reply); };
  Ask(mode->requests.area(), mode->requests.lootItems, [this](auto& reply) { OnEventLootItems(reply); },
      {.apply = receive});
  mode->requests.doEventLootItems(lootEventID);
}

void EventModeWindow::OnEventLootItems(const ServerObject& reply) {
  Enable();
  SetLootID(EventMode::Loot::Waiting(reply));
  auto items = ItemData::listFromServerObject(reply);
  if (items.empty()) return windows().ShowError(Language::GetString("error_blank_event_loot"));
  windows().ShowItems(items, true, true);
}

// ---- buttons

void EventModeWindow::OnPlayBtn() {
  PlaySound("buttonclick");
  Play();
}

void EventModeWindow::EnterForOpponents(int action, std::function<void()> onConfirmed) {
  Disable();
  auto offer = [this, entered = eventRef](const ServerObject& reply) {
    Enable();
    windows().NewEventTargetWindow(entered, EventTargetData::listFromServerObject(reply), object());
  };
  AskToEnter(action, offer, std::move(onConfirmed));
}

void EventModeWindow::CloseTeamWindow() {
  if (auto* team = windows().GetDialogByClass<TeamWindow>()) team->OnClose();
}

void EventModeWindow::OnRefreshBtn() {
  PlaySound("buttonclick");
  Refresh();
}

void EventModeWindow::OnLeaderboardBtn() { ShowLeaderboard(LeaderboardDALC::TYPE_PLAYERS, true); }

void EventModeWindow::ShowLeaderboard(int leaderboardType, bool allowSegmented) {
  PlaySound("buttonclick");
  windows().NewEventLeaderboardWindow(mode->eventType, leaderboardType, allowSegmented, object());
}

void EventModeWindow::OnRewardsBtn() {
  PlaySound("buttonclick");
  windows().NewEventRewardsWindow(mode->eventType, standing, false, object());
}

void EventModeWindow::OnHelpBtn() {
  PlaySound("buttonclick");
  windows().NewTextWindow(EventRef::getEventTypeName(mode->eventType),
                          Util::parseMultiLine(Language::GetString(helpLink())), object());
}

}  // namespace stelmaran
