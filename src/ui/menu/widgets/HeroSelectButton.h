#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Makes the button of its object open the list of the account's heroes.
class HeroSelectButton : public engine::Component {
 protected:
  void OnCreated() override;
  COMPONENT(HeroSelectButton, Component)
};

}  // namespace stelmaran
