#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// Small sprites that are thrown out of a circle, fly, fall and fade. They move with their object.
class ParticleSystem : public Drawable {
 public:
  SpriteRef sprite;  // none: soft dots
  std::shared_ptr<Material> material;
  // A particle takes a value between the two of each pair.
  Vector2 startSize{1, 1}, startSpeed{5, 5}, gravity, lifetime{1, 1};
  Color startColor, startColorTo;

  bool emission = true;
  float perSecond = 10;
  int burst = 0;       // at once when it starts to play
  float duration = 5;  // of the emission; begins again when it loops
  bool loops = true, playsAtOnce = true;
  Vector2 shapePosition, shapeScale{1, 1};
  float shapeRadius = 0;
  float simulationSpeed = 1;  // its own seconds in one of the game

  void Play();
  void Stop() { playing = false; }  // those that fly go on
  void Clear() { particles.clear(); }
  bool isPlaying() const { return playing || !particles.empty(); }
  size_t count() const { return particles.size(); }

  void Draw(DrawList& list) override;

 protected:
  void OnEnabled() override;
  void OnFrame() override;

 private:
  struct Particle {
    Vector2 place, velocity;
    float size, gravity, age, lifetime;
    Color color;
  };
  void Emit();

  std::vector<Particle> particles;
  bool playing = false;
  float time = 0, due = 0;  // since it began to play; particles not yet thrown out

  COMPONENT(ParticleSystem, Drawable, sprite, material, startSize, startSpeed, gravity, lifetime, startColor,
            startColorTo, emission, perSecond, burst, duration, loops, playsAtOnce, shapePosition, shapeScale,
            shapeRadius, simulationSpeed, Play, Stop, Clear)
};

}  // namespace engine
