#include "world/fishing/windows/FishingEventWindow.h"

#include "character/Character.h"
#include "core/analytics/AnalyticsTerms.h"
#include "core/analytics/PembroltAnalytics.h"
#include "data/Language.h"
#include "events/boards/EventLeaderboardWindow.h"
#include "events/boards/EventRewardsWindow.h"
#include "events/model/EventBooks.h"
#include "items/ItemAnalytics.h"
#include "net/EventDALC.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/TimeBarColor.h"

namespace stelmaran {

namespace {

std::optional<int> EventWithLoot(const ServerObject& reply) {
  bool waits = !reply.Has(Keys::ERROR_CODE) && reply.Has(Keys::EVENT_ID) && reply.GetInt(Keys::EVENT_ID) >= 0;
  return waits ? std::optional(reply.GetInt(Keys::EVENT_ID)) : std::nullopt;
}

void CreditPrizes(const ServerObject& reply) {
  auto items = ItemData::listFromServerObject(reply);
  Character::Playing()->fishingEventLootID = EventWithLoot(reply).value_or(-1);
  Character::Playing()->addItems(items);
  PembroltAnalytics::checkEconomyTransaction(AnalyticsTerms::ECONOMY_TYPE_FISHING_EVENT_REWARD,
                                             Traded({}, items), reply,
                                             AnalyticsTerms::ECONOMY_CONTEXT_FISHING_EVENT, 2);
}

}  // namespace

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
  FishingDALC::instance().Once(FishingDALC::EVENT_STATS, this, &FishingEventWindow::OnEventStats);
  FishingDALC::instance().doEventStats(eventRef->id);
}

void FishingEventWindow::OnEventStats(const DALCEvent& event) {
  const ServerObject& reply = event.serverObject;
  checkingStats = false;
  if (reply.Has(Keys::ERROR_CODE)) return windows().ShowErrorCode(reply.GetInt(Keys::ERROR_CODE));
  SetStats(EventCharacterData::fromServerObject(reply, EventRef::EVENT_TYPE_FISHING));
}

// ---- prizes

void FishingEventWindow::DoEventLootCheck() {
  if (std::exchange(checkingLoot, true)) return;
  FishingDALC::instance().Once(FishingDALC::EVENT_LOOT_CHECK, this, &FishingEventWindow::OnEventLootCheck);
  FishingDALC::instance().doEventLootCheck();
}

void FishingEventWindow::OnEventLootCheck(const DALCEvent& event) {
  checkingLoot = false;
  DoEventLootItems(event.serverObject);
}

// Of the event that a reply names; each answer names the next.
void FishingEventWindow::DoEventLootItems(const ServerObject& naming) {
  auto eventID = EventWithLoot(naming);
  if (!eventID) return;
  auto show = [this](const ServerObject& reply) {
    DoEventLootItems(reply);
    if (auto items = ItemData::listFromServerObject(reply); !items.empty())
      windows().ShowItems(items, true, true);
    else
      windows().ShowError(Language::GetString("error_blank_event_loot"));
  };
  Ask(FishingDALC::instance(), FishingDALC::EVENT_LOOT_ITEMS, show, {.apply = CreditPrizes});
  FishingDALC::instance().doEventLootItems(*eventID);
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
