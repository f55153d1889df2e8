/*
 * Fills the hero's plate in the contest window with names and numbers from the current event, and
 * falls back to plain names and an empty standing when there is none.
 */
#include "world/fishing/windows/FishingEventWindow.h"

#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

FishingEventWindow* FishingEventWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FishingEventWindow>(windows.FISHING, place);
}

void FishingEventWindow::ShowEvent() {
  playerPlate->SetNames(
      eventRef ? eventRef->GetCurrentRankTypeName() : Language::GetString(LanguageLink::UI_WEIGHT),
      eventRef ? eventRef->GetAltTypeName() : Language::GetString(LanguageLink::UI_POINTS));
}

void FishingEventWindow::ShowStanding() {
  if (!eventRef) return playerPlate->SetStats(-1, 0);
  // Stored values are divided for display: 1250 with a divider of 100 gives 12.5. The rank is
  // passed as it is.
  double divider = eventRef->divider;
  playerPlate->SetStats(standing.rank, eventRef->GetCurrentValue(standing.highest, standing.points) / divider,
                        eventRef->GetAltValue(standing.highest, standing.points) / divider);
}

void FishingEventWindow::SetLootID(int eventID) {
  if (eventID >= 0) DoEventLootItems(eventID);
}

}  // namespace stelmaran
