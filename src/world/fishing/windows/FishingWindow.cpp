/*
 * Offers the ways into fishing and counts down to the end of the day. What the play and travel
 * buttons do depends on fishing(): away from the lake both enter it, while at the lake play walks
 * to the fishing spot and travel leads back to town. Once scrolled in, the window checks for the
 * daily reward first and then turns to the tutorial steps, and the timer asks for the reward again
 * when it completes.
 */
#include "world/fishing/windows/FishingWindow.h"

#include "character/model/Character.h"
#include "data/DateRef.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/Tutorial.h"
#include "world/fishing/windows/FishingEventWindow.h"
#include "world/town/Instance.h"

namespace stelmaran {

FishingWindow* FishingWindow::New(WindowGenerator& windows, WindowPlace place) {
  return windows.Open<FishingWindow>(windows.FISHING, place);
}

bool FishingWindow::fishing() {
  auto& project = GameData::instance().PROJECT;
  return project && project->instance &&
         project->instance->instanceRef->type == InstanceRef::INSTANCE_TYPE_FISHING;
}

void FishingWindow::LoadDetails() {
  travelBtn->object()->GetBelow<Text>()->text =
      Language::GetString(fishing() ? LanguageLink::UI_EXIT : LanguageLink::UI_ENTER);
  using std::chrono::days;
  auto today = floor<days>(DateRef::Now());
  // At 15:30 the bar runs from last midnight to the next one, by the clock of DateRef, with 8.5
  // hours left.
  timeBar->SetByRealEndTime(today + days(1), today);  // not a moment sooner, when no gift is due
  timeBar->COMPLETE.Add(this, &FishingWindow::OnTimer);
  SCROLL_IN_COMPLETE.Add(this, [this](auto) {
    SCROLL_IN_COMPLETE.RemoveAll(this);
    CheckTutorial();
  });
  ListenForForward([this] { OnPlayBtn(); });
  CreateWindow();
}

void FishingWindow::OnTimer() {
  // While the window moves, the check is left out; CheckTutorial makes it once the window has
  // scrolled in.
  if (scrollingIn || scrollingOut) return;
  if (auto& project = GameData::instance().PROJECT) project->DoDailyFishingRewardCheck();
}

void FishingWindow::CheckTutorial() {
  auto& project = GameData::instance().PROJECT;
  if (!project || !TutorialManager::CanShow()) return;
  if (auto& seen = Character::Playing()->tutorial; !seen.GetState(Tutorial::FISHING_BUTTON)) {
    seen.SetState(Tutorial::FISHING_BUTTON);
    project->CheckTutorialChanges();
  }
  if (project->DoDailyFishingRewardCheck()) return;
  // When the bait step is done, its callback runs this method again so that the travel step gets
  // its turn.
  if (TutorialManager::ShowStep(
          Tutorial::FISHING_BAIT, timeBar->object()->parent(),
          {.popup = {.arrowPosition = TutorialPopup::ARROW_POSITION_UP, .button = true, .glow = false},
           .func = WhileAlive(this, [this] { CheckTutorial(); }),
           .save = true}))
    return;
  TutorialManager::ShowStep(Tutorial::FISHING_TRAVEL, playBtn->object(), {.save = true});
}

void FishingWindow::OnPlayBtn() {
  if (!fishing()) return CheckInstance(true);
  auto& lake = *Current::project().instance;
  // Checked before closing, so that the window stays open when there is no such object to walk to.
  if (!lake.GetObjectByRefType(InstanceObjectRef::OBJECT_TYPE_FISHING_MODE, false)) return;
  OnClose();
  lake.MoveToObjectRefType(InstanceObjectRef::OBJECT_TYPE_FISHING_MODE,
                           {.closest = true, .executeIfThere = true});
}

void FishingWindow::OnTravelBtn() { CheckInstance(false); }

// To the lake, or home from it. Who travels goes on to the pier by himself.
void FishingWindow::CheckInstance(bool travel) {
  auto& project = GameData::instance().PROJECT;
  if (!project || !project->instance) return;
  int goal = fishing() ? InstanceRef::INSTANCE_TYPE_TOWN : InstanceRef::INSTANCE_TYPE_FISHING;
  // Set before the journey begins. Only OnPlayBtn asks for it, and away from the lake, so the way
  // home doesn't carry it.
  if (travel) Instance::SetAutoTravelType(InstanceObjectRef::OBJECT_TYPE_FISHING_MODE);
  project->DoEnterInstance(InstanceBook::GetFirstInstanceByType(goal));
  OnClose();
}

void FishingWindow::OnEventBtn() { windows().NewFishingEventWindow(object()); }

void FishingWindow::OnShopBtn() {
  if (auto& project = GameData::instance().PROJECT) project->ShowFishingShop(object());
}

}  // namespace stelmaran
