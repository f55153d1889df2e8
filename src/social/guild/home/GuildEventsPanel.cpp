#include "social/guild/home/GuildEventsPanel.h"

#include "data/GameRequirement.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "events/model/EventBooks.h"
#include "events/modes/GuildEventWindows.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GuildEventsPanel::LoadDetails(GuildScreen& owner) {
  window = &owner;
  nameTxt->SetText(EventRef::getEventTypeName(EventRef::EVENT_TYPE_GVG));
  timeBar->COMPLETE.Add(this, &GuildEventsPanel::UpdateEvent);
  UpdateEvent();
}

void GuildEventsPanel::UpdateEvent() {
  auto* running = GvGEventBook::GetCurrentEventRef();
  auto* event = running ? running : GvGEventBook::GetNextEventRef();
  timeBar->StopTicking();
  timeBar->object()->parent()->SetActive(event);
  if (!event) return eventTxt->SetText(Language::GetString(LanguageLink::EVENT_BLANK));

  eventTxt->SetText(
      Language::GetString(running ? LanguageLink::EVENT_END : LanguageLink::EVENT_START, {event->name()}));
  const DateRef& dates = event->dateRef;
  int64_t left = running ? dates.getMillisecondsUntilEnd() : dates.getMillisecondsUntilStart();
  left = std::max<int64_t>(left, 2000);  // a bar that begins at its end would complete again at once
  timeBar->SetMaxValueMilliseconds(running ? dates.getMillisecondsDuration() : left);
  timeBar->SetCurrentValueMilliseconds(left);
  timeBar->ForceStart(true, running);
  timeBar->ShowColorBar(running);
  timeBar->StartTicking();
}

void GuildEventsPanel::OnEnterBtn() {
  if (Current::project().CheckGameRequirement(GameRequirement::TYPE_GVG))
    window->windows().NewGvGEventWindow(window->object());
}

}  // namespace stelmaran
