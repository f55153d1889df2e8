#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

// The game's own logo, which comes after the publisher's. Its animation calls OnComplete.
class GameLogo2022 : public engine::Component {
 public:
  engine::Event<> COMPLETE;
  void LoadDetails();

 private:
  void OnComplete() { COMPLETE.Raise(); }

  COMPONENT(GameLogo2022, engine::Component, OnComplete)
};

}  // namespace stelmaran
