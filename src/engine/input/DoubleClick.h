#pragma once

namespace engine {

// Whether the mouse's latest press came soon after the one before, and on the same spot.
bool IsDoubleClick();

}  // namespace engine
