#pragma once
#include "tests/samples/driver/Sight.h"

namespace stelmaran {
class WindowsMain;
}

// Lines of a walk, for the words that choose their own steps. Each is empty while the move can't be made.
// What a key does at a desk, a finger does on a phone.
namespace driver {

std::string Tap(Vector2 point);
std::string TapOn(const Object* object);
std::string TapOn(std::string_view path);

std::string Leave(stelmaran::WindowsMain& window);
std::string UseFirstAbility();
std::string PickTarget(stelmaran::WindowsMain& picker);

}  // namespace driver
