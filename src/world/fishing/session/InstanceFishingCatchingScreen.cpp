/*
 * Lets a bar sweep over a darting fish and reports the chance of the band that lies on it. Moves
 * of the fish are chained one after another, while each frame moves the bar and lights the current
 * band. Acting on a hit ties the bar to the fish for a final capture movement. A miss, the end of
 * the timer or the end of the moves leads to DoCatchSend, which reports once.
 */
#include "world/fishing/session/InstanceFishingCatchingScreen.h"

#include "core/util/Markup.h"
#include "core/util/Random.h"
#include "engine/motion/Clock.h"
#include "engine/scene/Layout.h"
#include "startup/GameData.h"
#include "ui/menu/tutorial/TutorialManager.h"
#include "ui/model/Tutorial.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/town/InstancePlayer.h"

namespace stelmaran {

void InstanceFishingCatchingScreen::LoadDetails(InstanceFishingInterface& owner,
                                                const FishingItemRef& hooked) {
  Begin(owner, Tutorial::FISHING_CATCHING);
  // Must precede CreateObjects, which takes the width and the hooked item from it.
  darts = {&hooked, placeholderPanel->box().sizeDelta.x};
  CreateObjects();
  timer->SetShowDescription(false);
  timer->SetMaxValueSeconds(hooked.time);
  timer->SetCurrentValueSeconds(hooked.time + 1);
  // Running out of time is reported as no band hit.
  timer->COMPLETE.Add(this, [this] { DoCatchSend(nullptr); });
  UpdateTab();
}

void InstanceFishingCatchingScreen::CreateObjects() {
  int quarter = int(darts.width / 4);
  auto apart = float(Util::randomInt(-quarter, quarter));
  // Bar and fish start equally far from the middle, on opposite sides. With a width of 400 and 60
  // apart, the bar is at 260 and the fish at 140.
  barX = darts.width / 2 + apart;
  fishX = darts.width / 2 - apart;
  direction = Util::randomBoolean() ? 1 : -1;

  auto tackle = fishingInterface->GetPlayer()->fishingData->getModifiers();
  tabs = LayOutBands(darts.itemRef->barRef->chances, darts.itemRef->getWidth(tackle));
  for (const auto& tab : tabs) {
    Object* piece = engine::Layout::Open("ui/instance/fishing/InstanceFishingCatchingBarTab", bar.get());
    piece->SetAnchoredPosition({tab.centre, 0});
    piece->SetSizeDelta({tab.width, piece->box().sizeDelta.y});
    // Images are added in the order of the bands, as UpdateTab pairs the two lists by index.
    tabImages.push_back(piece->Get<Image>());
    tabImages.back()->color = Util::GetColorFromHex(tab.chance->color);
  }
  StartMovement();
}

// Starts the fish's next move and calls itself again when that one ends. The old tween is killed
// first, since Act may call this in the middle of a move.
void InstanceFishingCatchingScreen::StartMovement() {
  dart.Kill();
  auto move = darts.Next(fishX);
  if (!move) {
    // No moves are left. The bar is brought to the fish's last position before the band is read,
    // otherwise it could lag a frame behind.
    MoveBar(0);
    return DoCatchSend(GetCurrentTab());
  }
  // The picture is mirrored when the fish heads left.
  fishPicture->SetLocalScale({move->to < fishX ? -1.f : 1.f, 1, 1});
  dart = engine::Tween::Value(this, {.from = fishX, .to = move->to, .seconds = move->seconds},
                              [this](float x) { fishX = x; })
             .Ease(darts.itemRef->GetEase())
             .Then(this, &InstanceFishingCatchingScreen::StartMovement);
}

// After the result has been asked for, only the fish goes on.
void InstanceFishingCatchingScreen::OnFrame() {
  fish->SetAnchoredPosition({fishX, 0});
  if (sent) return;
  MoveBar(engine::Clock::Delta() * 30);
  UpdateTab();
}

void InstanceFishingCatchingScreen::MoveBar(float frames) {
  // After a hit the bar keeps its distance from the fish and no longer sweeps.
  if (offset) {
    barX = fishX + *offset;
    return;
  }
  barX += frames * SPEED * direction;
  // Past either edge the bar turns round, and the clamp puts it back inside.
  if (barX < 0 || barX >= darts.width) direction = barX < 0 ? 1 : -1;
  barX = std::clamp(barX, 0.f, darts.width);
}

void InstanceFishingCatchingScreen::UpdateTab() {
  fish->SetAnchoredPosition({fishX, 0});
  bar->SetAnchoredPosition({barX, 0});
  // Null when no band lies on the fish: all bands are then dimmed and a red 0 is shown.
  const CatchTab* lit = GetCurrentTab();
  for (size_t i = 0; i < tabs.size(); ++i) {
    tabImages[i]->color.a = &tabs[i] == lit ? 1 : DISABLE_ALPHA;
    tabImages[i]->object()->child("overlay")->SetActive(&tabs[i] == lit);
  }
  percTxt->text = (lit ? lit->chance->getPercString() : Util::colorString("0", "#FF0000")) + "%";
}

void InstanceFishingCatchingScreen::Act() {
  SetReady(false);
  timer->StopTicking();
  // A miss is sent at once, without a capture movement.
  if (!GetCurrentTab()) return DoCatchSend(nullptr);
  // Fixed before the movement restarts, because StartMovement may finish at once and read the band
  // from it. With the bar at 212.7 and the fish at 200 it is 12.
  offset = std::trunc(barX - fishX);
  darts.StartCapture();
  StartMovement();
}

void InstanceFishingCatchingScreen::DoCatchSend(const CatchTab* tab) {
  // The timer, the button and the end of the movement can each arrive here; only the first one
  // counts.
  if (std::exchange(sent, true)) return;
  if (auto& tutorial = GameData::instance().tutorialManager) tutorial->ClearTutorial();
  SetReady(false);
  fishingInterface->DoCatchSend(tab ? tab->chance : nullptr);
}

}  // namespace stelmaran
