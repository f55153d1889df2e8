#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The title: the gates of the town, before which the player's familiars walk.
class GameBackground : public engine::Component {
 public:
  void LoadDetails() {}
  void StartFamiliarsParade() {}

  COMPONENT(GameBackground, engine::Component)
};

}  // namespace stelmaran
