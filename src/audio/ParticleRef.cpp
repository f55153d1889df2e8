/*
 * Turns an effect record of the game data into a particle object in the world. The constructor
 * keeps the numbers and makes its own colour strings; createEffects opens the layout, copies both
 * into its ParticleEffect and plays it.
 */
#include "audio/ParticleRef.h"

#include "audio/ParticleEffect.h"
#include "engine/scene/Layout.h"

namespace stelmaran {

ParticleRef::ParticleRef(const BattleBookData::Effect& raw)
    : effectData(raw),
      startColor(fmt::format("#{}", raw.startColor.value_or(""))),
      endColor(fmt::format("#{}", raw.endColor.value_or(""))) {
  // Both colours were already formatted from raw into strings of their own, so they outlive the
  // texts dropped here.
  effectData.link = effectData.startColor = effectData.endColor = {};
}

engine::Object* ParticleRef::createEffects(float speed, engine::Vector2 point,
                                           engine::Object* container) const {
  if (effectData.minParticles <= 0 && effectData.maxParticles <= 0) return nullptr;
  engine::Object* object = engine::Layout::Open(PARTICLE_EFFECT_URL, container);
  if (!object) return nullptr;
  effectGO = object;
  object->SetPosition(point);

  auto* effect = object->GetOrAdd<ParticleEffect>();
  effect->startColor = startColor;
  effect->endColor = endColor;
  // Copies each record field that converts to float into the member of the same name. The pointer
  // is dereferenced at once, so FindMember must know a float for every such field.
  BattleBookData::Effect::Members([&](std::string_view name, auto field) {
    if constexpr (std::is_convertible_v<decltype(effectData.*field), float>)
      *effect->FindMember<float>(name) = float(effectData.*field);
  });
  effect->CreateParticles(speed);
  return object;
}

int ParticleRef::CompareTo(const ParticleRef* other) const {
  if (!other) return -1;
  if (!effectGO || !other->effectGO) return 0;
  auto mine = effectGO->position(), theirs = other->effectGO->position();
  auto order = std::pair(mine.y, mine.x) <=> std::pair(theirs.y, theirs.x);
  return order < 0 ? -1 : order > 0;
}

}  // namespace stelmaran
