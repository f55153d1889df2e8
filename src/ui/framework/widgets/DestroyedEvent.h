#pragma once
#include "core/ObjectEvent.h"
#include "engine/scene/Component.h"

namespace stelmaran {

// Tells when its object goes.
class DestroyedEvent : public engine::Component {
 public:
  ObjectEvent<engine::Object*> DESTROYED;

 protected:
  void OnDestroyed() override { DESTROYED.Raise(object()); }
  COMPONENT(DestroyedEvent, Component)
};

}  // namespace stelmaran
