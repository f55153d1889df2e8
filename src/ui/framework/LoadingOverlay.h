#pragma once
#include "engine/motion/Animator.h"

namespace stelmaran {

// Tells the player that a battle or dungeon waits for the server.
class LoadingOverlay : public engine::Component {
 public:
  void Show() {
    object()->SetActive(true);
    if (auto* animator = Get<engine::Animator>(); animator && running()) animator->Play("LoadingDot");
  }
  void Hide() { object()->SetActive(false); }
  bool hidden() const { return !object()->activeSelf(); }

  COMPONENT(LoadingOverlay, Component)
};

}  // namespace stelmaran
