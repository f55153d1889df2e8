#include "engine/draw/SpriteMask.h"

#include "engine/draw/DrawOrder.h"

namespace engine {

void SpriteMask::Join(DrawOrder& order, const Surroundings& around) { order.AddMask(*this, around); }

void SpriteMask::Draw(DrawList& list) {
  if (sprite) list.AddQuad(object()->toWorld(), sprite->box(), {sprite->texture, sprite->pixels});
}

}  // namespace engine
