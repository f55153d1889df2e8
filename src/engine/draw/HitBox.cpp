/*
 * Joins once the children have, so the rearmost entry is known.
 */
#include "engine/draw/HitBox.h"

#include "engine/draw/DrawOrder.h"

namespace engine {

void HitBox::JoinBehind(DrawOrder& order, const Surroundings& around, size_t below) {
  order.AddBehind(*this, around, below);
}

}  // namespace engine
