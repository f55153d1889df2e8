/*
 * Recolours a text for two states, hover and glow, by lowering its saturation and greying its
 * outline. Begin saves the plain colours that Show works from, and End writes them back. Both
 * states share that one saved pair.
 */
#include "ui/framework/widgets/effects/TextBrightness.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float PALER = 0.3f, OUTLINE = 0.15f;

float Saturation(Color color) {
  auto [least, most] = std::minmax({color.r, color.g, color.b});
  // 1, 0.5, 0.5 gives 0.5. Black gives 0 instead of dividing by zero.
  return most > 0 ? 1 - least / most : 0;
}

// Of the same hue and value. A grey has the hue of red, and one below 0 runs over: it is cut when drawn.
Color WithSaturation(Color color, float saturation) {
  float value = std::max({color.r, color.g, color.b}), before = Saturation(color);
  if (before == 0) return {value, value * (1 - saturation), value * (1 - saturation), color.a};
  // Scales each channel's distance from the highest: taking 1, 0.5, 0.5 from saturation 0.5 to 0.2
  // moves the 0.5 to 0.8.
  auto channel = [&](float c) { return value - (value - c) * saturation / before; };
  return {channel(color.r), channel(color.g), channel(color.b), color.a};
}

}  // namespace

bool TextBrightness::Begin(bool& state) {
  if (state || !text) return false;
  // With the other state on, the text wears altered colours, which must not be saved as the plain
  // ones.
  if (!isOn && !glowing) color = text->color, outline = text->outlineColor;
  return state = true;
}

void TextBrightness::End(bool& state) {
  if (!std::exchange(state, false) || !text) return;
  // The alpha stays the text's current one, so a fade in the meantime isn't undone.
  text->color = color.WithAlpha(text->color.a);
  text->outlineColor = outline;
}

void TextBrightness::Show(float saturation, float outline) {
  if (!text) return;
  text->color = WithSaturation(color, saturation).WithAlpha(text->color.a);
  text->outlineColor = {outline, outline, outline, 1};
}

void TextBrightness::AddBrightness() {
  if (Begin(isOn)) Show(Saturation(color) - PALER, OUTLINE);
}
void TextBrightness::ClearBrightness() { End(isOn); }

void TextBrightness::StartGlow() {
  // Begin comes before the saturation is read below, because it refreshes the saved colour.
  if (!Begin(glowing)) return;
  glow.Start(this, {.base = Saturation(color), .top = Saturation(color) - PALER},
             [this](float value, bool rising) { Show(value, OUTLINE * (rising ? value : 1 - value)); });
}
void TextBrightness::StopGlow() {
  glow.Stop();
  End(glowing);
}

}  // namespace stelmaran
