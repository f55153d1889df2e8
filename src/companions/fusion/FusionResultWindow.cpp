/*
 * Two windows that follow each other. The first runs the FusionTween and waits for its COMPLETE.
 * It then opens the second with the result item and the figure that the tween built, so the figure
 * moves on instead of being made anew. The first window stays open underneath and closes when the
 * second is destroyed.
 */
#include "companions/fusion/FusionResultWindow.h"

#include "assets/SWFAsset.h"
#include "character/model/Character.h"
#include "companions/model/FamiliarBook.h"
#include "companions/model/FusionBook.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

FusionResultWindow* FusionResultWindow::New(WindowGenerator& windows, const FusionRef& fusion,
                                            WindowPlace place) {
  return windows.OpenWith<FusionResultWindow>(windows.FUSION, place,
                                              [&](auto& window) { window.LoadDetails(fusion); });
}

void FusionResultWindow::LoadDetails(const FusionRef& fusion) {
  result = fusion.tradeRef.resultItem.itemRef();
  topperTxt->SetText(result->coloredName());
  // Comes 12.15 seconds after the tween starts: 7.15 of brewing and 5 of showing the result.
  fusionTween->COMPLETE.Add(this, &FusionResultWindow::OnFusionTweenComplete);
  fusionTween->LoadDetails(fusion);
  CreateWindow({.back = false});
}

void FusionResultWindow::OnFusionTweenComplete() {
  // Stands before the check below, so the achievements are brought up to date even when the window
  // is already scrolling out and no second one follows.
  Character::Playing()->updateAchievements();
  if (scrollingOut) return;
  if (auto* success = windows().NewFusionCompleteWindow(*result, fusionTween->resultAsset.get()))
    success->DESTROYED.Add(this, [this](WindowsMain*) { OnClose(); });
}

// ---- the newcomer

FusionCompleteWindow* FusionCompleteWindow::New(WindowGenerator& windows, const ItemRef& result,
                                                Object* figure, WindowPlace place) {
  return windows.OpenWith<FusionCompleteWindow>(windows.FUSION, place,
                                                [&](auto& window) { window.LoadDetails(result, figure); });
}

void FusionCompleteWindow::LoadDetails(const ItemRef& result, Object* figure) {
  auto* familiar = dynamic_cast<const FamiliarRef*>(&result);
  familiar ? card->LoadDetails(*familiar) : card->ShowItem(result);
  // Anything but a familiar leaves 0 here, and the button that would use the number is hidden.
  familiarID = familiar ? familiar->id : 0;
  viewBtn->object()->SetActive(familiar);
  PlaySound("upgradeitem");
  AddBG(0.85f);
  CreateWindow({.closeWord = true, .scroll = false});
  Enable();
  asset = figure;
  if (asset) StartRoutine(WalkIn());
}

engine::Routine FusionCompleteWindow::WalkIn() {
  constexpr float SPEED = 100;  // in pixels of the figure
  co_await engine::FrameEnd();  // the window has its place
  // A frame has passed since the routine began, so the figure is checked again.
  if (!asset) co_return;
  asset->SetParent(placeholderPosition.get(), true);
  // Read only after the change of parent: now it is the offset from the placeholder, which lies at
  // the origin the figure walks to.
  auto from = asset->localPosition();
  // An offset of (30, 40) is 50 long, which makes a walk of half a second.
  float seconds = std::hypot(from.x, from.y) / SPEED;
  co_await engine::Seconds(0.1);
  PlayAnimation(SWFAsset::ANIMATION_WALK);
  engine::Tween::LocalPosition(asset, {0, 0, 0}, seconds).Ease(engine::Easing::Linear);
  // As long as the tween runs, so the strike begins on arrival.
  co_await engine::Seconds(seconds);
  asset->SetLocalScale({1, 1, 1});
  PlayAnimation(SWFAsset::ANIMATION_ATTACK_2);
}

void FusionCompleteWindow::PlayAnimation(std::string_view name) {
  auto* figure = asset->GetOrAdd<SWFAsset>();
  figure->StopAnimation();
  figure->PlayAnimation(name);
}

void FusionCompleteWindow::OnViewBtn() { windows().ShowFamiliar(familiarID); }

void FusionCompleteWindow::OnClose() {
  WindowsMain::OnClose();
  DoDestroy();
}

}  // namespace stelmaran
