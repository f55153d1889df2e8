/*
 * Drives the bar, icon and click of a tile with a running time. SetTime fills the bar and stores
 * the share left in `perc`, from which ReAnimateBar picks the colour, also when the tile is
 * enabled again. The icon is either given a sprite or replaced by a copied layout.
 */
#include "ui/menu/widgets/GameTimeTile.h"

#include "engine/ui/Button.h"
#include "ui/framework/widgets/bars/RegularBarFill.h"
#include "ui/framework/widgets/hover/HoverImages.h"

namespace stelmaran {

using namespace engine;

void GameTimeTile::LoadDetails(bool clickable) {
  auto& clicked = Get<Button>()->clicked;
  // Removed first, so that a tile loaded twice still reacts once to a click.
  clicked.RemoveAll(this);
  if (!clickable) return;
  clicked.Add(this, &GameTimeTile::OnTileClick);
  object()->GetOrAdd<HoverImages>();
}

void GameTimeTile::SetTime(double currentMilliseconds, double totalMilliseconds) {
  timeBar->Get<RegularBarFill>()->UpdateBar(currentMilliseconds, totalMilliseconds);
  perc = BarWidth(currentMilliseconds, totalMilliseconds, 1);
  ReAnimateBar();
}

void GameTimeTile::ReAnimateBar() {
  // Each half of the range has its own blend: 0.25 lies midway between empty and half, 0.75 midway
  // between half and full, and 0.5 is exactly the half colour.
  timeBar->color =
      perc < 0.5f ? Lerp(emptyColor, halfColor, perc * 2) : Lerp(halfColor, fullColor, perc * 2 - 1);
}

void GameTimeTile::SetAsset(SpriteRef sprite) {
  if (!asset) return;
  asset->SetEnabled(true);
  asset->overrideSprite = std::move(sprite);
  loadingIcon->object()->SetActive(false);
}

void GameTimeTile::SetAsset(const Object& layout) {
  if (!asset) return;
  Object* icon = asset->object();
  Object* copy = layout.Copy(icon->parent());
  copy->name = icon->name;
  // Name, place among the siblings and box are read from the icon, so it is destroyed last.
  copy->SetSiblingIndex(icon->siblingIndex());
  copy->SetBox(icon->box());
  icon->Destroy();
}

}  // namespace stelmaran
