#pragma once
#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace stelmaran {

class WindowGenerator;

// Another logo of the game: a shield, two swords and the title fly together, and fade. Its layout has the
// times.
class GameLogoTween : public engine::Component {
 public:
  static GameLogoTween* New(WindowGenerator& windows);
  void LoadDetails();
  engine::Event<> COMPLETE;

 private:
  void OnFaded() { CallLater("OnComplete", 0.5f); }
  void OnComplete() { COMPLETE.Raise(); }

  COMPONENT(GameLogoTween, engine::Component, OnFaded, OnComplete)
};

}  // namespace stelmaran
