#include "store/shop/ShopItemTile.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "store/model/ShopBook.h"

namespace stelmaran {

int ShopItemTile::ActionFor(const ItemRef& item) {
  return item.hasContents() ? ItemActionBase::TYPE_VIEW : ItemActionBase::TYPE_BUY;
}

void ShopItemTile::BuyOrView(const ItemRef& item) {
  ItemActionFactory::Create(std::make_shared<ItemData>(&item, 1), ActionFor(item))->Execute();
}

void ShopItemTile::Show(const ItemRef& item, int qty) {
  if (!item.allowQty) qty = 1;
  SetItemData(ItemData(&item, qty));
  SetItemActionType(ActionFor(item));
  nameTxt->SetText(item.coloredName());

  auto* offer = ShopBook::GetItemSaleRef(&item, Character::Playing()->shopRotationID);
  bool onSale = offer && !item.getPaymentData() && offer->mult != 1;
  price->ShowItem(item, qty, onSale);
  sale->SetActive(onSale);
  setShine(onSale);
  if (!onSale) return;

  auto discount = fmt::format("{:.0f}", std::nearbyint((1 - offer->mult) * 100));
  percentageTxt->SetText(Language::GetString(LanguageLink::UI_SHOP_DISCOUNT, {discount}, true));
  costRawTxt->SetText(
      Util::NumberFormat(int64_t(qty) * (item.costCreditsRaw > 0 ? item.costCreditsRaw : item.costGoldRaw)));
  if (ribbonTxt->text.empty()) ribbonTxt->SetText(Util::ToUpper(Language::GetString(LanguageLink::UI_SALE)));
}

// ---- the flash sale

void ShopRotationTile::OnCreated() {
  ShopItemTile::OnCreated();
  if (auto* hero = Character::Playing())
    hero->AddListener(CharacterEvent::SHOP_ROTATION_SECONDS_CHANGE, this, &ShopRotationTile::ShowTime);
}

void ShopRotationTile::OnEnabled() {
  ShopItemTile::OnEnabled();
  StartRoutine(AlternateRibbon());
}

void ShopRotationTile::DoUpdate(int qty) {
  auto* offer = ShopBook::LookupRotation(Character::Playing()->shopRotationID);
  object()->SetActive(offer && offer->itemRef);
  if (!object()->activeSelf()) return;
  Show(*offer->itemRef, qty);
  ShowTime();
}

engine::Routine ShopRotationTile::AlternateRibbon() {
  for (bool flash = true;; flash = !flash) {
    ribbonTxt->SetText(
        Util::ToUpper(Language::GetString(flash ? LanguageLink::UI_FLASH : LanguageLink::UI_SALE)));
    co_await engine::RealSeconds(2);
  }
}

void ShopRotationTile::ShowTime() {
  const Character& hero = *Character::Playing();
  auto* offer = ShopBook::LookupRotation(hero.shopRotationID);
  int64_t seconds =
      offer && offer->dateRef ? offer->dateRef->getMillisecondsUntilEnd() / 1000 : hero.shopRotationSeconds;
  timeTxt->object()->SetActive(VariableBook::Get().shopRotationVisible);
  timeTxt->SetText(Util::TimeFormatClean(float(seconds)));
}

// ---- the list

void ShopList::Show(const std::vector<const ItemRef*>& items) {
  Rows rows;
  for (auto* item : items)
    if (item && item->getPurchasable()) rows.push_back(std::make_shared<const ItemRef*>(item));
  Start();
  SetItems(std::move(rows));
  ScrollTo(0);
}

void ShopList::SetQty(int newQty) {
  qty = newQty;
  Refresh();
}

ShopItemTile* ShopList::Reveal(const ItemRef* item) {
  for (int row = 0; row < Data.Count(); ++row) {
    if (!(*Data[row])->Equals(item)) continue;
    if (!HolderOf(row)) ScrollTo(row);
    return HolderOf(row) ? HolderOf(row)->tile.get() : nullptr;
  }
  return nullptr;
}

}  // namespace stelmaran
