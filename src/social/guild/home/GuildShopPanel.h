#pragma once
#include "engine/ui/list/List.h"
#include "items/icon/ItemIcon.h"
#include "social/guild/GuildScreen.h"
#include "store/widgets/QuantityField.h"

namespace stelmaran {

class Inventory;
struct GuildShopRef;

struct GuildShopItem {
  const GuildShopRef* shopRef = nullptr;
  int qty = 1;
  bool locked = false;  // by the guild's level; it can be asked for all the same
};

struct GuildShopCell : engine::ViewsHolder {
  Ref<ItemIcon> icon;
  Ref<Text> nameTxt, reqTxt, costTxt;
  Ref<Image> bg, price;
  MEMBERS(GuildShopCell, (icon, "ItemIcon"), (nameTxt, "NameTxt"), (reqTxt, "ReqTxt"),
          (costTxt, "BlueButtonBack/CostTxt"), (bg, "Bg"), (price, "BlueButtonBack"))
};

class GuildShopList : public engine::List<GuildShopItem, GuildShopCell> {
  void UpdateViewsHolder(GuildShopCell& cell) override;
  void OnBuyBtn(Object* button) { HolderOf(button)->icon->RunAction(); }
  COMPONENT(GuildShopList, List, OnBuyBtn)
};

// The tab where honour is spent. It asks the server whenever it is shown, and after each purchase.
class GuildShopPanel : public engine::Component {
 public:
  engine::Event<const Inventory&> INVENTORY;  // the guild's, with what its members buy for the hall

  void LoadDetails(GuildScreen& window);
  void Show();

 private:
  void DoLoadShop();
  void SetHonor(int honor);  // negative: unknown
  void UpdateList();
  void OnHonorBtn();

  Ref<GuildScreen> window;
  Ref<Text> honorTxt;
  Ref<Object> loadingIcon;
  Ref<GuildShopList> guildShopList;
  Ref<QuantityField> multiplierDropdown;
  std::optional<int> guildLevel;

  COMPONENT(GuildShopPanel, Component, honorTxt, loadingIcon, guildShopList, multiplierDropdown, OnHonorBtn)
};

}  // namespace stelmaran
