#pragma once
#include "engine/ui/Button.h"

namespace stelmaran {

// Clicks the button on its object when a key is released.
class KeyTriggersButton : public engine::Component {
 public:
  std::string key;                                    // none: does nothing
  engine::Ref<engine::Selectable> requiredInputText;  // only while the player types there

 protected:
  void OnFrame() override;

 private:
  COMPONENT(KeyTriggersButton, Component)
};

}  // namespace stelmaran
