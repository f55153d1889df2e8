/*
 * Shows the guild's hall stock in two tabs: cosmetics unlocked by guild level, and owned items to
 * place or remove. Clicking an item raises PLACE, the window sends the choice to the server, and
 * the reply updates the shared guildData, from which the items are rebuilt. LoadDetails must store
 * guildData and start both lists before filling them. A change of permissions rebuilds only the
 * items, since their actions depend on it.
 */
#include "social/guild/hall/GuildInventoryWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/AppInfo.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "social/model/guild/GuildBook.h"
#include "social/model/guild/GuildHallBook.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void GuildInventoryCosmeticsList::UpdateViewsHolder(GuildCosmeticRow& row) {
  constexpr engine::Color white{1, 1, 1, 1}, grey{0.6f, 0.6f, 0.6f, 1}, red{1, 0.3f, 0.25f, 1},
      black{0, 0, 0, 1};
  auto [cosmetic, unlocked] = *Data[row.itemIndex];
  // A locked cosmetic hides its name and type and appears in black, but still tells which guild
  // level it needs. With TESTING on, its name shows as well.
  row.nameTxt->SetText(unlocked || AppInfo::TESTING ? cosmetic->name()
                                                    : Language::GetString(LanguageLink::UI_QUESTION_MARKS));
  row.nameTxt->color = unlocked ? white : grey;
  row.typeTxt->SetText(cosmetic->typeRef->displayName());
  row.typeTxt->object()->SetActive(unlocked);
  row.levelTxt->SetText(
      Language::GetString(LanguageLink::UI_CURRENT_LVL, {Util::NumberFormat(cosmetic->guildLvlReq)}));
  row.levelTxt->color = unlocked ? white : red;
  row.asset->sprite = cosmetic->GetSpriteIcon();
  row.asset->color = unlocked ? white : black;
  Util::SetImageAlpha(row.frame.get(), !unlocked);
}

void GuildInventoryItemsList::Bind(ItemIcon& icon, const Row& row) {
  icon.SetItemData(row->itemData);
  row->equipped ? icon.PlayComparison("E") : icon.HideComparison();
  // Anything but a guild item, or a hero without the hall permission, gets no action, though the
  // equipped mark above still shows.
  auto* item = dynamic_cast<const GuildItemRef*>(row->itemData.itemRef());
  if (!item || !GuildScreen::May(Guild::PERMISSION_HALL_COSMETICS))
    return icon.SetItemActionType(ItemActionBase::TYPE_NONE);
  // Id 0 asks for removal: for item 12 of type 3, a click sends 12 and 3 when it is not equipped,
  // 0 and 3 when it is. The Ref is tested because the icon's action could outlive the list.
  auto place = [list = Ref(this), id = row->equipped ? 0 : item->id, type = item->guildItemType](auto&) {
    if (list) list->PLACE.Raise(id, type);
  };
  icon.SetItemActionType(row->equipped ? ItemActionBase::TYPE_DESELECT : ItemActionBase::TYPE_SELECT, place);
}

GuildInventoryWindow* GuildInventoryWindow::New(WindowGenerator& windows, std::shared_ptr<GuildData> data,
                                                int tab, WindowPlace place) {
  return windows.Open<GuildInventoryWindow>(windows.GUILD, place, data, tab);
}

void GuildInventoryWindow::LoadDetails(std::shared_ptr<GuildData> data, int tab) {
  guildData = std::move(data);
  guildInventoryCosmeticsList->Start();
  guildInventoryItemsList->StartList();
  guildInventoryItemsList->PLACE.Add(this, &GuildInventoryWindow::DoUpdateHallItemType);
  CreateCosmeticsList();
  CreateItemsList();
  // A negative tab opens the cosmetics. SetTab ignores a number it does not know and leaves the
  // tabs as they are.
  SetTab(tab < 0 ? TAB_COSMETICS : tab);
  Character::Playing()->AddListener(CharacterEvent::GUILD_PERMISSIONS_CHANGE, this,
                                    &GuildInventoryWindow::CreateItemsList);
  CreateForMembers();
}

void GuildInventoryWindow::CreateCosmeticsList() {
  GuildInventoryCosmeticsList::Rows rows;
  for (auto* cosmetic : GuildHallBook::GetOrderedCosmetics(-1, -1)) {
    if (!cosmetic->display || cosmetic->parentRef()) continue;
    // The required level itself is enough: with guildLvlReq 5, level 5 unlocks and level 4 does
    // not. This is worked out only when the window loads.
    GuildCosmeticItem row{cosmetic, guildData->level >= cosmetic->guildLvlReq};
    rows.push_back(std::make_shared<GuildCosmeticItem>(row));
  }
  guildInventoryCosmeticsList->SetItems(std::move(rows));
}

void GuildInventoryWindow::CreateItemsList() {
  ItemData::List stacks;
  // Sorting works on a copy of the list, so the guild's inventory keeps its order. Without an
  // inventory the tab is simply empty.
  if (auto& owned = guildData->inventory) stacks = ItemData::List(owned->items.begin(), owned->items.end());
  GuildInventoryItemsList::Rows cells;
  for (const auto& stack : ItemData::SortLoot(std::move(stacks))) {
    auto& hall = guildData->hallData;
    bool equipped = hall && hall->getEquipped(dynamic_cast<const GuildItemRef*>(stack.itemRef()));
    cells.push_back(std::make_shared<GuildItem>(GuildItem{stack, equipped}));
  }
  guildInventoryItemsList->SetItems(std::move(cells));
}

void GuildInventoryWindow::DoUpdateHallItemType(int itemID, int itemType) {
  // Captures the shared data instead of the window, so the update itself does not need the window;
  // show does, as it plays a sound and rebuilds the list.
  auto apply = [data = guildData](auto& reply) { data->updateData(GuildData::fromServerObject(reply)); };
  auto show = [this, itemID](const ServerObject&) {
    PlaySound(itemID ? "equip" : "unequip");
    CreateItemsList();
  };
  Ask(GuildDALC::instance().doUpdateHallItemType(itemID, itemType), show, {.apply = apply});
}

void GuildInventoryWindow::SetTab(int tab) {
  if (tab != TAB_COSMETICS && tab != TAB_ITEMS) return;
  Util::SetTab(cosmeticsBtn.get(), tab == TAB_COSMETICS, true);
  Util::SetTab(itemsBtn.get(), tab == TAB_ITEMS, true);
  guildInventoryCosmeticsList->object()->SetActive(tab == TAB_COSMETICS);
  guildInventoryItemsList->object()->SetActive(tab == TAB_ITEMS);
}

void GuildInventoryWindow::OnTabBtn(int tab) { SetTab(tab); }

}  // namespace stelmaran
