#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// Keeps an artist's notes on a movement in a layout; it does nothing with them.
class TweenTool : public engine::Component {
 public:
  enum class myEnum { Item1, Item2, Item3 };
  friend constexpr std::string_view EnumNames(myEnum) { return "Item1 Item2 Item3"; }

  std::string hola;
  engine::Vector3 currentPos, startPos;
  myEnum options = myEnum::Item1;

  COMPONENT(TweenTool, Component, hola, currentPos, startPos, options)
};

}  // namespace stelmaran
