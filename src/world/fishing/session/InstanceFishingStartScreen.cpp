/*
 * Shows the hero's rod, bobber and bait and lets each be exchanged before the cast. A click on a
 * tile opens a list of what the hero owns of that type, and the choice is stored on the device.
 * The start is then sent again with the new tackle and the tiles are rebuilt, which also decides
 * anew whether the button is ready.
 */
#include "world/fishing/session/InstanceFishingStartScreen.h"

#include "character/model/Character.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "events/model/EventBooks.h"
#include "items/lists/ItemListWindow.h"
#include "items/model/equipment/EquipmentRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/model/Tutorial.h"
#include "world/fishing/session/InstanceFishingInterface.h"
#include "world/model/fishing/BaitBook.h"
#include "world/model/fishing/BobberBook.h"

namespace stelmaran {

void InstanceFishingStartScreen::LoadDetails(InstanceFishingInterface& owner) {
  Begin(owner, Tutorial::FISHING_START);
  CreateTiles();
}

void InstanceFishingStartScreen::Act() { fishingInterface->DoFishingCasting(); }

void InstanceFishingStartScreen::CreateTiles() {
  auto& hero = *Character::Playing();
  const std::pair<ItemIcon*, const ItemRef*> tackle[] = {{rodTile.get(), hero.getFishingRod()},
                                                         {bobberTile.get(), hero.getFishingBobber()},
                                                         {baitTile.get(), hero.getFishingBait()}};
  bool complete = true;
  for (auto [tile, piece] : tackle) {
    // The pointer stands for on or off here: a tile without a piece is switched off and gets no
    // action below either.
    Util::SetButton(tile, piece);
    complete &= piece != nullptr;
    if (!piece) {
      tile->EmptySlot();
      continue;
    }
    // The rod counts as one, while bobber and bait show how many the hero has.
    tile->SetItemData(ItemData(piece, tile == rodTile.get() ? 1 : hero.getItemQty(piece)));
    tile->SetItemActionType(ItemActionBase::TYPE_SELECT,
                            WhileAlive(this, [this, type = piece->type](auto&&...) { DoSelect(type); }));
  }
  // With a rod and a bobber but no bait, complete is false and the button stays off, contest or
  // not.
  SetReady(complete && FishingEventBook::GetCurrentEventRef());
}

void InstanceFishingStartScreen::DoSelect(int itemType) {
  auto owned = InstanceFishingInterface::OwnedTackle(itemType);
  auto* list = Current::windows().ShowItems(owned, {.name = Language::GetString(LanguageLink::UI_SELECT),
                                                    .compare = false,
                                                    .select = true,
                                                    .forceNonEquipment = true});
  if (!list) return;
  list->GoWith(this);
  list->SELECT.Add(this, [this](ItemListWindow* window, const ItemRef* chosen) {
    window->OnClose();
    OnSelect(*chosen);
  });
}

void InstanceFishingStartScreen::OnSelect(const ItemRef& tackle) {
  auto& device = Current::device();
  if (tackle.type == ItemRef::ITEM_TYPE_BOBBER)
    device.SetFishingBobber(tackle.id);
  else if (tackle.type == ItemRef::ITEM_TYPE_BAIT)
    device.SetFishingBait(tackle.id);
  else
    device.SetFishingRod(tackle.id);
  // Comes after the choice is stored, since this call and CreateTiles both ask the hero for the
  // tackle again.
  fishingInterface->SendFishingStart();
  CreateTiles();
}

}  // namespace stelmaran
