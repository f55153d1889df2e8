/*
 * Collects what shall pulse, and at a hover ends the pulse and clears canGlow, which GlowBase
 * checks before a start. The hover itself brightens nothing.
 */
#include "ui/framework/widgets/hover/GlowNoOver.h"

#include "ui/framework/widgets/effects/TextBrightness.h"

namespace stelmaran {

void GlowNoOver::ForceStart(bool forceTextsComponents) {
  CollectImages();
  CollectTexts();
  // Before the glow starts, which passes over texts without a TextBrightness.
  if (forceTextsComponents) ForceTextsComponents();
}

void GlowNoOver::ForceTextsComponents() {
  for (auto& text : texts)
    if (text) text->object()->GetOrAdd<TextBrightness>();
}

void GlowNoOver::OnEnter() {
  if (!active) return;
  StopGlowing();
  canGlow = false;
  ON_ENTER.Raise();
}

}  // namespace stelmaran
