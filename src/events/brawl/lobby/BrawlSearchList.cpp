/*
 * Fills a row for each found room: the poster from the room's difficulty and a tile for each slot.
 * Tiles are added when a row has too few and stay with it, so the next room bound to the row uses
 * them again. Recycling empties and hides them, and binding turns on as many as the new room has
 * slots.
 */
#include "events/brawl/lobby/BrawlSearchList.h"

#include "character/model/others/CharacterData.h"
#include "engine/scene/Layout.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void BrawlSearchPlayerTile::LoadDetails(const BrawlPlayer* player) {
  charID = player ? player->characterData->charID : 0;
  card->object()->SetActive(player);
  button->object()->SetActive(player);
  player ? card->Show(*player->characterData) : card->Clear();
}

void BrawlSearchPlayerTile::OnTileClick() { Current::windows().ShowPlayer(charID); }

// The tiles of a large room shrink until they fit.
void BrawlSearchList::UpdateViewsHolder(BrawlSearchRow& views) {
  const BrawlRoom& room = *Data[views.itemIndex];
  views.poster->Show(*room.difficultyRef);
  while (views.tiles.size() < room.slots.size()) {
    Object* tile = engine::Layout::Open("ui/brawl/BrawlSearchPlayerTile", views.players.get());
    views.tiles.emplace_back(tile->Get<BrawlSearchPlayerTile>());
  }
  for (size_t slot = 0; slot < room.slots.size(); ++slot) {
    Object* tile = views.tiles[slot]->object();
    // Tiles keep their size until they would overflow. With a width of 500, 10 slots and tiles 80
    // wide, step is min(80, 50) = 50, the scale 0.625, and slot 3 starts at 150.
    float step = std::min(tile->size().x, views.players->size().x / float(room.slots.size()));
    tile->SetActive(true);
    tile->SetLocalScale(step / tile->size().x);
    tile->SetAnchoredPosition({step * float(slot), 0});
    views.tiles[slot]->LoadDetails(room.slots[slot].get());
  }
}

void BrawlSearchList::OnBeforeRecycleOrDisableViewsHolder(BrawlSearchRow& views, int) {
  for (auto& tile : views.tiles) {
    tile->LoadDetails(nullptr);
    tile->object()->SetActive(false);
  }
}

void BrawlSearchList::OnJoinBtn(Object* button) {
  if (auto* views = HolderOf(button)) Current::project().DoBrawlJoin(Data[views->itemIndex]->index, false);
}

}  // namespace stelmaran
