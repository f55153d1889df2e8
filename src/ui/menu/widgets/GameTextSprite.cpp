/*
 * Shows a text tooltip for its object, in a way chosen at loading: by hovering off mobile, by a
 * tap or a long press on mobile. The pointer handlers each check that choice, then show the
 * tooltip at once or through a delayed call. Dismiss both hides it and cancels a call still
 * waiting. The tooltip is made once and kept inactive between uses.
 */
#include "ui/menu/widgets/GameTextSprite.h"

#include "data/AppInfo.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/TextTooltip.h"

namespace stelmaran {

using namespace engine;

void GameTextSprite::LoadGameTextSprite(const std::string& text, bool click, int arrowPosition,
                                        Object* target) {
  tooltipText = text;
  tooltipArrow = arrowPosition;
  tooltipTarget = target;
  // Off mobile `click` has no effect.
  shownBy = !AppInfo::IsMobile() ? Hover : click ? Click : Press;

  auto& windows = GameData::instance().windowGenerator;
  // Loading again changes text, arrow, target and trigger but keeps the tooltip. If there was no
  // window generator, a later load tries again.
  if (tooltip || !windows) return;
  tooltip = windows->GetFromResources("ui/widgets/TextTooltip");
  if (!tooltip) return;
  windows->CONTAINER->AddToLayer(tooltip.get(), GameContainer::LAYER_TOOLTIP,
                                 {.center = false, .resize = false});
  tooltip->SetActive(false);
}

void GameTextSprite::SetActive(bool show) {
  if (tooltip) tooltip->SetActive(show);
}

void GameTextSprite::OnPointerEnter(const PointerEvent&) {
  if (shownBy == Hover) ShowAfter(WEB_DELAY);
}
void GameTextSprite::OnPointerExit(const PointerEvent&) {
  if (shownBy == Hover) Dismiss();
}
void GameTextSprite::OnPointerDown(const PointerEvent&) {
  if (shownBy == Press) ShowAfter(MOBILE_DELAY);
}
void GameTextSprite::OnPointerUp(const PointerEvent&) {
  if (shownBy != Press) return;
  // A press let go before MOBILE_DELAY ends must not open the tooltip afterwards.
  CancelCalls("ShowTooltip");
  CallLater("Dismiss", 0);  // after the click, which can so tell that the press was for the tooltip
}
void GameTextSprite::OnPointerClick(const PointerEvent&) {
  if (shownBy == Click) ShowTooltip();
}

void GameTextSprite::OnFrame() {
  if (!active()) return;
  // A new touch anywhere closes an open tooltip, even one on this object.
  for (auto& finger : Input::Fingers())
    if (finger.phase == Finger::Began) SetActive(false);
}

void GameTextSprite::OnDestroyed() {
  // The tooltip was added to a layer of the container, so it is destroyed here explicitly.
  if (tooltip) tooltip->Destroy();
}

void GameTextSprite::ShowAfter(int milliseconds) {
  // A repeated trigger starts the wait anew instead of adding a second call. The delay is passed
  // in seconds: 500 becomes 0.5.
  CancelCalls("ShowTooltip");
  CallLater("ShowTooltip", float(milliseconds) / 1000);
}

void GameTextSprite::ShowTooltip() {
  // An empty text opens nothing.
  if (!tooltip || tooltipText.empty()) return;
  constexpr float WIDTH = 200;
  SetActive(true);
  tooltip->Get<TextTooltip>()->LoadDetails(tooltipText, tooltipArrow, tooltipTarget.get(), WIDTH);
}

void GameTextSprite::Dismiss() {
  CancelCalls("ShowTooltip");
  SetActive(false);
}

}  // namespace stelmaran
