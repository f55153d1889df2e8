/*
 * Asks the server for the battles of the current arena event and lists them. LoadDetails starts
 * the list and picks the arena's events; ReloadList sends the request, and OnGetList turns the
 * reply into rows.
 */
#include "events/pvp/PvPEventHistoryWindow.h"

#include "character/model/Character.h"
#include "net/areas/EventDALC.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

std::unique_ptr<HistoryRow> HistoryList::CreateViewsHolder(int itemIndex) {
  auto views = List::CreateViewsHolder(itemIndex);
  // Added once per holder, and holders are reused. The row is therefore looked up at the click: a
  // holder made for row 2 may be showing row 9 by then.
  views->button->clicked.Add(this, [this, shown = views.get()] {
    if (auto battle = Data[shown->itemIndex]) Current::windows().ShowPlayer(battle->charID);
  });
  return views;
}

void HistoryList::UpdateViewsHolder(HistoryRow& views) {
  const EventHistoryData& battle = *Data[views.itemIndex];
  views.highlightBox->SetActive(battle.charID == Character::Playing()->id);
  views.time->SetText(battle.parsedCreatedDate());
  views.name->SetText(battle.parsedName());
  views.points->SetText(battle.parsedPoints());
}

PvPEventHistoryWindow* PvPEventHistoryWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<PvPEventHistoryWindow>(windows.PVP, place);
}

void PvPEventHistoryWindow::LoadDetails() {
  historyList->Start();
  ShowRecent(EventRef::EVENT_TYPE_PVP);
}

void PvPEventHistoryWindow::ReloadList() {
  loadingIcon->SetActive(true);
  // The window has its own loading icon, so the general one is off. A refusal shows no error and
  // leaves the rows as they were.
  Ask(PvPDALC::instance().doEventHistory(currentEvent->id), [this](auto& reply) { OnGetList(reply); },
      {.refused = [this](auto&) { loadingIcon->SetActive(false); }, .loading = false, .showError = false});
}

void PvPEventHistoryWindow::OnGetList(const ServerObject& reply) {
  loadingIcon->SetActive(false);
  HistoryList::Rows rows;
  for (auto& battle : EventHistoryData::listFromServerObject(reply))
    rows.push_back(std::make_shared<EventHistoryData>(battle));
  // Asked before the move below, after which rows can't be relied on.
  emptyTxt->SetActive(rows.empty());
  historyList->SetItems(std::move(rows));
}

}  // namespace stelmaran
