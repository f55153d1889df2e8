/*
 * Puts the pictures of a map into drawing layers by their height on it, and sends the walker where
 * the player presses. LayerAdjustment measures the map by its own picture, and MapDecoration picks
 * which of its ways to sort by. MapDestination and MapClick both hand their presses to
 * CharacterMov::current; a destination then listens until it is reached or another walk begins.
 */
#include "world/grid/prototypes/FreeMap.h"

#include "core/D.h"
#include "startup/GameData.h"
#include "world/grid/prototypes/FreeMapWalkers.h"

namespace stelmaran {

using namespace engine;

void LayerAdjustment::OnCreated() {
  GameData::instance().layerAdjustment = this;
  auto* picture = Get<SpriteRenderer>();
  if (!picture) return;
  mapSizeX = picture->localBounds().width;
  mapSizeY = picture->localBounds().height;
}

Rect LayerAdjustment::bounds() const {
  return object()->toWorld().Bounds({-mapSizeX / 2, -mapSizeY / 2, mapSizeX, mapSizeY});
}

// The reference's local y runs from minus to plus half the map's height. On a map 1000 high with 8
// parts, y = 250 gives 0.75, band 6 and order 1, so lower places are drawn in front. Below the map
// the lowest band counts; at its upper edge or beyond, the order stays as it is.
void LayerAdjustment::SmartChangeLayer(const std::vector<SpriteRenderer*>& sprites,
                                       const Object& reference) const {
  float height = reference.localPosition().y / mapSizeY + 0.5f;
  if (!(height < 1)) return;
  int band = int(std::max(height, 0.f) * float(parts));
  for (auto* sprite : sprites) sprite->sortingOrder = parts - 1 - band;
}

// The children all go by their parent's place, so the pieces of one decoration share a layer.
void LayerAdjustment::AdressableChangeLayer(const Object& parent) const {
  for (Object* child : parent.children()) SmartChangeLayer(child->GetAll<SpriteRenderer>(), parent);
}

// Counts bands from the top in world coordinates: with the top at 500, a height of 1000 and 4
// parts, y = 100 lies below 500 and 250 but above 0, which gives order 2.
void LayerAdjustment::ChangeLayer(const std::vector<SpriteRenderer*>& sprites, const Object& parent) const {
  Rect map = bounds();
  int band = 0;
  while (band < parts && parent.position().y <= map.Top() - map.height / float(parts) * float(band)) ++band;
  if (band == parts) return;
  for (auto* sprite : sprites) sprite->sortingOrder = band;
}

void MapDecoration::SetLayer(const LayerAdjustment& layers) {
  if (onlyImage) return layers.SmartChangeLayer(object()->GetAll<SpriteRenderer>(), *object());
  layers.AdressableChangeLayer(*object());
}

// ---- destinations

void MapDestination::Tint(float light) {
  for (auto* sprite : object()->GetAllBelow<SpriteRenderer>()) sprite->color = {light, light, light, 1};
}

// It listens only once the walk has begun, and so doesn't call itself off.
void MapDestination::OnPointerDown(const PointerEvent& event) {
  // A second press during the walk would otherwise add both listeners again.
  if (isDestination || !CharacterMov::current) return;
  CharacterMov::current->MoveTo(event.world, object());
  isDestination = true;
  EventUtil::AddListener(CharacterMov::ON_MAP_CLICK, this, &MapDestination::IsNotDestination);
  EventUtil::AddListener(CharacterMov::REACHED_INSTANCE, this, &MapDestination::PlayerNearInstance);
}

void MapDestination::IsNotDestination(const EventArgs& walk) {
  if (walk.about != object()) Disarm();
}

void MapDestination::PlayerNearInstance(const EventArgs&) {
  D::Log(D::WORLD, fmt::format("The hero has reached {}", object()->name));
  Disarm();
}

// Flag and listeners go together, so that the next press can make this a destination again.
void MapDestination::Disarm() {
  isDestination = false;
  EventUtil::RemoveListener(CharacterMov::ON_MAP_CLICK, this, &MapDestination::IsNotDestination);
  EventUtil::RemoveListener(CharacterMov::REACHED_INSTANCE, this, &MapDestination::PlayerNearInstance);
}

// ---- the ground

void MapClick::OnPointerDown(const PointerEvent& event) {
  mapClicked = true;
  OnDrag(event);
}

// The pointer must be on the ground itself, so dragging across something else on the map doesn't
// change the goal.
void MapClick::OnDrag(const PointerEvent& event) {
  if (mapClicked && event.hit == object() && CharacterMov::current)
    CharacterMov::current->MoveTo(event.world);
}

}  // namespace stelmaran
