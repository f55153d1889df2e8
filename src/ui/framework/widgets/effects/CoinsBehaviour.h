#pragma once
#include "engine/draw/ParticleSystem.h"

namespace stelmaran {

// A shower of coins, for buttons and animations to start and stop.
class CoinsBehaviour : public engine::Component {
 public:
  void PlayCoinsAnimation() { Coins->Play(); }
  void StopCoinsAnimation() { Coins->Stop(); }

 private:
  engine::Ref<engine::ParticleSystem> Coins;
  COMPONENT(CoinsBehaviour, Component, Coins, PlayCoinsAnimation, StopCoinsAnimation)
};

}  // namespace stelmaran
