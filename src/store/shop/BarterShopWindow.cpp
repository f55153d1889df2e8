#include "store/shop/BarterShopWindow.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"

namespace stelmaran {

void BarterTile::Show(const BarterWare& ware) {
  const BarterOffer& offer = *ware.offer;
  const ItemRef& item = *offer.itemRef();
  ResetLooks();
  SetItemData(ware.offer);
  SetItemActionType(ware.action);
  setQty(offer.qty() * ware.stackSize);
  nameTxt->SetText(item.coloredName());
  ribbon->SetActive(ware.limit > 0);
  ribbonTxt->SetText(fmt::format("{}/{}", ware.limit - std::max(0, ware.remaining), ware.limit));
  SetClickable(!ware.soldOut());
  if (!ware.soldOut()) return price->ShowMaterial(offer.priceItem(), int64_t(offer.qty()) * offer.cost());
  DisableItem(true);
  price->ShowWord(Language::GetString(item.unique ? LanguageLink::UI_OWNED : LanguageLink::SHOP_SOLD_OUT));
}

void BarterShopWindow::OpenShop(const std::string& title, const ItemRef* material,
                                const std::vector<std::string>& tabLinks) {
  materialRef = material;
  topperTxt->SetText(title);
  materialIcon->object()->SetActive(material);
  if (material) materialIcon->sprite = material->GetSpriteIcon();
  for (const auto& link : tabLinks) tabBar->Add(Language::GetString(link));
  tabBar->CHOSEN.Add(this, &BarterShopWindow::SetTab);
  multiplierDropdown->CHANGE.Add(this, &BarterShopWindow::DoUpdate);
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this,
                                    &BarterShopWindow::OnCharacterInventoryChange);
  wareList->Start();
  SetTab(0);
  CreateWindow();
}

void BarterShopWindow::SetTab(int index) {
  currentTab = index;
  tabBar->Select(index, *wareList, [this] { DoUpdate(); });
}

// The rows are replaced where they stand, so the list stays where it was scrolled to.
void BarterShopWindow::DoUpdate() {
  materialTxt->SetText(
      Util::NumberFormat(materialRef ? Character::Playing()->getItemQty(materialRef) : 0, false));
  BarterList::Rows rows;
  if (currentTab >= 0 && currentTab < tabBar->count())
    for (auto& ware : Wares(currentTab)) rows.push_back(std::make_shared<BarterWare>(std::move(ware)));
  if (int(rows.size()) != wareList->Data.Count()) return wareList->SetItems(std::move(rows));
  for (int row = 0; row < int(rows.size()); ++row) wareList->Data.Replace(row, rows[row]);
}

}  // namespace stelmaran
