#pragma once

namespace engine {

// Begins to read all pages of packed sprites beside the game, so that none holds up a frame. The first sprite
// that is asked for does so at the latest.
void ReadSpritePages();

}  // namespace engine
