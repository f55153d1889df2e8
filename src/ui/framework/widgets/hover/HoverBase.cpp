/*
 * Passes a look on to the pictures as a brightness, where 1 is normal, and to the texts as a call
 * on their TextBrightness; a text without one is left as it is.
 */
#include "ui/framework/widgets/hover/HoverBase.h"

#include "core/util/Interface.h"
#include "ui/framework/widgets/effects/TextBrightness.h"

namespace stelmaran {

void HoverBase::Brighten(float value) {
  for (auto& one : image) Util::adjustBrightness(one.get(), value);
}

void HoverBase::TellTexts(void (TextBrightness::*look)()) {
  for (auto& text : texts)
    if (auto* brightness = text ? text->Get<TextBrightness>() : nullptr) (brightness->*look)();
}

void HoverBase::ShowHover(bool hover) {
  lit = hover;
  Brighten(hover ? BRIGHT_VALUE : 1);
  TellTexts(hover ? &TextBrightness::AddBrightness : &TextBrightness::ClearBrightness);
}

void HoverBase::OnDisabled() {
  // Only a hover that shows is taken back, so this doesn't touch the brightness of a pulse.
  if (lit) ShowHover(false);
}

void HoverBase::OnEnter() {
  if (active) ShowHover(true);
}
void HoverBase::OnExit() {
  if (active) ShowHover(false);
}

}  // namespace stelmaran
