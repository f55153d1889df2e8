#pragma once
#include "engine/ui/Selectable.h"

namespace engine {

// Return and Space never click it, selected or not: they belong to the game.
class Button : public Selectable {
 public:
  Event<> clicked;
  Handler click;
  std::string with;  // what the handler gets: a number, a text, or else this button's object

  void Click();  // as if the player had, whatever the switches say

  int Takes() const override { return Selectable::Takes() | PointerHandler::Click; }
  void OnPointerClick(const PointerEvent& event) override;

 private:
  COMPONENT(Button, Selectable, (click, "do"), with)
};

}  // namespace engine
