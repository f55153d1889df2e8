#pragma once
#include "engine/scene/Component.h"

namespace stelmaran {

class WindowGenerator;

// The game's own logo, which comes after the publisher's. Its animation calls OnComplete.
class GameLogo2022 : public engine::Component {
 public:
  static GameLogo2022* New(WindowGenerator& windows);
  engine::Event<> COMPLETE;
  void LoadDetails();

 private:
  void OnComplete() { COMPLETE.Raise(); }

  COMPONENT(GameLogo2022, engine::Component, OnComplete)
};

}  // namespace stelmaran
