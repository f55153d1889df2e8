#pragma once
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Component.h"

// Components with which an artist tries out a figure. They act only where a layout names them.

namespace stelmaran {

// Plays a figure's clips by the keys: it looks the way that it sets out, and walks while a key is held.
class PlayerController : public engine::Component {
  void OnLateFrame() override;

  bool isWalking = false;
  COMPONENT(PlayerController, Component)
};

// Lets a clip's event or a button start a gush of particles afresh.
class PukeController : public engine::Component {
 public:
  void Play();

 private:
  engine::Ref<engine::ParticleSystem> particleSystem;
  COMPONENT(PukeController, Component, particleSystem, Play)
};

// Shows the sprite on its object as a negative, with its hue turned half round.
class SpritePlusSample : public engine::Component {
 protected:
  void OnFirstFrame() override;
  COMPONENT(SpritePlusSample, Component)
};

// Logs in every frame where its object stands, turned as the object is.
class WorldToScreenTester : public engine::Component {
  void OnFrame() override;

  bool testing = false;
  COMPONENT(WorldToScreenTester, Component, testing)
};

}  // namespace stelmaran
