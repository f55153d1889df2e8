#include "admin/AdminBaseWindow.h"

#include "character/info/CharacterInfoTile.h"
#include "core/Util.h"
#include "core/util/Literal.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/lists/ItemContentsWindow.h"
#include "items/lists/ItemSearchWindow.h"
#include "items/model/ItemBook.h"
#include "items/model/goods/ConsumableRef.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

ItemData::List AdminBaseWindow::AllItems() {
  auto items = ItemBook::GetAllItems();
  std::erase_if(items, [](auto* item) {
    return item->itemType() == ItemRef::ITEM_TYPE_SERVICE || item->itemType() == ItemRef::ITEM_TYPE_ARMORY;
  });
  return ItemRef::listToItemDataList(items);
}

void AdminBaseWindow::ShowTrades() {
  if (auto* search = windows().NewItemSearchWindow(AllItems(), ItemSearch{.closeOnSelect = true}, object()))
    search->SELECT.Add(this, [this](ItemSearchWindow* picked) { OnTradedItem(*picked->selectedItem); });
}

void AdminBaseWindow::OnTradedItem(const ItemRef& item) {
  if (item.itemType() == ItemRef::ITEM_TYPE_CONSUMABLE &&
      item.subtype() == ConsumableRef::CONSUMABLE_TYPE_LOOT) {
    windows().NewItemContentsWindow(&item, BoxOffer{.purchasable = false});
    return;
  }
  auto show = [](auto& reply) {
    windows().ShowItems(ItemData::listFromServerObject(reply),
                        {.name = Language::GetString(LanguageLink::UI_EXCHANGE), .compare = false});
  };
  Ask(AdminDALC::instance().doInfoExchange(item), show);
}

std::string AdminBaseWindow::Shown(const AdminDate& date) {
  return date ? Util::dateFormat(Util::localizeDate(*date)) : "-";
}
std::string AdminBaseWindow::Grouped(int64_t number) { return Util::NumberFormat(number, false); }

// ---- inspectors

void AdminInspectorWindow::Refresh(std::string_view windowClass) {
  if (auto* open = dynamic_cast<AdminInspectorWindow*>(windows().GetDialogByClass(windowClass)))
    open->DoRefresh();
}

void AdminInspectorWindow::OnRefreshBtn() { DoRefresh(); }

CharacterInfoData AdminInspectorWindow::Section(const std::string& title, const Lines& lines) {
  constexpr int roomForValues = 100;
  CharacterInfoData section{.name = title, .outline = false, .offset = roomForValues};
  for (const auto& [name, value] : lines) section.addValue(name, Util::Literal(value, Util::WHOLE_TEXT));
  return section;
}

void AdminInspectorWindow::Show(const std::string& name, const std::vector<CharacterInfoData>& sections) {
  topperTxt->SetText(Util::Literal(name));
  for (Object* tile : infoListContent->childList()) tile->Destroy();
  for (const auto& section : sections) CharacterInfoTile::New(infoListContent.get(), section);
}

}  // namespace stelmaran
