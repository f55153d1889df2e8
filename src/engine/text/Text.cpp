#include "engine/text/Text.h"

namespace engine {

const TextLayout& Text::layout() {
  placed.Set(text, *this, object()->localBox());
  return placed;
}

void Text::Draw(DrawList& list) { mesh.Draw(list, layout(), *this, object()->toWorld()); }

}  // namespace engine
