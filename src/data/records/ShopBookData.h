#pragma once
#include "data/records/AssetDisplayData.h"

namespace stelmaran {

// "ShopBook.xml": what the shop sells, and its promotions, which news, raids and brawls have too.
struct ShopBookData : BaseBook {
  struct Text {
    int size = 0;
    RawText content, position, date, color, width, align, autoSize, multiline, center, rotation;
    MEMBERS(Text, size, content, position, date, color, width, align, autoSize, multiline, center, rotation)
  };

  struct Promo : BaseBookItem {
    RawText promoServiceTab, asset, startDate, endDate, value;
    RawList<Text> lstText;
    RawList<AssetDisplayData> lstObject;
    MEMBERS_OF(Promo, BaseBookItem, (promoServiceTab, "promoServiceTab/"), asset, startDate, endDate, value,
               lstText, lstObject)
  };

  struct Item : BaseBookItem {
    RawText mult, startDate, endDate;
    MEMBERS_OF(Item, BaseBookItem, mult, startDate, endDate)
  };

  struct Tab : BaseBookItem {
    RawList<RawItem> lstItem;
    MEMBERS_OF(Tab, BaseBookItem, lstItem)
  };

  RawList<Promo> promos;
  RawList<Item> sales, rotations, progressions, vipgor;
  RawList<Tab> tabs;
  MEMBERS(ShopBookData, (promos, "promos/promo"), (sales, "sales/item"), (rotations, "rotations/item"),
          (progressions, "progressionoffer/item"), (vipgor, "vipgor/item"), (tabs, "tabs/tab"))
};

}  // namespace stelmaran
