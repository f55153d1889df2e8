#pragma once
#include "engine/scene/Component.h"

namespace engine {

// On an object that hangs elsewhere for a while: a list still knows the row that it belongs to.
class Away : public Component {
 public:
  Ref<Object> home;  // what keeps its place

  COMPONENT(Away, Component)
};

}  // namespace engine
