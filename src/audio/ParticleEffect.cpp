/*
 * Draws one duration and one velocity at random from the effect's ranges, hands them with the
 * colours, sizes and gravity to the particle system of the same object, and then plays it.
 */
#include "audio/ParticleEffect.h"

#include "core/Util.h"
#include "engine/draw/ParticleSystem.h"

namespace stelmaran {

void ParticleEffect::CreateParticles(float speed) {
  this->speed = speed;
  auto* system = Get<engine::ParticleSystem>();
  if (!system) return;
  system->duration = Util::RandomNumber(minDuration, maxDuration);
  // The alphas are set after this, because it replaces the whole colour; a text that does not
  // parse gives a default one.
  system->startColor = system->startColorTo = engine::Color::Parse(startColor).value_or(engine::Color());
  system->startColor.a = minAlpha;
  system->startColorTo.a = maxAlpha;
  system->startSize = {minSize, maxSize};
  system->startSpeed = {Util::RandomNumber(minVelocityX, maxVelocityX),
                        Util::RandomNumber(minVelocityY, maxVelocityY)};
  system->gravity = {gravityX, gravityY};
  system->Play();
}

}  // namespace stelmaran
