/*
 * Draws the party as a list of draggable tiles and turns taps and drops into requests to the room.
 * Rows hold shared members, so a refresh reads their current values without new rows. Tiles are
 * reused for different members, which is why each fill sets every part again and portraits are
 * kept per member, outside the tiles. InitList has to run before the list is used.
 */
#include "dungeon/hud/TeamListOnDungeon.h"

#include "character/drawing/Portrait.h"
#include "character/model/others/CharacterData.h"
#include "companions/model/FamiliarBook.h"
#include "core/ErrorCode.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "dungeon/DungeonExtension.h"
#include "dungeon/map/DungeonEntity.h"
#include "engine/motion/Animator.h"
#include "items/lists/ItemSelectWindow.h"
#include "items/model/goods/ConsumableBook.h"
#include "session/Project.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/SpriteLibraries.h"

namespace stelmaran {

using namespace engine;

namespace {

// A total of zero gives 0 instead of a division by zero, and the result stays within 0 and 1: -5
// of 100 gives 0, 120 of 100 gives 1.
float PartOf(int current, int total) {
  return total > 0 ? std::clamp(float(current) / float(total), 0.f, 1.f) : 0;
}

Object* DrawPortrait(const DungeonEntity& member, Object* frame) {
  if (auto* familiar = member.familiarRef()) return Portrait::Of(familiar->displayRef(), frame);
  return member.characterData ? Portrait::Of(*member.characterData, frame) : nullptr;
}

}  // namespace

void TeamListOnDungeon::InitList(DungeonExtension& room) {
  this->room = &room;
  Start();
}

// Matches the member's fixed index, since after a reorder member 2 may well lie in row 0.
Object* TeamListOnDungeon::GetEntityTile(int index) {
  for (DungeonEntityTile* tile : VisibleHolders())
    if (auto& member = Data[tile->itemIndex]->entity; member && member->index == index)
      return tile->root.get();
  return nullptr;
}

void TeamListOnDungeon::Lock() {
  for (auto& row : Data.rows) row->enabled = false;
  Refresh();
}

// ---- a tile

void TeamListOnDungeon::UpdateViewsHolder(DungeonEntityTile& tile) {
  DragList::UpdateViewsHolder(tile);
  auto [member, enabled] = *Data[tile.itemIndex];
  // The gap left by a drag has no member to draw.
  if (!member) return;
  tile.root->name = fmt::format("member{}", member->index);
  tile.nameTxt->SetText(member->name());
  ShowBars(tile, *member);
  ShowPortrait(tile, *member);

  constexpr Color fallen{1, 0, 0, 0.75f};
  auto& hero = member->characterData;
  tile.frame->color = member->IsDead() ? fallen : Color();
  // Death outranks the rarity colour, and both frame and rarity then turn the same red.
  tile.rarityColor->color = member->IsDead()          ? fallen
                            : hero && hero->isIMXG0() ? hero->nftRarityColor()
                                                      : Color();
  // Hidden only for a member at full health who may still use potions; the dot is green while uses
  // remain and red when they are spent.
  tile.consumableIcon->SetActive(member->consumables <= 0 || member->healthCurrent < member->healthTotal);
  DotsHandler::ReplaceDot(tile.consumableDot.get(),
                          member->consumables > 0 ? DotsComponent::GREEN_DOT : DotsComponent::RED_DOT);

  tile.disableColor->SetActive(!enabled);
  tile.root->Get<Button>()->SetInteractable(enabled);
  tile.root->Get<DraggableItem>()->SetEnabled(enabled);
}

// A full shield is as long, beside the health, as it is large.
void TeamListOnDungeon::ShowBars(DungeonEntityTile& tile, const DungeonEntity& member) {
  float health = PartOf(member.healthCurrent, member.healthTotal);
  tile.healthBar->UpdateBarByPerc(health);
  // The animation runs against the bar, in steps of a hundredth: full health is 0, and 10 of 30
  // gives 0.67.
  tile.healthBar->Get<Animator>()->Play("HealthBar", std::nearbyint(100 - 100 * health) / 100);

  float shield = PartOf(member.shieldCurrent, member.shieldTotal);
  // The share of the bar that a full shield covers. If the two add up to 0.5, a shield of 40 out
  // of 80 fills 0.25 of it; a sum above 1 is cut off at the full bar.
  float length = VariableBook::Get().shieldMult +
                 GameModifier::getTypeTotal(member.GetModifiers(), GameModifier::TYPE_SHIELD_MULT);
  tile.shieldBar->object()->SetActive(shield > 0);
  tile.shieldBar->UpdateBarByPerc(std::min(1.f, length * shield));

  tile.meterBar->UpdateBar(member.meter, VariableBook::Get().battleMeterMax);
}

// Reuses the member's portrait until its characterData points to another snapshot, as it can after
// ReadStats, and then draws it afresh.
void TeamListOnDungeon::ShowPortrait(DungeonEntityTile& tile, const DungeonEntity& member) {
  auto& [picture, of] = portraits[member.index];
  if (picture && of != member.characterData) picture->Destroy();
  // Pictures left by the tile's earlier members are parked, not destroyed, because portraits still
  // refers to them.
  for (Object* other : tile.placeholderDisplay->childList())
    if (picture != other) other->SetParent(sparePortraits.get());
  if (!picture) picture = DrawPortrait(member, tile.placeholderDisplay.get());
  of = member.characterData;
  if (picture) picture->SetParent(tile.placeholderDisplay.get());
}

// ---- potions

void TeamListOnDungeon::OnTileClick(Object* tile) {
  using Kind = ConsumableRef;
  DungeonEntityTile* views = HolderOf(tile);
  auto member = views ? Data[views->itemIndex]->entity : nullptr;
  if (!member) return;
  // The limit is checked before the need, so a member without uses left gets this error even at
  // full health.
  if (member->consumables <= 0) return Current::windows().ShowErrorCode(ErrorCode::DUNGEON_CONSUMABLE_LIMIT);

  if (member->healthCurrent < member->healthTotal) {
    // At 0 of 100 the choice is a revive potion, at 40 of 100 a healing potion; the super potion
    // goes with either.
    int cure = member->IsDead() ? Kind::CONSUMABLE_TYPE_REVIVE_POTION : Kind::CONSUMABLE_TYPE_HEALING_POTION;
    return OfferPotions(*member, {Kind::CONSUMABLE_TYPE_SUPER_POTION, cure}, "Dungeon");
  }
  // From here on health is full, so only a super potion can help, and only if the shield is not
  // full and the hero owns one.
  int owned = Character::Playing()->inventory.getItemTypeQty(ItemRef::ITEM_TYPE_CONSUMABLE,
                                                             Kind::CONSUMABLE_TYPE_SUPER_POTION);
  if (member->shieldCurrent >= member->shieldTotal || owned <= 0)
    return Current::windows().ShowError(Language::GetString(LanguageLink::BATTLE_ENTITY_NO_POTIONS_NEEDED));
  OfferPotions(*member, {Kind::CONSUMABLE_TYPE_SUPER_POTION}, "Battle");
}

void TeamListOnDungeon::OfferPotions(const DungeonEntity& member, const std::vector<int>& types,
                                     const std::string& context) {
  auto* window = Current::windows().NewItemSelectWindow();
  if (!window) return;
  window->GoWith(this);
  auto potions = ConsumableBook::GetConsumablesByTypes(types);
  window->LoadDetails({potions.begin(), potions.end()}, context, member.name());
  // Keeps the index instead of the member, whose reference need not outlive this call. The room is
  // checked again when the choice is made.
  window->SELECT.Add(this, [this, index = member.index](ItemSelectWindow* chosen) {
    if (room) room->DoUseConsumable(chosen->selectedItem->id, index);
  });
}

// ---- carrying

void TeamListOnDungeon::OnBeginDragItem(const PointerEvent& event) {
  DragList::OnBeginDragItem(event);
  pause = Current::project().PauseDungeon();
}

// Whether it has changed or not.
void TeamListOnDungeon::OnRowLanded() {
  std::vector<int> order;
  for (auto& row : Data.rows)
    if (row->entity) order.push_back(row->entity->index);
  // Sends the members' indexes from first row to last: carrying member 2 to the front of 0, 1, 2
  // gives 2, 0, 1. Nothing is sent during a cancelled drag or while the room is busy.
  if (room && !silent && !room->busy()) room->DoEntityOrder(order);
}

void TeamListOnDungeon::CancelTeamListDrag() {
  if (dragState() == DragState::NONE) return;
  // Keeps OnRowLanded from sending an order if cancelling lands the row. It must be cleared
  // afterwards, or later drops would go unsent.
  silent = true;
  OnCancel();
  silent = false;
}

}  // namespace stelmaran
