#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// One bonus on a small button; a click says it again, with room for all of it.
class GameModifierBtn : public engine::Component {
 public:
  void SetText(const std::string& text);

 private:
  void OnClicked();
  COMPONENT(GameModifierBtn, Component, OnClicked)
};

}  // namespace stelmaran
