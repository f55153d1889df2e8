/*
 * Draws the rows of an item list, choosing for each icon its action, whether it is disabled and
 * whether it gleams. Reveal makes the visible icons pop up in turn and from then on lets the first
 * row gleam if it is rare enough. Bind does this work for each row, so a change of state shows
 * once the grid is refreshed.
 */
#include "items/lists/ItemList.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Layout.h"
#include "items/model/ItemRef.h"
#include "items/model/RarityRef.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

namespace {

bool IsPickedForFishing(const ItemData& stack) {
  int type = stack.type();
  bool gear = type == ItemRef::ITEM_TYPE_EQUIPMENT || type == ItemRef::ITEM_TYPE_BAIT ||
              type == ItemRef::ITEM_TYPE_BOBBER;
  return gear && Current::windows().HasDialogByClass("InstanceFishingInterface");
}

}  // namespace

void ItemList::Bind(ItemIcon& icon, const Row& row) {
  const ItemData& stack = row->itemData;
  icon.SetItemData(stack, {.ranks = row->inserted});
  if (row->inserted && row->compare) icon.SetupItemComparision(true);
  if (!row->inserted || !(row->added || row->select)) {
    icon.SetItemActionType(ItemActionBase::TYPE_NONE);
  } else if (row->added) {  // what has just come is never taken off, also when the hero wears its like
    icon.SetItemActionType(stack.itemRef()->getItemTooltipType(nullptr));
  } else if (IsPickedForFishing(stack)) {
    // The row is held by value and outlives a rebuild of the list; the list is held by a Ref and
    // checked, since it may be gone at the click.
    icon.SetItemActionType(ItemActionBase::TYPE_SELECT, [list = Ref<ItemList>(this), row](auto&) {
      if (list) list->PICKED.Raise(*row);
    });
  }
  // A row that had some and has run out is disabled even with forceItemEnabled, which only helps
  // rows that had none from the start.
  bool usedUp = stack.qty() < 1 && (row->inserted || !row->forceItemEnabled);
  icon.DisableItem(usedUp);
  ShowGleam(icon, revealed && row == Data[0] && !usedUp && stack.rarity() >= RarityRef::RARITY_TYPE_RARE);
}

void ItemList::ShowGleam(ItemIcon& icon, bool gleams) {
  // The list has a single gleam that moves between icons. An icon now bound to another row must
  // lose it first.
  if (gleam && gleam->IsBelow(icon.object())) gleam->SetActive(false);
  if (!gleams) return;
  Object* views = icon.object()->child("Views");
  if (!gleam) gleam = engine::Layout::Open("ui/item/ItemGleam", views);
  gleam->SetParent(views);
  gleam->SetActive(true);
}

void ItemList::Reveal(float delay) {
  constexpr float POP = 0.25f, ALL_WITHIN = 0.6f, LONGEST_GAP = 0.09f;
  revealed = true;
  // Bind reads revealed, so the rows are bound again before the icons shrink.
  Refresh();
  auto icons = VisibleIcons();
  // With 5 icons 0.6 / 6 is 0.1, cut to 0.09; with 11 it is 0.05. The added one also avoids a
  // division by zero.
  float gap = std::min(LONGEST_GAP, ALL_WITHIN / float(icons.size() + 1));
  for (ItemIcon* icon : icons) {
    Object* views = icon->object()->child("Views");
    views->SetLocalScale(0);
    engine::Tween::Scale(views, {1, 1, 1}, POP).Ease(engine::Easing::OutBack).Delay(delay);
    delay += gap;
  }
}

}  // namespace stelmaran
