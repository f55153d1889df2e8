/*
 * Puts either the play button or the loot button in front of the player and sends the press to the
 * right action. The base class reports waiting loot through SetLootID and a changed event or wait
 * through ShowReadiness; Play is left to the derived mode. Modes that answer an entry with
 * opponents go through EnterForOpponents.
 */
#include "events/modes/EventModeWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "dungeon/team/TeamWindow.h"
#include "events/pvp/EventTargetWindow.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void EventModeWindow::WireButtons() {
  EventStandingWindow::WireButtons();
  Wire(playBtn->object(), &EventModeWindow::OnPlayBtn);
  Wire(lootView.get(), &EventModeWindow::OnLootBtn);
  Wire(helpBtn.get(), &EventModeWindow::OnHelpBtn);
  // The forward action follows the button that is visible: loot if some waits, otherwise play.
  ListenForForward([this] { lootEventID < 0 ? OnPlayBtn() : OnLootBtn(); });
}

void EventModeWindow::ShowReadiness() { playBtn->SetInteractable(eventRef && !checkingStats); }

void EventModeWindow::SetLootID(int eventID) {
  lootEventID = eventID;
  // Id 0 counts as waiting loot; a negative id brings the play button back.
  lootView->SetActive(eventID >= 0);
  playBtn->object()->SetActive(eventID < 0);
}

void EventModeWindow::OnLootBtn() { DoEventLootItems(lootEventID); }

void EventModeWindow::OnPlayBtn() { Play(); }

void EventModeWindow::EnterForOpponents(Request request, std::function<void()> onConfirmed) {
  Disable();
  // Keeps the event as it was when the request went out, since a refresh may change eventRef
  // before the reply comes.
  auto offer = [this, entered = eventRef](const ServerObject& reply) {
    Enable();
    windows().NewEventTargetWindow(entered, EventTargetData::listFromServerObject(reply), object());
  };
  AskToEnter(std::move(request), {}, offer, std::move(onConfirmed));
}

void EventModeWindow::CloseTeamWindow() {
  if (auto* team = windows().GetDialogByClass<TeamWindow>()) team->OnClose();
}

void EventModeWindow::OnHelpBtn() {
  windows().NewTextWindow(EventRef::getEventTypeName(mode->eventType),
                          Util::parseMultiLine(Language::GetString(helpLink())), object());
}

}  // namespace stelmaran
