/*
 * Asks for a key to open a locked chest, or offers one for sale when the hero has none. The key
 * count is read from the inventory each time it is needed, so the text and the choice made in
 * DoOpen follow the same number. Inventory changes redraw the count while the window is open.
 */
#include "dungeon/dialogs/DungeonTreasureWindow.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/ConsumableBook.h"
#include "store/TransactionManager.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

DungeonTreasureWindow* DungeonTreasureWindow::New(WindowGenerator& windows, Dungeon& dungeon,
                                                  DungeonObject& chest) {
  return windows.OpenWith<DungeonTreasureWindow>(
      WindowGenerator::DUNGEON, {},
      [&](DungeonTreasureWindow& window) { window.LoadDetails(dungeon, chest); });
}

void DungeonTreasureWindow::LoadDetails(Dungeon& dungeon, DungeonObject& chest) {
  key = ConsumableBook::GetFirstConsumableByType(ConsumableRef::CONSUMABLE_TYPE_KEY);
  keysNameTxt->SetText(Language::GetString(LanguageLink::UI_KEYS) + ":");
  dialogTxt->SetText(AboutKey(LanguageLink::DUNGEON_TREASURE_LOCKED_DESC));
  itemIcon->SetItemData(ItemData(key, 0));
  itemIcon->SetItemActionType(ItemActionBase::TYPE_NONE);
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this,
                                    &DungeonTreasureWindow::UpdateQty);
  UpdateQty();
  ListenForForward([this] { DoOpen(); });
  LoadObject(dungeon, chest);
}

// A missing key definition counts as no keys.
int DungeonTreasureWindow::keys() const { return key ? Character::Playing()->getItemQty(key) : 0; }

std::string DungeonTreasureWindow::AboutKey(std::string_view link) const {
  return Language::GetString(link, {key ? key->coloredName() : "???"});
}

void DungeonTreasureWindow::UpdateQty() {
  // Zero gets the low colour, one or more the high colour.
  qtyTxt->SetText(
      Util::colorString(Util::NumberFormat(keys()), keys() > 0 ? Util::COLOR_HIGH : Util::COLOR_LOW));
}

void DungeonTreasureWindow::OnUseBtn() { DoOpen(); }

// With a key in hand, the chest is activated after a confirmation, and no key is deducted here.
// Without one, a purchase is offered; it gets no callback to open the chest, so the player presses
// again once the count has risen. If no key is defined, nothing happens.
void DungeonTreasureWindow::DoOpen() {
  std::string title = Language::GetString(LanguageLink::UI_LOCKED);
  if (keys() > 0)
    Prompt(title, AboutKey(LanguageLink::DUNGEON_TREASURE_LOCKED_CONFIRM),
           [this] { ActivateBehindLoading(true); });
  else if (key)
    Prompt(title, AboutKey(LanguageLink::DUNGEON_TREASURE_LOCKED_PURCHASE),
           [this] { TransactionManager::instance().ConfirmItemPurchase(*key, {.context = "Dungeon"}); });
}

}  // namespace stelmaran
