#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The base of the figures that move.
class Asset : public engine::Component {
  COMPONENT(Asset, engine::Component)
};

}  // namespace stelmaran
