#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The mark of a key on what the key chooses. No key works while a lesson shows: it is clear then.
class KeyCap : public engine::Component {
 protected:
  void OnLateFrame() override;
  COMPONENT(KeyCap, Component)
};

}  // namespace stelmaran
