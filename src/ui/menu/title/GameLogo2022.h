#pragma once
#include "engine/motion/Animator.h"

namespace stelmaran {

// The game's own logo, which comes after the publisher's. Its animation calls OnComplete.
class GameLogo2022 : public engine::Component {
 public:
  engine::Event<> COMPLETE;
  void LoadDetails();

 private:
  void OnComplete() { COMPLETE.Raise(); }
  engine::Ref<engine::Animator> _animator;

  COMPONENT(GameLogo2022, engine::Component, _animator, OnComplete)
};

}  // namespace stelmaran
