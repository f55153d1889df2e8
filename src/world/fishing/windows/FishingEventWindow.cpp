#include "world/fishing/windows/FishingEventWindow.h"

#include "data/Language.h"
#include "events/boards/EventLeaderboardWindow.h"
#include "events/boards/EventRewardsWindow.h"
#include "events/model/EventBooks.h"
#include "events/model/EventMode.h"
#include "items/ItemData.h"
#include "net/EventDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/TimeBarColor.h"

namespace stelmaran {

FishingEventWindow* FishingEventWindow::New(WindowGenerator& windows, Object* parent) {
  return windows.Open<FishingEventWindow>(windows.FISHING, {parent});
}

void FishingEventWindow::LoadDetails() {
  topperTxt->text = EventRef::getEventTypeName(EventRef::EVENT_TYPE_FISHING);
  timeBar->COMPLETE.Add(this, &FishingEventWindow::Refresh);
  Refresh();
  ListenForBack();
  CreateWindow();
}

void FishingEventWindow::Refresh() {
  UpdateEvent();
  DoEventLootCheck();
  DoEventStats();
}

void FishingEventWindow::UpdateEvent() {
  eventRef = FishingEventBook::GetCurrentEventRef();
  const EventRef* told = eventRef ? eventRef : FishingEventBook::GetNextEventRef();
  eventTxt->text = told ? Language::GetString(eventRef ? "event_end" : "event_start", {told->name()})
                        : Language::GetString("event_blank");
  descTxt->text = told ? told->desc() : "";
  playerPlate->SetNames(eventRef ? eventRef->GetCurrentRankTypeName() : Language::GetString("ui_weight"),
                        eventRef ? eventRef->GetAltTypeName() : Language::GetString("ui_points"));
  time->SetActive(told);
  if (!told) return timeBar->StopTicking();
  const DateRef& dates = told->dateRef;
  int64_t left = eventRef ? dates.getMillisecondsUntilEnd() : dates.getMillisecondsUntilStart();
  timeBar->SetMaxValueMilliseconds(std::max(left, dates.getMillisecondsDuration()));
  timeBar->SetCurrentValueMilliseconds(left + 2000);  // so that it is over when the bar is
  timeBar->StartTicking();
}

// ---- the standing

void FishingEventWindow::SetStats(const EventCharacterData& received) {
  standing = received;
  if (!eventRef) return playerPlate->SetStats(-1, 0);
  double divider = eventRef->divider;
  playerPlate->SetStats(standing.rank, eventRef->GetCurrentValue(standing.highest, standing.points) / divider,
                        eventRef->GetAltValue(standing.highest, standing.points) / divider);
}

void FishingEventWindow::DoEventStats() {
  if (checkingStats) return;
  SetStats({});
  refreshBtn->RestartRefreshTimer();
  if (!eventRef) return;
  checkingStats = true;
  auto show = [this](const ServerObject& reply) {
    checkingStats = false;
    SetStats(EventCharacterData::fromServerObject(reply, EventRef::EVENT_TYPE_FISHING));
  };
  Ask(FishingDALC::instance(), FishingDALC::EVENT_STATS, show,
      {.refused = [this](auto&) { checkingStats = false; }, .loading = false});
  FishingDALC::instance().doEventStats(eventRef->id);
}

// ---- prizes

void FishingEventWindow::DoEventLootCheck() {
  if (std::exchange(checkingLoot, true)) return;
  auto answered = [this](const ServerObject& reply) {
    checkingLoot = false;
    DoEventLootItems(reply);
  };
  Ask(FishingDALC::instance(), FishingDALC::EVENT_LOOT_CHECK, answered,
      {.refused = answered, .loading = false, .showError = false});
  FishingDALC::instance().doEventLootCheck();
}

// Of the event that a reply names; each answer names the next.
void FishingEventWindow::DoEventLootItems(const ServerObject& naming) {
  int eventID = EventMode::Loot::Waiting(naming);
  if (eventID < 0) return;
  auto show = [this](const ServerObject& reply) {
    DoEventLootItems(reply);
    if (auto items = ItemData::listFromServerObject(reply); !items.empty())
      windows().ShowItems(items, true, true);
    else
      windows().ShowError(Language::GetString("error_blank_event_loot"));
  };
  auto receive = [](auto& reply) { EventMode::Of(EventRef::EVENT_TYPE_FISHING).loot.Credit(reply); };
  Ask(FishingDALC::instance(), FishingDALC::EVENT_LOOT_ITEMS, show, {.apply = receive});
  FishingDALC::instance().doEventLootItems(eventID);
}

// ---- buttons

void FishingEventWindow::OnRefreshBtn() {
  PlaySound("buttonclick");
  Refresh();
}

void FishingEventWindow::OnLeaderboardBtn() {
  PlaySound("buttonclick");
  windows().NewEventLeaderboardWindow(EventRef::EVENT_TYPE_FISHING, 0, true);
}

void FishingEventWindow::OnRewardsBtn() {
  PlaySound("buttonclick");
  windows().NewEventRewardsWindow(EventRef::EVENT_TYPE_FISHING, standing, false, object());
}

}  // namespace stelmaran
