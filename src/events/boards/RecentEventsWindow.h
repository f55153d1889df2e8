#pragma once
#include "events/model/EventBooks.h"
#include "events/widgets/DropdownField.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Shows something of one of a mode's latest events, and lets the player change to the other.
class RecentEventsWindow : public WindowsMain {
 protected:
  // The end of its set-up. An id that isn't among them means the newest.
  void ShowRecent(int eventType, int eventID = -1);
  virtual void ReloadList() = 0;  // for the current event

  const EventRef* currentEvent = nullptr;  // none before the mode's first

 private:
  void Select(int eventID);
  void OnEventDropdown();

  EventBook::Events events;
  Ref<DropdownField> eventDropdown;
  COMPONENT(RecentEventsWindow, WindowsMain, eventDropdown, OnEventDropdown)
};

}  // namespace stelmaran
