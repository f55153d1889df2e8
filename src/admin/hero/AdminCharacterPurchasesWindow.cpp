/*
 * Lists a hero's purchases with item, date and price, up to a limit typed by the administrator.
 * Opening or refreshing clears the list, shows the loading icon and sends the request; the reply
 * or a refusal ends the waiting. Selecting a purchase shows the items that were received from it.
 */
#include "admin/hero/AdminCharacterPurchasesWindow.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "items/model/goods/CurrencyBook.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

void AdminCharacterPurchasesList::UpdateViewsHolder(AdminPurchaseRow& row) {
  const auto& purchase = *Data[row.itemIndex];
  auto* item = purchase.itemData ? purchase.itemData->itemRef() : nullptr;
  row.icon->object()->SetActive(item);
  if (item) {
    row.icon->SetItemData(*purchase.itemData);
    row.icon->SetItemActionType(ItemActionBase::TYPE_NONE);
  }
  row.nameTxt->SetText(item ? item->coloredName() : "???");
  row.dateTxt->SetText(AdminBaseWindow::Shown(purchase.createDate));

  // One price is shown, and the first amount above 0 wins in the order credits, honor, gold. With
  // 50 credits and 200 gold the row shows 50 credits; with nothing spent it shows 0 gold.
  auto [currency, cost] =
      purchase.creditsSpent > 0 ? std::pair{CurrencyRef::CURRENCY_CREDITS, purchase.creditsSpent}
      : purchase.honorSpent > 0 ? std::pair{CurrencyRef::CURRENCY_HONOR, purchase.honorSpent}
                                : std::pair{CurrencyRef::CURRENCY_GOLD, purchase.goldSpent};
  if (auto* paidIn = CurrencyBook::Lookup(currency)) row.costIcon->sprite = paidIn->GetSpriteIcon();
  row.costTxt->SetText(Util::NumberFormat(cost));
}

AdminCharacterPurchasesWindow* AdminCharacterPurchasesWindow::New(WindowGenerator& windows, int charID,
                                                                  WindowPlace place) {
  return windows.Open<AdminCharacterPurchasesWindow>(windows.ADMIN, place, charID);
}

void AdminCharacterPurchasesWindow::LoadDetails(int id) {
  charID = id;
  // Filled in before the first request, so that the field shows the limit that request uses.
  limitTxt->SetText(std::to_string(DEFAULT_LIMIT));
  adminCharacterPurchasesList->SELECT.Add(this, &AdminCharacterPurchasesWindow::OnTileSelect);
  adminCharacterPurchasesList->Start();
  DoCharacterPurchases();
  CreateWindow();
}

int AdminCharacterPurchasesWindow::GetLimit() const {
  // Text that is no number gives the default, and a negative number such as -5 becomes 0.
  return std::max(Util::ToNumber<int>(limitTxt->text()).value_or(DEFAULT_LIMIT), 0);
}

void AdminCharacterPurchasesWindow::OnRefreshBtn() {
  // The icon doubles as the waiting flag, so a second request is not started while one is under
  // way.
  if (loadingIcon->activeSelf()) return;
  DoCharacterPurchases();
}

void AdminCharacterPurchasesWindow::DoCharacterPurchases() {
  adminCharacterPurchasesList->ClearList();
  SetWaiting(true);
  auto show = [this](auto& reply) { CreateTiles(CharacterPurchaseData::listFromServerObject(reply)); };
  // The waiting has to end here too, or refreshing would stay blocked after a refusal. As
  // showError is false below, this handler shows the error itself.
  auto refused = [this](const ServerObject& reply) {
    SetWaiting(false);
    windows().ShowErrorCode(reply.GetInt(ERROR_CODE));
  };
  Ask(AdminDALC::instance().doCharacterPurchases(charID, GetLimit()), show,
      {.refused = refused, .loading = false, .showError = false});
}

void AdminCharacterPurchasesWindow::SetWaiting(bool waits) {
  loadingIcon->SetActive(waits);
  Util::SetButton(refreshBtn.get(), !waits);
}

void AdminCharacterPurchasesWindow::CreateTiles(const std::vector<CharacterPurchaseData>& purchases) {
  // Comes first and does not depend on the number of purchases, so an empty reply also frees the
  // refresh button.
  SetWaiting(false);
  AdminCharacterPurchasesList::Rows rows;
  for (const auto& purchase : purchases) rows.push_back(std::make_shared<CharacterPurchaseData>(purchase));
  adminCharacterPurchasesList->SetItems(std::move(rows));
}

void AdminCharacterPurchasesWindow::OnTileSelect(const CharacterPurchaseData& purchase) {
  // The items received are kept apart from the item bought, so a row can show an item and still
  // have nothing to list.
  if (purchase.itemsAdded.empty()) return windows().ShowError("No items were received from this purchase");
  windows().ShowItems(purchase.itemsAdded, {.name = "Items Received", .compare = false});
}

}  // namespace stelmaran
