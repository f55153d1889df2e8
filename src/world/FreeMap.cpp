/*
 * Sorts sprites on a map by the height of the object they belong to. The adjustment registers
 * itself in the game data when created, and decorations are then passed through it.
 */
#include "world/FreeMap.h"

#include "startup/GameData.h"

namespace stelmaran {

void LayerAdjustment::OnCreated() { GameData::instance().layerAdjustment = this; }

void LayerAdjustment::SmartChangeLayer(const std::vector<engine::SpriteRenderer*>& sprites,
                                       const engine::Object& reference) const {
  float height = reference.localPosition().y / mapSizeY + 0.5f;
  // Put as a negation so that a height that is not a number also leaves here, before it is turned
  // into an int.
  if (!(height < 1)) return;
  // With 4 parts, a height of 0.6 falls in band 2 and gets order 1. Anything below the map counts
  // as band 0, the front.
  int band = int(std::max(height, 0.f) * float(parts));
  for (auto* sprite : sprites) sprite->sortingOrder = parts - 1 - band;
}

void LayerAdjustment::AdressableChangeLayer(const engine::Object& parent) const {
  for (engine::Object* child : parent.children())
    SmartChangeLayer(child->GetAll<engine::SpriteRenderer>(), parent);
}

void MapDecoration::SetLayer(const LayerAdjustment& layers) {
  if (onlyImage) return layers.SmartChangeLayer(object()->GetAll<engine::SpriteRenderer>(), *object());
  layers.AdressableChangeLayer(*object());
}

}  // namespace stelmaran
