/*
 * Joins the hover with a pulse that may outlast it or come back after it. StartGlow stores these
 * two choices for OnEnter and OnExit; entering also clears canGlow, and leaving sets it again only
 * if a restart was asked for.
 */
#include "ui/framework/widgets/hover/HoverImages.h"

#include "core/util/Interface.h"

namespace stelmaran {

void HoverImages::ForceStart() {
  forceStart = true;
  CollectImages();
}

void HoverImages::StartGlow(bool noStop, bool restart) {
  noStopOnHover = noStop;
  restartGlowOnExit = restart;
  // The choices above are kept even if this refuses to start.
  GlowBase::StartGlow(GLOW_VALUE_MAX, engine::Easing::Linear);
}

void HoverImages::OnEnter() {
  if (!active) return;
  if (!noStopOnHover) StopGlowing();
  canGlow = false;
  ShowHover(true);
}

void HoverImages::OnExit() {
  if (!active) return;
  ShowHover(false);
  if (!restartGlowOnExit) return;
  // Before StartGlow, which refuses without it. A pulse that the hover didn't stop simply goes on.
  canGlow = true;
  StartGlow(noStopOnHover, true);
}

void HoverImages::AddGrayscale(float alphaValue) {
  for (auto& one : image) Util::AddGrayscale(one.get(), "Shader/Grayscale", 0.5f);
  SetTextAlpha(alphaValue);
}
void HoverImages::ClearGrayscale(float alphaValue) {
  for (auto& one : image) Util::ClearGrayscale(one.get(), 1);
  SetTextAlpha(alphaValue);
}
void HoverImages::SetTextAlpha(float alpha) {
  for (auto& text : texts)
    if (text) text->color.a = alpha;
}

}  // namespace stelmaran
