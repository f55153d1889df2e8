/*
 * Keeps an effect record with its colours parsed, and makes a particle burst from it by copying a
 * shared layout and setting the copy's values.
 */
#include "startup/audio/ParticleRef.h"

#include "core/Util.h"
#include "engine/draw/ParticleSystem.h"
#include "startup/assets/AssetLoader.h"

namespace stelmaran {

using engine::Vector2;

ParticleRef::ParticleRef(const BattleBookData::Effect& raw) : effectData(raw) {
  // Records hold bare hex digits, so the "#" is added here.
  engine::ReadValue(fmt::format("#{}", raw.startColor.value_or("FFFFCC")), startColor);
  engine::ReadValue(fmt::format("#{}", raw.endColor.value_or("FF0000")), endColor);
  // Set after the colours are read, so that the record's alphas hold.
  startColor.a = raw.minAlpha, endColor.a = raw.maxAlpha;
  effectData.link = effectData.startColor = effectData.endColor = {};
}

engine::Object* ParticleRef::createEffects(Vector2 point, engine::Object* container) const {
  const auto& data = effectData;
  if (data.minParticles <= 0 && data.maxParticles <= 0) return nullptr;
  auto* layout = AssetLoader::GetAsset<Prefab>("Prefabs/Particle/ParticleEffect");
  auto* system = layout ? layout->Get<engine::ParticleSystem>() : nullptr;
  if (!system) return nullptr;
  engine::Object* effect = layout->Copy(container);
  effect->SetPosition(point);
  // From here `system` is the copy's own. The values below would otherwise change the shared
  // layout.
  system = effect->Get<engine::ParticleSystem>();

  constexpr float frames = 30;
  system->startColor = startColor, system->startColorTo = endColor;
  system->startSize = Vector2(data.minSize, data.maxSize);
  system->lifetime = Vector2(data.minDuration, data.maxDuration) / 1000;
  // Velocities count per frame, so 2 becomes 60 a second. Each axis is drawn once here, for the
  // whole burst.
  system->startSpeed = Vector2(Util::RandomNumber(data.minVelocityX, data.maxVelocityX),
                               Util::RandomNumber(data.minVelocityY, data.maxVelocityY)) *
                       frames;
  system->gravity = Vector2(data.gravityX, data.gravityY) * frames;
  system->shapeRadius = data.spread;
  system->burst = Util::randomInt(data.minParticles, data.maxParticles);
  system->Play();
  return effect;
}

}  // namespace stelmaran
