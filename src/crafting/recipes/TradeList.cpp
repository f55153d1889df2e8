/*
 * Lists trades and fusions together, marks the new ones and acts on their buttons. The owner calls
 * InitList, then ShowRows; drawing an unlocked row not yet seen enters it in the seen maps, which
 * the owner can read back. A trade's button opens a window, while a fusion's goes through
 * ConfirmFusion to DoFusion, or straight there when tutorial is set.
 */
#include "crafting/recipes/TradeList.h"

#include "character/model/Character.h"
#include "companions/fusion/FusionResultWindow.h"
#include "companions/model/FusionBook.h"
#include "core/util/Interface.h"
#include "crafting/model/CraftOutcome.h"
#include "crafting/model/CraftRecipeRef.h"
#include "crafting/recipes/ItemTradeWindow.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "device/PersistentPlayerData.h"
#include "items/ItemScreens.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

const ItemTradeRef* TradeItem::tradeRef() const {
  return trade ? &trade->tradeRef : fusion ? &fusion->tradeRef : nullptr;
}

void TradeList::InitList() {
  // When Start() returns false the maps keep the marks gathered so far instead of being read
  // again.
  if (!Start()) return;
  schematicsSeen = Current::device().GetSeenSchematics(heroID());
  recipesSeen = Current::device().GetSeenRecipes(heroID());
}

void TradeList::ShowRows(Rows rows, bool keepPosition) {
  auto before = offset();
  SetItems(std::move(rows));
  SetOffset(keepPosition ? before : engine::Vector2());
}

void TradeList::AddClosingRow(Rows& rows, std::string_view first, std::string_view second) {
  // An empty list stays empty, so the owner's text for that case stands alone.
  if (rows.empty()) return;
  rows.push_back(std::make_shared<TradeItem>(
      TradeItem{.unlocksText = {Language::GetString(first), Language::GetString(second)}}));
}

RecipeRow* TradeList::ScrollToResult(int itemType, int itemID) {
  for (int index = 0; index < Data.Count(); ++index) {
    auto* recipe = Data[index]->tradeRef();
    if (!recipe || recipe->resultItem.type() != itemType || recipe->resultItem.id() != itemID) continue;
    ScrollTo(index, 0.5f, 0.5f);
    return HolderOf(index);
  }
  return nullptr;
}

// ---- rows

void TradeList::UpdateViewsHolder(RecipeRow& row) {
  TradeItem& item = *Data[row.itemIndex];
  const ItemTradeRef* recipe = item.tradeRef();
  if (!recipe) return row.ShowNote(item.unlocksText[0], item.unlocksText[1]);

  const ItemRef& made = *recipe->resultItem.itemRef();
  bool locked = item.fusion && item.fusion->isLocked();
  // Show resets the icon and sets the button by cost and lock alone, so the craftLocked check, the
  // view action and the hiding below must follow it.
  row.Show(recipe->resultItem, recipe->requiredItems,
           item.fusion ? LanguageLink::UI_FUSE : LanguageLink::UI_CRAFT, locked);
  row.detailTxt->SetText(locked ? "" : ItemRef::GetItemName(made.itemType()));
  if (item.fusion && item.fusion->craftLocked) Util::SetButton(row.craftBtn.get(), false);
  OfferView(*row.result);
  if (locked || made.isHidden()) row.result->SetHidden(true, locked);
  // A locked fusion stays unseen, so it can still get its mark once it is drawn unlocked.
  if (!locked && !item.seen) MarkAsSeen(item, *row.result);
}

void TradeList::MarkAsSeen(TradeItem& item, ItemIcon& result) {
  auto& device = Current::device();
  bool wanted = item.fusion ? device.notificationsFusions : device.notificationsCraft;
  if (wanted && !device.notificationsDisabled) result.SetLongNotify(true);
  // Set even when notifications are off, so turning them on later brings no mark for this item.
  item.seen = true;
  (item.fusion ? schematicsSeen[item.fusion->tradeRef.resultItem.id()] : recipesSeen[item.trade->id]) = true;
}

void TradeList::OnCraftBtn(Object* button) {
  RecipeRow* row = HolderOf(button);
  if (!row) return;
  auto item = Data[row->itemIndex];
  // A press uses up the flag, even one on a trade.
  bool guided = std::exchange(tutorial, false);
  // A closing row has neither trade nor fusion, but ShowNote hides the part that holds the button.
  if (item->trade)
    Current::windows().NewItemTradeWindow(*item->trade);
  else
    guided ? DoFusion(*item->fusion) : ConfirmFusion(*item->fusion);
}

// ---- fusion

void TradeList::ConfirmFusion(const FusionRef& fusion) {
  // Names familiars only: two familiars and some gold give "A, B".
  std::string names;
  for (const auto& stack : fusion.tradeRef.requiredItems)
    if (stack.type() == ItemRef::ITEM_TYPE_FAMILIAR)
      names += (names.empty() ? "" : ", ") + stack.itemRef()->coloredName();
  // The fusion is captured by reference and must outlive the answer; WhileAlive covers only the
  // list.
  ItemScreens::Confirm(
      LanguageLink::UI_CONFIRM,
      names.empty() ? LanguageLink::UI_FUSE_CONFIRM_NO_FAMILIARS : LanguageLink::UI_FUSE_CONFIRM, names,
      WhileAlive(this, [this, &fusion] { DoFusion(fusion); }));
}

void TradeList::DoFusion(const FusionRef& fusion) {
  // The callback holds the window's object instead of this, so it uses no member of a list that
  // may be gone.
  Ref<Object> host = object()->GetAbove<WindowsMain>()->object();
  CraftOutcome::Fuse(fusion, [&fusion, host](const CraftOutcome& outcome) {
    auto& device = Current::device();
    if (device.animations &&
        device.GetAnimationsType(device.ANIMATION_TYPE_FUSION, device.GetAnimationsTypes(heroID())))
      Current::windows().NewFusionResultWindow(fusion, host.get());
    else
      Current::windows().ShowItems(outcome.added, {.added = true});
  });
}

}  // namespace stelmaran
