#include "social/guild/home/GuildShopPanel.h"

#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "items/model/goods/CurrencyBook.h"
#include "net/areas/GuildDALC.h"
#include "social/model/guild/GuildData.h"
#include "social/model/guild/GuildShopBook.h"
#include "store/TransactionManager.h"

namespace stelmaran {

void GuildShopList::UpdateViewsHolder(GuildShopCell& cell) {
  auto [offer, qty, locked] = *Data[cell.itemIndex];
  cell.icon->SetItemData(std::make_shared<GuildShopRefModelData>(*offer, qty), {.qty = qty});
  cell.icon->SetItemActionType(ItemActionBase::TYPE_BUY);
  cell.nameTxt->SetText(offer->itemRef->coloredName());
  cell.costTxt->SetText(Util::NumberFormat(int64_t{qty} * offer->costHonor));
  cell.reqTxt->SetText(
      Language::GetString(LanguageLink::UI_CURRENT_GUILD_LVL, {Util::NumberFormat(offer->guildLvlReq)}));
  cell.reqTxt->object()->SetActive(locked);
  for (auto& image : {cell.bg, cell.price}) Util::SetImageAlpha(image.get(), locked);
}

void GuildShopPanel::LoadDetails(GuildScreen& owner) {
  window = &owner;
  guildShopList->Start();
  multiplierDropdown->CHANGE.Add(this, &GuildShopPanel::UpdateList);
  TransactionManager::instance().AddListener(TransactionManager::PURCHASE_COMPLETE, this,
                                             &GuildShopPanel::DoLoadShop);
}

void GuildShopPanel::Show() {
  guildLevel.reset();
  SetHonor(-1);
  UpdateList();
  DoLoadShop();
}

void GuildShopPanel::DoLoadShop() {
  auto onShop = [this](const ServerObject& reply) {
    SetHonor(reply.GetInt(Keys::GUILD_HONOR));
    auto guild = GuildData::fromServerObject(reply);
    guildLevel = guild.level;
    UpdateList();
    if (guild.inventory) INVENTORY.Raise(*guild.inventory);
  };
  window->Ask(GuildDALC::instance().doLoadShop(), onShop, {.loading = false});
}

void GuildShopPanel::SetHonor(int honor) { honorTxt->SetText(honor < 0 ? "-" : Util::NumberFormat(honor)); }

void GuildShopPanel::UpdateList() {
  loadingIcon->SetActive(!guildLevel);
  GuildShopList::Rows cells;
  for (int i = 0; guildLevel && i < GuildShopBook::size(); ++i) {
    auto* offer = GuildShopBook::Lookup(i);
    if (!offer->itemRef) continue;
    int qty = offer->itemRef->allowQty ? multiplierDropdown->qty() : 1;
    cells.push_back(
        std::make_shared<GuildShopItem>(GuildShopItem{offer, qty, *guildLevel < offer->guildLvlReq}));
  }
  guildShopList->SetItems(std::move(cells));
}

void GuildShopPanel::OnHonorBtn() { window->ExplainCurrency(CurrencyRef::CURRENCY_HONOR); }

}  // namespace stelmaran
