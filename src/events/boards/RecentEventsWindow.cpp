/*
 * Keeps the list of a mode's latest events and the chosen one, and calls ReloadList on the
 * subclass after each choice.
 */
#include "events/boards/RecentEventsWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/widgets/lists/DropdownList.h"

namespace stelmaran {

void RecentEventsWindow::ShowRecent(int eventType, int eventID) {
  events = EventBook::GetSortedEvents(eventType, EventRef::MAX_EVENTS_HISTORY);
  // Without events nothing is selected: currentEvent stays null and ReloadList isn't called, but
  // CreateWindow still runs.
  if (events.empty())
    eventDropdown->Lock();
  else
    Select(eventID);
  CreateWindow();
}

void RecentEventsWindow::Select(int eventID) {
  currentEvent = EventBook::GetEventRefByID(events, eventID);
  // front() needs at least one event, which ShowRecent checks before it calls this.
  if (!currentEvent) currentEvent = events.front();
  eventDropdown->Show(currentEvent->name());
  ReloadList();
}

void RecentEventsWindow::OnEventDropdown() {
  std::vector<MyDropdownItemModel> choices;
  for (auto* event : events) choices.push_back({.id = event->id, .title = event->name()});
  Choose(Language::GetString(LanguageLink::UI_EVENTS), choices, currentEvent->id,
         [this](auto& choice) { Select(choice.id); });
}

}  // namespace stelmaran
