/*
 * Works out how many pips an icon needs, how many are filled and in which colour, then sets the
 * tiles below the icon to match. The numbers depend on the kind of item and on the data around it,
 * so they are settled before the loop over the tiles, which knows nothing of items. Tiles once
 * found are kept for later calls.
 */
#include "items/icon/ItemIconRanks.h"

#include "character/model/Character.h"
#include "character/model/slots/Augments.h"
#include "companions/model/FamiliarStable.h"
#include "companions/model/Mounts.h"
#include "data/VariableBook.h"
#include "engine/ui/Image.h"
#include "ui/framework/widgets/SpriteLibraries.h"

namespace stelmaran {

namespace {

struct Pips {
  int count = 0, filled = 0, frame = ItemRankTile::FRAME_GREEN;
};

// Needs a model whose itemRef() is not null; SetRank checks that first. Without a hero there is no
// stable, and a familiar then has all its pips empty.
Pips PipsOf(const BaseModelData& model) {
  const ItemRef& item = *model.itemRef();
  auto* hero = Character::Playing();
  auto* stable = hero ? hero->familiarStable().get() : nullptr;
  if (item.itemType() == ItemRef::ITEM_TYPE_FAMILIAR)
    return {VariableBook::Get().familiarStableMaxQty, stable ? stable->getFamiliarQty(&item) : 0,
            ItemRankTile::FRAME_BLUE};
  if (auto* kind = dynamic_cast<const MountRef*>(&item)) {
    auto* mount = dynamic_cast<const MountData*>(&model);
    return {kind->mountRarityRef ? kind->mountRarityRef->rankMax() : 0, mount ? mount->rank : item.rank};
  }
  if (auto* augment = dynamic_cast<const AugmentData*>(&model))
    return {augment->getRankMax(), augment->getRank(stable), ItemRankTile::FRAME_BLUE};
  return {item.ranks, item.rank};
}

}  // namespace

void ItemRankTile::LoadDetails(bool isFilled, int newFrame) {
  // The frame has to be set before setFilled, which overwrites it for an empty pip and draws
  // whatever it finds.
  frame = newFrame < 0 ? FRAME_GREEN : newFrame;
  setFilled(isFilled);
}

void ItemRankTile::setFilled(bool isFilled) {
  if (!isFilled) frame = FRAME_EMPTY;
  Get<engine::Image>()->sprite = RankComponent::Rank(frame);
}

void ItemIconRanks::SetRank(const BaseModelData* model, bool showRanks) {
  if (rankTiles.empty())
    for (auto* tile : object()->GetAllBelow<ItemRankTile>(true)) rankTiles.push_back(tile);
  Pips pips = model && model->itemRef() && showRanks ? PipsOf(*model) : Pips();
  // With a count of 5, 3 filled and 6 tiles, tiles 0 to 2 are filled, 3 and 4 empty and 5 hidden.
  for (int i = 0; i < std::ssize(rankTiles); ++i) {
    rankTiles[i]->object()->SetActive(i < pips.count);
    if (i < pips.count) rankTiles[i]->LoadDetails(i < pips.filled, pips.frame);
  }
}

}  // namespace stelmaran
