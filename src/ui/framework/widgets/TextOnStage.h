#pragma once
#include "engine/text/Text.h"

namespace stelmaran {

// A coloured text that rises once, like "Level up!". It stays afterwards, for the next one.
class TextOnStage : public engine::Component {
 public:
  void Set(const std::string& text, std::string_view color);
  void Hide() { object()->SetActive(false); }  // animations and delayed calls know it as "Destroy"

  std::string text;  // as it shows, with its colour

  COMPONENT(TextOnStage, Component, (Hide, "Destroy"))
};

}  // namespace stelmaran
