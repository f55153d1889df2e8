#pragma once
#include <string_view>

namespace engine {
class Image;
class Selectable;
}  // namespace engine

namespace stelmaran::UIUtil {

// Locked controls are half transparent and take no clicks.
void LockImage(engine::Image* image, bool locked);
void LockButton(engine::Selectable* button, bool locked);

void PlaySound(std::string_view link = "buttonclick");

}  // namespace stelmaran::UIUtil
