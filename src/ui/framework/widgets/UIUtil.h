#pragma once

namespace engine {
class Image;
class Selectable;
}  // namespace engine

namespace stelmaran::UIUtil {

// ---- The game's own interface names these too, but nobody in the game calls them.
// Locked controls are half transparent and take no clicks.
void LockImage(engine::Image* image, bool locked);
void LockButton(engine::Selectable* button, bool locked);

}  // namespace stelmaran::UIUtil
