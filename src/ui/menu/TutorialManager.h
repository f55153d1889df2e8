#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Shows the tutorial: lifts one control above the dimmed screen and points at it.
class TutorialManager : public engine::Component {
 public:
  bool hasPopup() const { return bool(container); }

 protected:
  engine::Ref<engine::Object> container;  // the lifted control and its popup

  COMPONENT(TutorialManager, engine::Component)
};

}  // namespace stelmaran
