#include "dungeon/map/DungeonOverlay.h"

#include "assets/AssetLoader.h"
#include "dungeon/map/DungeonMap.h"
#include "dungeon/model/DungeonRef.h"
#include "engine/motion/Clock.h"

namespace stelmaran {

using namespace engine;

// It lies above the fog too, which would else cut the unseen rooms out of it for everybody to see.
void DungeonOverlay::LoadDetails(const GridMap& map, const DungeonOverlayRef& overlayRef) {
  constexpr Vector2 beyondEdges{1400, 700};  // the camera looks past the map on both sides
  if (!AssetLoader::HasAsset(AssetURL::DUNGEON_OVERLAY, overlayRef.asset)) return SetEnabled(false);
  auto* renderer = object()->Add<SpriteRenderer>();
  renderer->sprite = AssetLoader::GetSpriteAsset(AssetURL::DUNGEON_OVERLAY, overlayRef.asset);
  renderer->sortingLayer = "Overall";
  renderer->sortingOrder = -5000;
  period = renderer->sprite->size * renderer->sprite->unitsPerPixel * DungeonMap::NODE_SCALE;
  velocity = Vector2(overlayRef.scroll.x, -overlayRef.scroll.y) * SPEED;
  Vector2 size{float(map.width), float(map.height)};
  middle = {size.x / 2, -size.y / 2};
  renderer->tiledSize = (size + beyondEdges + period * 2) / DungeonMap::NODE_SCALE;
  object()->SetLocalScale(DungeonMap::NODE_SCALE);
  object()->SetLocalPosition(middle);
}

void DungeonOverlay::OnFrame() {
  drift += velocity * Clock::Delta();
  drift = {std::fmod(drift.x, period.x), std::fmod(drift.y, period.y)};
  object()->SetLocalPosition(middle + drift);
}

}  // namespace stelmaran
