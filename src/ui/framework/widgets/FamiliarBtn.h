#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Layouts may carry it and name its handler; it does nothing.
class FamiliarBtn : public engine::Component {
  void OnClick() {}
  COMPONENT(FamiliarBtn, Component, OnClick)
};

}  // namespace stelmaran
